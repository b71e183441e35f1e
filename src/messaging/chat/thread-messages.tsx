import { MessageCircle } from 'lucide-react'
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { EmptyState } from '@/core/parts/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { cn } from '@/kit/cn'
import { MessageList } from '@/kit/message-list'
import { Spinner } from '@/kit/spinner'
import { toast } from '@/kit/toast-manager'
import type { BubbleStyle } from '@/messaging/chat/bubble-style'
import { type DirectMessage, isDeleted, translationKey } from '@/messaging/chat/chat-records'
import { formatDayLabel, formatMessageTime } from '@/messaging/chat/chat-times'
import type { DirectChat, DirectChatState } from '@/messaging/chat/direct-chat'
import { MessageBubble } from '@/messaging/chat/message-bubble'
import { MessageTools } from '@/messaging/chat/message-tools'
import { type Outbox, waitingMessages } from '@/messaging/chat/outbox'

interface ThreadMessagesProps extends Pick<DirectChatState, 'messages' | 'hasThread' | 'hasMoreMessages' | 'loadingMore'> {
  chat: DirectChat
  /** What the platform hasn't confirmed yet of this thread. */
  outbox: Outbox
  otherName: string
  isTyping: boolean
  look: BubbleStyle
  translation: MessageTranslation
  onReply: (message: DirectMessage) => void
  onEdit: (message: DirectMessage) => void
}

/** Translates what the other player wrote, each text once: one that the reader turns back to the original stays so. */
function useAutomaticTranslation(messages: readonly DirectMessage[], userId: string, translation: MessageTranslation): void {
  const { autoTranslate, targetLanguage, hasTranslation, isTranslating, translateMessage } = translation
  const asked = useRef(new Set<string>())
  const translateAll = useEffectEvent(() => {
    for (const message of messages) {
      const key = translationKey(message)
      const isOwn = message.senderId === userId
      if (isOwn || message.content === '' || isDeleted(message) || hasTranslation(key) || isTranslating(key)) continue
      const request = `${targetLanguage} ${key}`
      if (asked.current.has(request)) continue
      asked.current.add(request)
      // One that failed is tried again at the next change.
      void translateMessage(key, message.content).then((text) => text === null && asked.current.delete(request))
    }
  })
  useEffect(() => {
    if (autoTranslate) translateAll()
  }, [messages, autoTranslate, targetLanguage])
}

/** Up and down lead from message to message; only the newest one is a stop of the Tab key. */
function moveFocus(event: KeyboardEvent): void {
  const current = event.target instanceof HTMLElement && event.target.hasAttribute('data-message') ? event.target : null
  if (current === null || (event.key !== 'ArrowUp' && event.key !== 'ArrowDown')) return
  const all = [...event.currentTarget.querySelectorAll<HTMLElement>('[data-message]')]
  const next = all[all.indexOf(current) + (event.key === 'ArrowUp' ? -1 : 1)]
  event.preventDefault()
  next?.focus()
}

export function ThreadMessages(props: ThreadMessagesProps) {
  const { chat, messages, outbox, hasThread, hasMoreMessages, loadingMore, otherName, isTyping, look, translation } = props
  const i18n = useI18n()
  const { t } = i18n
  const [pickedId, pick] = useState<string | null>(null)
  useAutomaticTranslation(messages, chat.userId, translation)

  const shown = [...messages, ...waitingMessages(outbox, chat.userId)]
  const newest = shown.at(-1)
  const dayOf = ({ createdAt }: DirectMessage) => formatDayLabel(createdAt, i18n)
  const startsRun = (message: DirectMessage, index: number) => {
    const previous = shown[index - 1]
    return previous !== undefined && previous.senderId !== message.senderId && dayOf(previous) === dayOf(message)
  }
  const tellUnsent = (isSent: boolean) => !isSent && toast({ title: t('chat.reconnecting') })
  const react = (messageId: string, emoji: string) => tellUnsent(chat.reactToMessage(messageId, emoji))
  const take = (action: (message: DirectMessage) => void) => (message: DirectMessage) => {
    pick(null)
    action(message)
  }

  if (shown.length === 0 && !hasThread) {
    return (
      <div className="flex min-h-0 flex-1 items-center justify-center" role="status" aria-label={t('common.loading')}>
        <Spinner className="text-muted-foreground" />
      </div>
    )
  }
  if (shown.length === 0 && !isTyping) {
    return (
      <div className="flex min-h-0 flex-1 items-center justify-center overflow-y-auto">
        <EmptyState icon={MessageCircle} title={t('chat.noMessages')} description={t('chat.startConversation')} />
      </div>
    )
  }
  return (
    <MessageList
      label={otherName}
      messages={shown}
      keyOf={({ id }) => id}
      dayOf={dayOf}
      onOlder={chat.loadMoreMessages}
      start={
        <>
          {loadingMore && <Spinner className="self-center text-muted-foreground" aria-label={t('common.loading')} />}
          {!hasMoreMessages && shown.length > 0 && (
            <p className="self-center py-2 text-xs text-muted-foreground">{t('chat.startOfConversation')}</p>
          )}
        </>
      }
      end={isTyping && <TypingDots label={t('chat.typing')} />}
      downLabel={t('chat.toNewest')}
      onKeyDown={(event) => {
        if (event.key === 'Escape' && pickedId !== null) {
          event.preventDefault()
          pick(null)
        } else moveFocus(event)
      }}
      onClick={(event) => {
        if (
          event.target instanceof Element &&
          event.currentTarget.contains(event.target) &&
          !event.target.closest('[data-message]')
        )
          pick(null)
      }}
    >
      {(message, index) => {
        const { id, senderId } = message
        const isOwn = senderId === chat.userId
        const isWaiting = index >= messages.length
        return (
          <div
            role="group"
            // A screen reader doesn't read out the player's own messages each time they change: sent, then read.
            aria-live={isOwn ? 'off' : undefined}
            aria-label={`${isOwn ? t('chat.you') : otherName}, ${formatMessageTime(message.createdAt, i18n)}`}
            tabIndex={message === newest ? 0 : -1}
            className={cn('flex flex-col rounded-lg focus-visible:outline-offset-0', startsRun(message, index) && 'mt-2')}
            onFocus={() => pick(id)}
            onClick={() => pick(id)}
            onPointerEnter={({ pointerType }) => pointerType === 'mouse' && pick(id)}
            onPointerLeave={({ pointerType, currentTarget }) => {
              if (pointerType === 'mouse' && !currentTarget.contains(document.activeElement)) pick(null)
            }}
            data-message={id}
            data-testid={`chat-message-${id}`}
          >
            <MessageBubble
              message={message}
              isWaiting={isWaiting}
              userId={chat.userId}
              otherName={otherName}
              quoted={message.replyToId === undefined ? undefined : messages.find((each) => each.id === message.replyToId)}
              look={look}
              translation={translation}
              onReact={react}
              tools={
                id === pickedId &&
                !isWaiting && (
                  <MessageTools
                    message={message}
                    isOwn={isOwn}
                    translation={translation}
                    onReact={react}
                    onReply={take(props.onReply)}
                    onEdit={take(props.onEdit)}
                    onDelete={(messageId, forEveryone) => tellUnsent(chat.deleteMessage(messageId, forEveryone))}
                  />
                )
              }
            />
          </div>
        )
      }}
    </MessageList>
  )
}

function TypingDots({ label }: { label: string }) {
  return (
    <div
      role="status"
      aria-label={label}
      className="mt-2 flex items-center gap-1 self-start rounded-2xl rounded-bl-sm bg-muted px-4 py-3.5"
      data-testid="chat-typing"
    >
      {[0, 150, 300].map((delay) => (
        <span
          key={delay}
          className="size-1.5 animate-bounce rounded-full bg-muted-foreground"
          style={{ animationDelay: `${delay}ms` }}
        />
      ))}
    </div>
  )
}
