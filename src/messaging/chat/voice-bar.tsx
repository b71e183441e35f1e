import { SendHorizontal, Trash2 } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface VoiceBarProps {
  seconds: number
  onCancel: () => void
  onSend: () => void
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Stands in place of the text field while a voice note is recorded. */
export function VoiceBar({ seconds, onCancel, onSend }: VoiceBarProps) {
  const { t } = useI18n()
  return (
    <div className="flex items-center gap-3" data-testid="chat-recording">
      <Button variant="ghost" size="icon" onClick={onCancel} aria-label={t('common.cancel')} data-testid="button-cancel-recording">
        <Trash2 aria-hidden />
      </Button>
      <span className="size-2.5 animate-pulse rounded-full bg-destructive" />
      <span className="tabular text-sm font-medium" dir="ltr" role="timer">
        {twoDigits(Math.floor(seconds / 60))}:{twoDigits(seconds % 60)}
      </span>
      <span className="min-w-0 flex-1 truncate text-sm text-muted-foreground">{t('chat.recording')}</span>
      <Button size="icon" className="rounded-full" onClick={onSend} aria-label={t('common.send')} data-testid="button-send-recording">
        <SendHorizontal className="rtl:-scale-x-100" aria-hidden />
      </Button>
    </div>
  )
}
