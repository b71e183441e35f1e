import type { ReactNode } from 'react'
import { AttachmentView } from '@/core/files/attachment-view'
import { useAutomaticTranslation } from '@/core/support/use-automatic-translation'
import type { SupportMessage } from '@/core/support/support-records'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { ChatBubble, ChatText } from '@/kit/chat'
import { Spinner } from '@/kit/spinner'
import { WrittenText } from '@/kit/written-text'

interface OtherVersionProps {
  id: string
  content: string
  translation: MessageTranslation
  /** Whether a text without a translation offers one. */
  canAsk: boolean
}

function OtherVersion({ id, content, translation, canAsk }: OtherVersionProps) {
  const { t } = useI18n()
  const { isTranslating, hasTranslation, isShowingOriginal, getTranslatedText, toggleTranslation } = translation
  const toggle = () => void toggleTranslation(id, content)
  if (isTranslating(id)) {
    return (
      <p className="flex items-center gap-1.5 text-xs text-muted-foreground" role="status">
        <Spinner className="size-3.5" aria-hidden />
        {t('chat.translating')}
      </p>
    )
  }
  if (!hasTranslation(id)) {
    if (!canAsk || !content) return null
    return (
      <Button
        variant="link"
        size="sm"
        className="-mb-2 px-0 text-xs"
        onClick={toggle}
      >
        {t('chat.translate')}
      </Button>
    )
  }
  const isOriginal = isShowingOriginal(id)
  return (
    <div className="border-t pt-1.5">
      <p className="text-xs break-words whitespace-pre-wrap text-muted-foreground" dir="auto">
        <WrittenText>{isOriginal ? (getTranslatedText(id) ?? '') : content}</WrittenText>
      </p>
      <Button variant="link" size="sm" className="-mb-2 px-0 text-xs" onClick={toggle}>
        {t(isOriginal ? 'chat.showTranslation' : 'chat.showOriginal')}
      </Button>
    </div>
  )
}

function timeText(time: string, locale?: string): string {
  const date = new Date(time)
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleTimeString(locale, { hour: '2-digit', minute: '2-digit' })
}

interface SupportMessageBubbleProps {
  message: SupportMessage
  translation: MessageTranslation
  /** Who looks at the conversation. */
  viewer?: 'user' | 'admin'
  /** Who of the staff has written it. */
  author?: ReactNode
  /** How many messages the conversation has. */
  count?: number
}

export function SupportMessageBubble({ message, translation, viewer = 'user', author, count }: SupportMessageBubbleProps) {
  const { t } = useI18n()
  const { senderType, isAutoReply, content, mediaUrl, mediaType, mediaName, createdAt } = message
  const id = String(message.id)
  const isStaff = viewer === 'admin'
  const isForeign = isStaff ? senderType === 'user' : senderType !== 'user'
  const side = senderType === viewer ? 'own' : 'other'
  useAutomaticTranslation({ key: id, text: content, isForeign, count }, translation)
  const authors = {
    user: null,
    admin: isStaff ? author : t('support.supportLabel'),
    system: isAutoReply ? t('support.autoReply') : null,
  }
  return (
    <ChatBubble
      from={senderType === 'system' ? 'system' : side}
      author={authors[senderType]}
      time={<time dateTime={createdAt}>{timeText(createdAt, isStaff ? 'ar-EG' : undefined)}</time>}
      data-testid={`support-message-${id}`}
    >
      {mediaUrl && <AttachmentView url={mediaUrl} kind={mediaType ?? 'file'} name={mediaName} />}
      {content && <ChatText>{translation.getDisplayText(id, content)}</ChatText>}
      <OtherVersion id={id} content={content} translation={translation} canAsk={isStaff && isForeign} />
    </ChatBubble>
  )
}
