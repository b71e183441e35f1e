import { MessagesSquare } from 'lucide-react'
import { type ReactNode, type Ref, useState } from 'react'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { shortened } from '@/core/helpers/shortened'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge, CountBadge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { SearchField } from '@/kit/search-field'
import { WrittenText } from '@/kit/written-text'
import { ChatAvatar, shownName } from '@/messaging/chat/chat-people'
import { type Conversation, type DirectMessage, isDeleted } from '@/messaging/chat/chat-records'
import { formatMessageTime } from '@/messaging/chat/chat-times'
import type { DirectChatState } from '@/messaging/chat/direct-chat'

const previewKeys = { image: 'chat.photo', video: 'chat.video', voice: 'chat.voiceMsg' } as const
const isMedia = (type: string): type is keyof typeof previewKeys => Object.hasOwn(previewKeys, type)

function Preview({ message }: { message: DirectMessage | undefined }) {
  const { t } = useI18n()
  if (message === undefined) return null
  if (isDeleted(message)) return t('chat.deletedMessage')
  if (isMedia(message.messageType)) return t(previewKeys[message.messageType])
  return <WrittenText>{shortened(message.content)}</WrittenText>
}

/** A text in its own direction that begins where the list does. */
function OneLine({ className, children }: { className: string; children: ReactNode }) {
  return (
    <span className="flex min-w-0 flex-1">
      <span className={cn('truncate', className)} dir="auto">
        {children}
      </span>
    </span>
  )
}

interface ConversationListItemProps {
  conversation: Conversation
  isActive: boolean
  isOnline: boolean
  onOpen: (otherUserId: string) => void
}

function ConversationListItem({ conversation, isActive, isOnline, onOpen }: ConversationListItemProps) {
  const i18n = useI18n()
  const { otherUserId, otherUser, lastMessage, unreadCount } = conversation
  const isUnread = unreadCount > 0
  return (
    <button
      type="button"
      onClick={() => onOpen(otherUserId)}
      aria-current={isActive || undefined}
      className={cn(
        'flex min-h-16 w-full items-center gap-3 rounded-lg px-3 py-2.5 text-start transition-colors duration-150 hover:bg-muted focus-visible:-outline-offset-2 active:bg-accent',
        isActive && 'bg-accent hover:bg-accent forced-colors:border forced-colors:border-[Highlight]',
      )}
      data-testid={`chat-conversation-${otherUserId}`}
    >
      <ChatAvatar user={otherUser} isOnline={isOnline} size={44} />
      <span className="flex min-w-0 flex-1 flex-col gap-0.5">
        <span className="flex items-baseline gap-2">
          <OneLine className={cn('text-sm font-medium', isUnread && 'font-semibold')}>
            {shownName(otherUser, otherUserId)}
          </OneLine>
          <span dir="auto" className={cn('tabular shrink-0 text-xs text-muted-foreground', isUnread && 'text-primary-text')}>
            {formatMessageTime(lastMessage?.createdAt, i18n)}
          </span>
        </span>
        <span className="flex items-center gap-2">
          <OneLine className={cn('min-h-5 text-sm text-muted-foreground', isUnread && 'text-foreground')}>
            <Preview message={lastMessage} />
          </OneLine>
          <CountBadge count={unreadCount} className="bg-primary text-primary-foreground" />
        </span>
      </span>
    </button>
  )
}

interface ConversationPaneProps extends Pick<
  DirectChatState,
  'conversations' | 'activeConversation' | 'onlineUsers' | 'isConnected' | 'list'
> {
  onOpen: (otherUserId: string) => void
  onRetry: () => void
  className?: string
  ref?: Ref<HTMLElement>
}

export function ConversationPane(props: ConversationPaneProps) {
  const { conversations, activeConversation, onlineUsers, isConnected, list, onOpen, onRetry, className, ref } = props
  const { t } = useI18n()
  const [filter, setFilter] = useState('')
  const wanted = filter.toLowerCase()
  const shown = conversations.filter(({ otherUser: { firstName, lastName, username } }) =>
    `${firstName ?? ''} ${lastName ?? ''} ${username}`.toLowerCase().includes(wanted),
  )
  return (
    <section ref={ref} aria-label={t('chat.title')} className={cn('flex min-h-0 min-w-0 flex-col', className)}>
      <header className="flex flex-col gap-3 px-4 pt-4 pb-3">
        <div className="flex min-h-8 items-center gap-3">
          <h1 className="min-w-0 flex-1 truncate text-xl font-semibold">{t('chat.title')}</h1>
          {/* There from the start, or its word wouldn't be read out. */}
          <span role="status">{!isConnected && <ReconnectingBadge />}</span>
        </div>
        <SearchField
          value={filter}
          onValueChange={setFilter}
          placeholder={t('chat.searchConversations')}
          className="sm:w-full"
          data-testid="input-chat-search"
        />
      </header>
      <div className="flex min-h-0 flex-1 flex-col gap-0.5 overflow-y-auto overscroll-contain px-1 pb-2 lg:pb-18">
        {list === 'loading' && conversations.length === 0 && <ListSkeleton className="border-none bg-transparent" />}
        {list === 'failed' && <QueryErrorState error={null} onRetry={onRetry} />}
        {list === 'ready' && shown.length === 0 && <EmptyState icon={MessagesSquare} title={t('chat.noConversations')} />}
        <LongList items={shown}>
          {(conversation) => (
            <ConversationListItem
              key={conversation.otherUserId}
              conversation={conversation}
              isActive={conversation.otherUserId === activeConversation}
              isOnline={onlineUsers.has(conversation.otherUserId)}
              onOpen={onOpen}
            />
          )}
        </LongList>
      </div>
    </section>
  )
}

/** Fades in: a connection that opens at once needs no word about it. */
export function ReconnectingBadge({ className }: { className?: string }) {
  const { t } = useI18n()
  return (
    <Badge
      variant="warning"
      className={cn('animate-[enter_200ms_800ms_both]', className)}
      data-testid="badge-chat-reconnecting"
    >
      {t('chat.reconnecting')}
    </Badge>
  )
}
