import { LockKeyhole, Paperclip, Timer } from 'lucide-react'
import { FileField } from '@/core/files/file-field'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconButton } from '@/kit/icon-button'
import { Spinner } from '@/kit/spinner'
import { Tooltip } from '@/kit/tooltip'
import { durationText } from '@/messaging/chat/paid/auto-delete-times'
import { CHAT_MEDIA_TYPES, refusalOf } from '@/messaging/chat/paid/chat-media-files'

const refusals = { type: 'chat.fileTypeRefused', size: 'chat.fileTooLarge' } as const

interface ChatMediaButtonProps {
  hasAccess: boolean
  uploading: boolean
  onUpload: (file: File) => void
  onPurchaseClick: () => void
}

export function ChatMediaButton({ hasAccess, uploading, onUpload, onPurchaseClick }: ChatMediaButtonProps) {
  const { t } = useI18n()
  const label = hasAccess ? t('support.attachFile') : t('chat.buyMedia')

  const choose = (file: File) => {
    const refusal = refusalOf(file)
    if (refusal === null) onUpload(file)
    else window.alert(t(refusals[refusal]))
  }
  const look = { variant: 'ghost', size: 'icon', 'aria-label': label, 'data-testid': 'button-chat-media' } as const
  return (
    <Tooltip label={label}>
      {hasAccess ? (
        <FileField
          accept={CHAT_MEDIA_TYPES.join(',')}
          onChoose={choose}
          disabled={uploading}
          inputTestId="input-chat-file"
          {...look}
        >
          {uploading ? <Spinner /> : <Paperclip aria-hidden />}
        </FileField>
      ) : (
        <Button onClick={onPurchaseClick} {...look}>
          <Paperclip className="opacity-50" aria-hidden />
          <LockKeyhole className="absolute end-1.5 bottom-1.5 size-3.5! text-warning" aria-hidden />
        </Button>
      )}
    </Tooltip>
  )
}

interface AutoDeleteButtonProps {
  hasAccess: boolean
  deleteAfterMinutes: number
  onPurchaseClick: () => void
  onSettingsClick: () => void
}

export function AutoDeleteButton({ hasAccess, deleteAfterMinutes, onPurchaseClick, onSettingsClick }: AutoDeleteButtonProps) {
  const { t, language } = useI18n()
  const label = hasAccess
    ? t('chat.autoDeleteAfter', { time: durationText(deleteAfterMinutes, language) })
    : t('chat.buyAutoDelete')
  return (
    <IconButton
      variant={hasAccess ? 'secondary' : 'ghost'}
      label={label}
      onClick={hasAccess ? onSettingsClick : onPurchaseClick}
      data-testid="button-chat-auto-delete"
    >
      <Timer className={cn(!hasAccess && 'opacity-50')} aria-hidden />
      {!hasAccess && <span className="absolute end-2 bottom-2 size-2 rounded-full bg-warning" />}
    </IconButton>
  )
}
