import { FileText } from 'lucide-react'
import { safeExternalUrl } from '@/core/links/external-links'
import type { SupportMessage } from '@/core/support/support-records'
import { attachmentTexts } from '@/core/support/use-support-composer'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'

function Attachment({ message: { mediaUrl, mediaType, mediaName } }: { message: SupportMessage }) {
  const { t } = useI18n()
  const name = mediaName || t(attachmentTexts[mediaType ?? 'file'])
  const address = safeExternalUrl(mediaUrl)
  const label = (
    <span className="flex min-h-11 items-center gap-2">
      <FileText className="size-5 shrink-0" aria-hidden />
      <span className="min-w-0 break-words" dir="auto">
        {name}
      </span>
    </span>
  )
  if (address === null) return label
  if (mediaType === 'video') return <video src={address} controls preload="metadata" className="h-44 w-60 max-w-full rounded-md bg-black" />
  return (
    <a href={address} target="_blank" rel="noopener noreferrer" className="block max-w-full underline underline-offset-2">
      {mediaType === 'image' ? (
        <img src={address} alt={name} loading="lazy" className="h-44 w-60 max-w-full rounded-md bg-muted object-cover" />
      ) : (
        label
      )}
    </a>
  )
}

function OtherVersion({ id, message, translation }: { id: string; message: SupportMessage; translation: MessageTranslation }) {
  const { t } = useI18n()
  const { isTranslating, hasTranslation, isShowingOriginal, getTranslatedText, toggleTranslation } = translation
  if (isTranslating(id)) {
    return (
      <p className="flex items-center gap-1.5 text-xs text-muted-foreground" role="status">
        <Spinner className="size-3.5" aria-hidden />
        {t('chat.translating')}
      </p>
    )
  }
  if (!hasTranslation(id)) return null
  const isOriginal = isShowingOriginal(id)
  return (
    <div className="border-t pt-1.5">
      <p className="text-xs break-words whitespace-pre-wrap text-muted-foreground" dir="auto">
        {isOriginal ? getTranslatedText(id) : message.content}
      </p>
      <Button
        variant="link"
        size="sm"
        className="-mb-2 px-0 text-xs"
        onClick={() => toggleTranslation(id, message.content)}
      >
        {t(isOriginal ? 'chat.showTranslation' : 'chat.showOriginal')}
      </Button>
    </div>
  )
}

function timeText(time: string): string {
  const date = new Date(time)
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' })
}

const looks = {
  user: 'self-end rounded-ee-none bg-primary/15',
  admin: 'self-start rounded-es-none bg-muted',
  system: 'self-start rounded-es-none border border-dashed text-muted-foreground italic',
}

interface SupportMessageBubbleProps {
  message: SupportMessage
  translation: MessageTranslation
}

export function SupportMessageBubble({ message, translation }: SupportMessageBubbleProps) {
  const { t } = useI18n()
  const { senderType, isAutoReply, content, mediaUrl, createdAt } = message
  const id = String(message.id)
  return (
    <li
      className={cn('flex max-w-[85%] flex-col gap-1.5 rounded-lg px-3 py-2 text-sm', looks[senderType])}
      data-testid={`support-message-${id}`}
    >
      {senderType === 'admin' && <span className="text-xs font-medium text-primary-text">{t('support.supportLabel')}</span>}
      {senderType === 'system' && isAutoReply && <span className="text-xs font-medium">{t('support.autoReply')}</span>}
      {mediaUrl && <Attachment message={message} />}
      {content && (
        <p className="break-words whitespace-pre-wrap" dir="auto">
          {translation.getDisplayText(id, content)}
        </p>
      )}
      <OtherVersion id={id} message={message} translation={translation} />
      <time dateTime={createdAt} dir="auto" className="tabular self-end text-xs text-muted-foreground not-italic">
        {timeText(createdAt)}
      </time>
    </li>
  )
}
