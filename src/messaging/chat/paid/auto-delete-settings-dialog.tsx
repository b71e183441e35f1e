import { Settings } from 'lucide-react'
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Notice } from '@/kit/notice'
import { Select } from '@/kit/select'
import type { ChatActionResult } from '@/messaging/chat/chat-action-result'
import { AUTO_DELETE_TIMES, durationText } from '@/messaging/chat/paid/auto-delete-times'

interface AutoDeleteSettingsDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  currentMinutes: number
  onSave: (minutes: number) => Promise<ChatActionResult>
}

export function AutoDeleteSettingsDialog({ open, onOpenChange, currentMinutes, onSave }: AutoDeleteSettingsDialogProps) {
  const { t } = useI18n()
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
            {t('chat.autoDelete')}
          </DialogTitle>
          <DialogDescription>{t('chat.autoDeleteChoose')}</DialogDescription>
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
  const { t, language } = useI18n()
  const [minutes, setMinutes] = useState(String(currentMinutes))
  const [error, setError] = useState<string | null>(null)
  const save = async () => {
    const result = await onSave(Number(minutes))
    if (!result.success) setError(result.error)
  }
  const label = t('chat.autoDeleteTime')
  return (
    <>
      <Select
        value={minutes}
        onValueChange={setMinutes}
        options={AUTO_DELETE_TIMES.map((time) => ({ value: String(time), label: durationText(time, language) }))}
        placeholder={label}
        aria-label={label}
        triggerTestId="select-auto-delete"
      />
      <Notice tone="warning" title={t('chat.pleaseNote')}>
        {t('chat.autoDeleteWarning')}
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
          {isSaving ? t('chat.saving') : t('common.save')}
        </Button>
      </DialogFooter>
    </>
  )
}
