import { Settings } from 'lucide-react'
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Notice } from '@/kit/notice'
import { Select } from '@/kit/select'
import type { ChatActionResult } from '@/messaging/chat/chat-action-result'
import { AUTO_DELETE_DURATIONS } from '@/messaging/chat/paid/auto-delete-times'

interface AutoDeleteSettingsDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  currentMinutes: number
  onSave: (minutes: number) => Promise<ChatActionResult>
}

export function AutoDeleteSettingsDialog({ open, onOpenChange, currentMinutes, onSave }: AutoDeleteSettingsDialogProps) {
  const { localized } = useI18n()
  const [isSaving, setSaving] = useState(false)
  const save = async (minutes: number) => {
    setSaving(true)
    const result = await onSave(minutes)
    setSaving(false)
    if (result.success) onOpenChange(false)
    return result
  }
  return (
    <Dialog open={open} onOpenChange={onOpenChange} dismissible={!isSaving}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2">
            <Settings className="size-5 shrink-0 text-primary-text" aria-hidden />
            {localized('Automatic deletion', 'إعدادات الحذف التلقائي')}
          </DialogTitle>
          <DialogDescription>
            {localized('Choose after which time your messages are deleted', 'اختر المدة التي تريد بعدها حذف الرسائل تلقائياً')}
          </DialogDescription>
        </DialogHeader>
        {open && (
          <DurationForm currentMinutes={currentMinutes} isSaving={isSaving} onSave={save} onCancel={() => onOpenChange(false)} />
        )}
      </DialogContent>
    </Dialog>
  )
}

interface DurationFormProps extends Pick<AutoDeleteSettingsDialogProps, 'currentMinutes' | 'onSave'> {
  isSaving: boolean
  onCancel: () => void
}

function DurationForm({ currentMinutes, isSaving, onSave, onCancel }: DurationFormProps) {
  const { t, localized } = useI18n()
  const [minutes, setMinutes] = useState(String(currentMinutes))
  const [error, setError] = useState<string | null>(null)
  const save = async () => {
    const result = await onSave(Number(minutes))
    if (!result.success) setError(result.error)
  }
  const label = localized('Choose a time', 'اختر المدة')
  return (
    <>
      <Select
        value={minutes}
        onValueChange={setMinutes}
        options={AUTO_DELETE_DURATIONS.map((duration) => ({
          value: String(duration.minutes),
          label: localized(...duration.label),
        }))}
        placeholder={label}
        aria-label={label}
        triggerTestId="select-auto-delete"
      />
      <Notice tone="warning" title={localized('Please note', 'تنبيه')}>
        {localized(
          'New messages are deleted automatically after this time. Deleted messages cannot be restored.',
          'سيتم حذف الرسائل الجديدة تلقائياً بعد المدة المحددة. لا يمكن استرجاع الرسائل المحذوفة.',
        )}
      </Notice>
      {error !== null && (
        <p role="alert" className="text-sm text-destructive-text">
          {error}
        </p>
      )}
      <DialogFooter>
        <Button variant="secondary" onClick={onCancel} disabled={isSaving}>
          {t('common.cancel')}
        </Button>
        <Button
          onClick={() => void save()}
          disabled={Number(minutes) <= 0}
          loading={isSaving}
          data-testid="button-save-auto-delete"
        >
          {isSaving ? localized('Saving...', 'جاري الحفظ...') : localized(t('common.save'), 'حفظ الإعدادات')}
        </Button>
      </DialogFooter>
    </>
  )
}
