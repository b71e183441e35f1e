import { Search, X } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Button } from '@/kit/button'
import { Input } from '@/kit/input'
import { toast } from '@/kit/toast-manager'
import { useBubbleStyle } from '@/messaging/chat/bubble-style'
import { shownName, useChatProfile } from '@/messaging/chat/chat-people'
import { type DirectMessage, isDeleted } from '@/messaging/chat/chat-records'
import { ReconnectingBadge } from '@/messaging/chat/conversation-list'
import { emptyDraft } from '@/messaging/chat/draft'
import type { ChatFeature, ChatFeatureView } from '@/messaging/chat/paid/chat-features'
import { ThreadComposer } from '@/messaging/chat/thread-composer'
import { ThreadHeader } from '@/messaging/chat/thread-header'
import { ThreadMessages } from '@/messaging/chat/thread-messages'
import type { DirectChatView } from '@/messaging/chat/use-direct-chat'

const SEARCH_WAITS = 300

interface ThreadProps {
  view: DirectChatView
  otherUserId: string
  hasPin: boolean
  translation: MessageTranslation
  media: ChatFeatureView
  autoDelete: ChatFeatureView
  onBack: () => void
  onPin: () => void
  onBuy: (feature: ChatFeature) => void
  onAutoDeleteSettings: () => void
}

/** The open conversation: who it is with, its messages, and the next one. */
export function Thread({ view, otherUserId, hasPin, translation, onBack, onPin, ...composerProps }: ThreadProps) {
  const { t } = useI18n()
  const { chat, conversations, messages, onlineUsers, typingUsers, lastSeenMap, drafts, outbox } = view
  const [look, setLook] = useBubbleStyle()
  const [isSearching, setSearching] = useState(false)
  const field = useRef<HTMLTextAreaElement>(null)
  const known = conversations.find((conversation) => conversation.otherUserId === otherUserId)?.otherUser
  const profile = useChatProfile(otherUserId, known === undefined && view.list !== 'loading')
  const otherUser = known ?? profile
  const otherName = shownName(otherUser, otherUserId)
  const isTyping = typingUsers.has(otherUserId)
  const own = outbox.filter(({ payload }) => payload.receiverId === otherUserId)
  // Later: the menu that was pressed first gives the focus back to its button.
  const write = () => setTimeout(() => field.current?.focus())

  const reply = (message: DirectMessage) => {
    chat.changeDraft(otherUserId, { reply: message, edit: null })
    write()
  }
  const edit = (message: DirectMessage) => {
    chat.changeDraft(otherUserId, { edit: { message, text: message.content }, reply: null })
    write()
  }

  const draft = drafts.get(otherUserId) ?? emptyDraft
  const edited = draft.edit
  const isInReach = edited !== null && (!view.hasMoreMessages || (messages[0]?.createdAt ?? '') <= edited.message.createdAt)
  const isEditLost =
    isInReach && view.hasThread && !messages.some((message) => message.id === edited.message.id && !isDeleted(message))
  const keepEdit = useEffectEvent(() => {
    if (edited === null) return
    // It has vanished meanwhile: what was typed can still go out as a new one.
    chat.changeDraft(otherUserId, { edit: null, text: [edited.text, draft.text].filter(Boolean).join('\n') })
    toast({ title: t('chat.editedIsGone') })
  })
  useEffect(() => {
    if (isEditLost) keepEdit()
  }, [isEditLost])

  return (
    <>
      <ThreadHeader
        otherUserId={otherUserId}
        otherUser={otherUser}
        isOnline={onlineUsers.has(otherUserId)}
        isTyping={isTyping}
        lastSeen={lastSeenMap.get(otherUserId)}
        isSearching={isSearching}
        hasPin={hasPin}
        translation={translation}
        look={look}
        onLook={setLook}
        onBack={onBack}
        onSearch={() => setSearching(!isSearching)}
        onPin={onPin}
      />
      {isSearching && (
        <ThreadSearch found={view.searchResults?.length} onSearch={chat.searchMessages} onClose={() => setSearching(false)} />
      )}
      <div className="relative z-10 @2xl:hidden" role="status">
        {!view.isConnected && (
          <span className="pointer-events-none absolute inset-x-0 top-2 flex justify-center">
            <ReconnectingBadge className="bg-popover shadow-md shadow-black/25" />
          </span>
        )}
      </div>
      <ThreadMessages
        chat={chat}
        messages={messages}
        outbox={own}
        hasThread={view.hasThread}
        hasMoreMessages={view.hasMoreMessages}
        loadingMore={view.loadingMore}
        otherName={otherName}
        isTyping={isTyping}
        look={look}
        translation={translation}
        onReply={reply}
        onEdit={edit}
      />
      <ThreadComposer
        chat={chat}
        otherUserId={otherUserId}
        otherName={otherName}
        draft={draft}
        outbox={own}
        isDisappearing={view.isDisappearing}
        fieldRef={field}
        {...composerProps}
      />
    </>
  )
}

interface ThreadSearchProps {
  found: number | undefined
  onSearch: (query: string) => void
  onClose: () => void
}

function ThreadSearch({ found, onSearch, onClose }: ThreadSearchProps) {
  const { t } = useI18n()
  const [query, setQuery] = useState('')
  const search = useEffectEvent(onSearch)
  useEffect(() => {
    if (query === '') return
    const timer = setTimeout(() => search(query), SEARCH_WAITS)
    return () => clearTimeout(timer)
  }, [query])
  return (
    <div role="search" className="flex items-center gap-2 border-b py-2 ps-4 pe-2 @2xl:pe-4">
      <Search className="size-4 shrink-0 text-muted-foreground" aria-hidden />
      <Input
        autoFocus
        value={query}
        onChange={(event) => setQuery(event.target.value)}
        placeholder={t('chat.searchMessages')}
        aria-label={t('chat.searchMessages')}
        enterKeyHint="search"
        className="min-w-0 flex-1"
        data-testid="input-thread-search"
      />
      {query !== '' && found !== undefined && (
        <span className="tabular shrink-0 text-xs text-muted-foreground" role="status">
          {t('chat.results', { count: found })}
        </span>
      )}
      <Button variant="ghost" size="icon" onClick={onClose} aria-label={t('common.close')}>
        <X aria-hidden />
      </Button>
    </div>
  )
}
