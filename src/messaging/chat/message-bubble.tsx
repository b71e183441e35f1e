import { Ban, Check, CheckCheck, Reply, ShieldCheck, Timer } from 'lucide-react'
import type { ReactNode } from 'react'
import { AttachmentView } from '@/core/files/attachment-view'
import { ForeignFile } from '@/core/files/foreign-host'
import { safeExternalUrl } from '@/core/links/external-links'
import { LongText } from '@/core/parts/long-text'
import { shortened } from '@/core/helpers/shortened'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { ChatBubble } from '@/kit/chat'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'
import { WrittenText } from '@/kit/written-text'
import { bubbleLooks, type BubbleStyle } from '@/messaging/chat/bubble-style'
import { type DirectMessage, isDeleted, translationKey } from '@/messaging/chat/chat-records'
import { DISAPPEARS_AFTER, formatMessageTime, secondsText } from '@/messaging/chat/chat-times'
import { AutoDeleteCountdown, ChatMediaView } from '@/messaging/chat/paid/message-media'

interface MessageBubbleProps {
  message: DirectMessage
  /** Written, and not yet confirmed by the platform. */
  isWaiting: boolean
  userId: string
  otherName: string
  /** The message that this one answers, when the thread holds it. */
  quoted?: DirectMessage
  look: BubbleStyle
  translation: MessageTranslation
  onReact: (messageId: string, emoji: string) => void
  /** What one can do with the message. */
  tools?: ReactNode
}

export function MessageBubble(props: MessageBubbleProps) {
  const { message, isWaiting, userId, otherName, quoted, look, translation, onReact, tools } = props
  const { t } = useI18n()
  const isOwn = message.senderId === userId
  const style = bubbleLooks[look]
  const isGone = isDeleted(message)
  return (
    <div
      className={cn(
        'relative flex w-fit max-w-[75%] flex-col gap-1 lg:max-w-[65%]',
        isOwn ? 'items-end self-end' : 'items-start self-start',
      )}
    >
      {quoted !== undefined && !isGone && (
        <Quote message={quoted} author={quoted.senderId === userId ? t('chat.you') : otherName} />
      )}
      <ChatBubble
        from={isOwn ? 'own' : 'other'}
        className={cn('max-w-full', isOwn ? style.own : style.other, (isGone || isWaiting) && 'opacity-70', isGone && 'italic')}
      >
        {isGone ? (
          <span className="flex items-center gap-1.5 text-sm">
            <Ban className="size-4 shrink-0" aria-hidden />
            {t('chat.messageDeleted')}
          </span>
        ) : (
          <>
            <Attachment message={message} />
            {message.content !== '' && <Words message={message} translation={translation} className={style.text} />}
          </>
        )}
        <Details message={message} isWaiting={isWaiting} isOwn={isOwn} look={look} />
      </ChatBubble>
      <Reactions message={message} userId={userId} onReact={onReact} />
      {!isGone && tools}
    </div>
  )
}

function Quote({ message, author }: { message: DirectMessage; author: string }) {
  const { t } = useI18n()
  return (
    <div className="max-w-full min-w-0 rounded-md border-s-2 border-primary bg-muted px-2.5 py-1.5 text-xs">
      <p className="flex items-center gap-1 font-medium text-primary-text">
        <Reply className="size-3.5 shrink-0 rtl:-scale-x-100" aria-hidden />
        <span className="truncate" dir="auto">
          {author}
        </span>
      </p>
      <p className="truncate text-muted-foreground" dir="auto">
        <WrittenText>{isDeleted(message) ? t('chat.messageDeleted') : shortened(message.content) || t('chat.media')}</WrittenText>
      </p>
    </div>
  )
}

function Attachment({ message }: { message: DirectMessage }) {
  const { t } = useI18n()
  const { mediaUrl, attachmentUrl, messageType } = message
  if (mediaUrl) return <ChatMediaView {...message} />
  const address = safeExternalUrl(attachmentUrl)
  if (address === null) return null
  if (messageType === 'image' || messageType === 'video') return <AttachmentView url={address} kind={messageType} />
  if (messageType !== 'voice') return null
  return (
    <ForeignFile address={address} isPicture={false}>
      <audio src={address} controls preload="metadata" aria-label={t('chat.voiceMessage')} className="h-11 w-60 max-w-full" />
    </ForeignFile>
  )
}

interface WordsProps {
  message: DirectMessage
  translation: MessageTranslation
  className: string
}

function Words({ message, translation, className }: WordsProps) {
  const { t } = useI18n()
  const { content } = message
  const id = translationKey(message)
  const isOriginal = translation.isShowingOriginal(id)
  return (
    <>
      <LongText className={className} text={translation.getDisplayText(id, content)} />
      {translation.isTranslating(id) && (
        <p className="flex items-center gap-1.5 text-xs" role="status">
          <Spinner className="size-3.5" aria-hidden />
          {t('chat.translating')}
        </p>
      )}
      {translation.hasTranslation(id) && !translation.isTranslating(id) && (
        <div className="border-t border-current/20 pt-1.5 text-xs">
          <LongText className="italic opacity-85" text={isOriginal ? (translation.getTranslatedText(id) ?? '') : content} />
          <button
            type="button"
            className="relative mt-0.5 font-medium underline underline-offset-2 after:absolute after:-inset-2"
            onClick={() => void translation.toggleTranslation(id, content)}
          >
            {t(isOriginal ? 'chat.showTranslation' : 'chat.showOriginal')}
          </button>
        </div>
      )}
    </>
  )
}

interface DetailsProps extends Pick<MessageBubbleProps, 'message' | 'isWaiting' | 'look'> {
  isOwn: boolean
}

function Details({ message, isWaiting, isOwn, look }: DetailsProps) {
  const i18n = useI18n()
  const { t } = i18n
  const { ownDetails, read } = bubbleLooks[look]
  return (
    <span
      className={cn(
        'flex flex-wrap items-center gap-x-1.5 gap-y-1 self-end text-xs not-italic [&_svg]:size-3.5 [&_svg]:shrink-0',
        isOwn ? ownDetails : 'text-muted-foreground',
      )}
    >
      {(message.isDisappearing || message.disappearAfterRead) && (
        <span className="flex items-center gap-0.5">
          <Timer aria-label={t('chat.disappearingMessage')} />
          <span className="tabular">{secondsText(DISAPPEARS_AFTER, i18n.language)}</span>
        </span>
      )}
      {message.autoDeleteAt !== undefined && <AutoDeleteCountdown autoDeleteAt={message.autoDeleteAt} />}
      {message.isEncrypted && <ShieldCheck className={cn(!isOwn && 'text-success')} aria-label={t('chat.e2eeTooltip')} />}
      {message.isEdited && <span>{t('chat.edited')}</span>}
      <time dateTime={message.createdAt} dir="auto" className="tabular">
        {formatMessageTime(message.createdAt, i18n)}
      </time>
      {isWaiting && (
        <span className="flex items-center gap-1">
          <Spinner aria-hidden />
          {t('common.loading')}
        </span>
      )}
      {isOwn &&
        !isWaiting &&
        (message.isRead ? (
          <CheckCheck className={read} aria-label={t('chat.messageRead')} />
        ) : (
          <Check aria-label={t('chat.messageSent')} />
        ))}
    </span>
  )
}

function Reactions({ message, userId, onReact }: Pick<MessageBubbleProps, 'message' | 'userId' | 'onReact'>) {
  const reactions = Object.entries(message.reactions)
  if (reactions.length === 0) return null
  return (
    <div className="-mt-2.5 flex flex-wrap gap-1 px-2">
      {reactions.map(([emoji, users]) => (
        <button
          key={emoji}
          type="button"
          onClick={() => onReact(message.id, emoji)}
          aria-pressed={users.includes(userId)}
          className={cn(
            'tabular relative z-1 flex h-7 items-center gap-1 rounded-full border bg-popover px-2 text-sm after:absolute after:-inset-1.5',
            users.includes(userId) && 'border-primary',
          )}
        >
          {emoji}
          {users.length > 1 && <span className="text-xs">{users.length}</span>}
        </button>
      ))}
    </div>
  )
}
