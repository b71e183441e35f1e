import { askBeforeUnload } from '@/core/links/leave-question'
import { followConversation, readNewsOf } from '@/core/notifications/news-of-players'
import { createRealtimeSocket, type Frame } from '@/core/realtime/create-realtime-socket'
import { isErrorFrame } from '@/core/realtime/error-frames'
import { isRecord } from '@/core/records/read-values'
import { begunMessages } from '@/core/actions/drafts'
import { onPlayerLeft, onSessionUserChange } from '@/core/access/session-events'
import { readStoredToken } from '@/core/access/stored-token'
import { playSound } from '@/core/sound/sound-settings'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'
import type { DirectMessage } from '@/messaging/chat/chat-records'
import { reportRead, requestChatSwitch, requestConversations, requestNewestPage } from '@/messaging/chat/chat-requests'
import {
  type ChatState,
  dropMessage,
  emptyThread,
  hasNews,
  initialChatState,
  PAGE_SIZE,
  takeFrame,
  takeHistory,
} from '@/messaging/chat/chat-state'
import { type Draft, emptyDraft } from '@/messaging/chat/draft'
import { idsAsReceived } from '@/messaging/chat/id-forms'
import { type MessageDraft, MessagePost } from '@/messaging/chat/message-post'
import { hasPending, hasUnsent, type Outbox } from '@/messaging/chat/outbox'
import { Typing } from '@/messaging/chat/typing'

/** Holds the id of the player who has switched disappearing messages on. */
const DISAPPEARING_KEY = 'jebo_chat_disappearing'

export interface DirectChatState extends ChatState {
  /** By the other player's id. */
  drafts: ReadonlyMap<string, Draft>
  isConnected: boolean
  isChatEnabled: boolean
  outbox: Outbox
  /** Whether the next texts vanish once they are read. */
  isDisappearing: boolean
  /** What became of the first read of the conversations. */
  list: 'loading' | 'failed' | 'ready'
}

/**
 * One player's direct messages: a single connection for every page that shows them.
 * What waits for the platform outlives the pages, until it has gone out.
 */
export class DirectChat {
  private state: DirectChatState = {
    ...initialChatState,
    isConnected: false,
    isChatEnabled: true,
    outbox: [],
    drafts: new Map(),
    isDisappearing: false,
    list: 'loading',
  }
  private readonly changed = createSignal()
  private pages = 0
  private shownBy = 0
  /** Whether the platform still has to hear that the open conversation is read. */
  private isUnmarked = false
  /** Messages of others that were reported as read on this connection. */
  private reported = new Set<string>()
  /** The last known threads: all there is to read without a connection. */
  private readonly threads = new Map<string, readonly DirectMessage[]>()
  private listReads = 0

  private readonly socket = createRealtimeSocket({
    path: '/ws',
    onOpen: () => this.greet(),
    onFrame: (frame) => this.receive(frame),
    retryDelay: (failures) => Math.min(1000 * 2 ** failures, 30_000),
    question: () => ({ type: 'auth', token: readStoredToken() }),
    onStatus: (status) => {
      this.post.hear()
      this.set({ isConnected: status === 'open' })
    },
  })
  private readonly post = new MessagePost({
    socket: this.socket,
    send: (frame) => this.send(frame),
    onChange: (outbox) => this.keepOutbox(outbox),
  })
  private readonly typing = new Typing({
    send: (frame) => this.send(frame),
    onEnd: (frame) => this.set(takeFrame(this.state, frame, { now: Date.now(), isSeen: false })),
  })

  constructor(readonly userId: string) {
    followConversation(() => (this.isSeen() ? this.state.activeConversation : null))
    this.state.isDisappearing = safeStorage.local.get(DISAPPEARING_KEY) === userId
    const begun = Object.entries(begunMessages.of(userId)).map(([id, text]) => [id, { ...emptyDraft, text }] as const)
    this.state.drafts = new Map(begun)
  }

  private send(frame: object): boolean {
    return this.socket.send(idsAsReceived(frame))
  }

  readonly read = (): DirectChatState => this.state
  readonly subscribe = this.changed.listen

  /** For a page that uses the chat; the returned function ends that. */
  readonly join = (): (() => void) => {
    this.pages += 1
    if (this.pages === 1) this.start()
    return () => {
      this.pages -= 1
      // When the chat moves from the sheet to its own page, the next page joins in the same moment.
      setTimeout(() => this.pages === 0 && this.rest())
    }
  }

  /** For a page that shows messages, and not the PIN's lock in their place; the returned function ends that. */
  readonly show = (): (() => void) => {
    this.shownBy += 1
    void readNewsOf(null)
    this.readOpenThread()
    return () => {
      this.shownBy -= 1
    }
  }

  readonly selectConversation = (otherUserId: string): void => {
    this.keepThread()
    const isOpen = this.socket.isOpen()
    const known = isOpen ? [] : (this.threads.get(otherUserId) ?? [])
    this.isUnmarked = true
    this.set({ ...emptyThread, activeConversation: otherUserId, messages: known })
    if (isOpen) this.askForHistory(0)
    else void this.readNewestPage(otherUserId)
    this.readOpenThread()
  }

  readonly closeConversation = (): void => {
    this.keepThread()
    this.typing.stop()
    this.set({ ...emptyThread, activeConversation: null })
  }

  readonly loadMoreMessages = (): void => {
    const { activeConversation, hasMoreMessages, loadingMore, messages } = this.state
    if (activeConversation === null || !hasMoreMessages || loadingMore) return
    this.askForHistory(messages.length)
    this.set({ loadingMore: true })
  }

  readonly refreshConversations = async (): Promise<void> => {
    const read = (this.listReads += 1)
    const lastMessages = () => this.state.conversations.map(({ lastMessage }) => lastMessage?.id).join()
    const before = lastMessages()
    const conversations = await requestConversations()
    // Until a newer answer comes, an older one is better than none.
    if (read !== this.listReads && (conversations === null || this.state.list === 'ready')) return
    if (conversations === null) return this.set({ list: this.state.list === 'ready' ? 'ready' : 'failed' })
    const isOutdated = lastMessages() !== before
    this.set({ conversations, list: 'ready' })
    const open = conversations.find(({ otherUserId }) => otherUserId === this.state.activeConversation)
    if (open !== undefined && open.unreadCount > 0) this.isUnmarked = true
    this.readOpenThread()
    // A message came during the read: the answer may lack it.
    if (isOutdated) void this.refreshConversations()
  }

  readonly sendMessage = (draft: MessageDraft): void => {
    this.post.add(draft)
    this.typing.stop()
  }

  readonly retryPendingMessage = (clientMessageId: string): void => this.post.retry(clientMessageId)
  readonly dropPendingMessage = (clientMessageId: string): void => this.post.drop(clientMessageId)

  readonly markConversationAsRead = (otherUserId: string): void => {
    this.send({ type: 'mark_chat_read', otherUserId })
  }

  readonly changeDraft = (otherUserId: string, change: Partial<Draft>): void => {
    const before = this.state.drafts.get(otherUserId) ?? emptyDraft
    this.set({ drafts: new Map(this.state.drafts).set(otherUserId, { ...before, ...change }) })
    if (change.text !== undefined) begunMessages.keep(this.userId, { ...begunMessages.of(this.userId), [otherUserId]: change.text })
  }

  readonly setDisappearing = (isDisappearing: boolean): void => {
    if (isDisappearing) safeStorage.local.set(DISAPPEARING_KEY, this.userId)
    else safeStorage.local.remove(DISAPPEARING_KEY)
    this.set({ isDisappearing })
  }

  readonly noteTyping = (receiverId: string): void => this.typing.note(receiverId)

  /** Answers whether it went out, as the next two do: none of them is kept for later. */
  readonly deleteMessage = (messageId: string, forEveryone: boolean): boolean => {
    const isSent = this.send({ type: 'delete_message', messageId, forEveryone })
    if (isSent && !forEveryone) this.set(dropMessage(this.state, messageId))
    return isSent
  }

  readonly editMessage = (messageId: string, newContent: string): boolean => {
    this.typing.stop()
    return this.send({ type: 'edit_message', messageId, newContent })
  }

  readonly reactToMessage = (messageId: string, emoji: string): boolean => this.send({ type: 'react_to_message', messageId, emoji })

  readonly searchMessages = (text: string): void => {
    const query = text.trim()
    if (query === '') this.set({ searchResults: null })
    else this.send({ type: 'search_messages', query, otherUserId: this.state.activeConversation })
  }

  /** The player's session is over: nothing goes out any more. What waits stays for the player's return. */
  readonly stop = (): void => {
    this.socket.close()
    removeEventListener('online', this.reconnect)
    removeEventListener('offline', this.socket.drop)
    document.removeEventListener('visibilitychange', this.readOpenThread)
  }

  /** The player has signed out, which drops what waits: a reload has nothing left to lose. */
  readonly end = (): void => {
    this.stop()
    removeEventListener('beforeunload', askBeforeUnload)
  }

  private start(): void {
    addEventListener('online', this.reconnect)
    addEventListener('offline', this.socket.drop)
    document.addEventListener('visibilitychange', this.readOpenThread)
    this.socket.connect()
    void this.readSwitch()
    void this.refreshConversations()
  }

  /** No page is left. The connection stays only for what has to go out. */
  private rest(): void {
    if (this.state.activeConversation !== null) this.closeConversation()
    if (!hasPending(this.state.outbox)) this.stop()
  }

  /** The device has a network again: whatever connection there was belongs to the old one. */
  private readonly reconnect = (): void => {
    this.socket.drop()
    this.socket.connect()
  }

  private set(change: Partial<DirectChatState>): void {
    this.state = { ...this.state, ...change }
    if ('outbox' in change || 'drafts' in change) this.guardUnsent()
    this.changed.raise()
  }

  /** A reload would lose what only this page knows. */
  private guardUnsent(): void {
    const { outbox, drafts } = this.state
    const isAtRisk = hasUnsent(outbox) || [...drafts.values()].some(({ voices, upload }) => voices.length > 0 || upload !== null)
    if (isAtRisk) addEventListener('beforeunload', askBeforeUnload)
    else removeEventListener('beforeunload', askBeforeUnload)
  }

  private keepOutbox(outbox: Outbox): void {
    this.set({ outbox })
    if (this.pages === 0 && !hasPending(outbox)) this.stop()
  }

  private greet(): void {
    this.send({ type: 'auth', token: readStoredToken() })
    this.reported = new Set()
    if (this.state.activeConversation !== null) this.askForHistory(0)
    this.post.sendWaiting()
    if (this.pages > 0) void this.refreshConversations()
  }

  private receive(frame: Frame): void {
    this.post.hear()
    if (isErrorFrame(frame.type)) return this.post.follow(frame)
    const before = this.state
    const isConfirmation = frame.type === 'chat_message_sent'
    this.set(takeFrame(before, frame, { now: Date.now(), isSeen: this.isSeen() }))
    this.post.follow(frame)
    if (this.shownBy > 0 && hasNews(before, this.state, this.userId)) playSound('message')
    if (isConfirmation) this.lookForNewConversation(frame.data)
    // The player has read them on this device or another one.
    if (frame.type === 'messages_marked_read' && isRecord(frame.data) && String(frame.data.byUserId) === this.userId) {
      void this.refreshConversations()
    }
    if (frame.type === 'message_deleted') this.lookForLastMessages(before)
    if (frame.type === 'typing_indicator') this.typing.follow(frame)
    if (!this.isSeen()) this.isUnmarked ||= before.messages !== this.state.messages
    this.readOpenThread()
  }

  private lookForNewConversation(message: unknown): void {
    const receiver = isRecord(message) ? String(message.receiverId) : ''
    if (!this.state.conversations.some(({ otherUserId }) => otherUserId === receiver)) void this.refreshConversations()
  }

  /** A conversation's last message was deleted: only the platform knows the one before it. */
  private lookForLastMessages({ conversations }: DirectChatState): void {
    const isLost = this.state.conversations.some(({ lastMessage }, index) => !lastMessage && conversations[index]?.lastMessage)
    if (isLost) void this.refreshConversations()
  }

  private askForHistory(offset: number): void {
    const page = { otherUserId: this.state.activeConversation, limit: PAGE_SIZE, offset }
    this.send({ type: 'get_chat_history', ...page, ...(offset > 0 && { append: true }) })
  }

  private keepThread(): void {
    const { activeConversation, messages } = this.state
    if (activeConversation !== null && messages.length > 0) this.threads.set(activeConversation, messages.slice(-PAGE_SIZE))
  }

  private isSeen(): boolean {
    return this.shownBy > 0 && document.visibilityState === 'visible'
  }

  /** Tells the platform what has been read, once somebody really sees it. */
  private readonly readOpenThread = (): void => {
    const { activeConversation, messages } = this.state
    if (activeConversation === null || !this.isSeen()) return
    if (this.isUnmarked) void this.markRead(activeConversation)
    for (const { id, senderId, isRead } of messages) {
      if (isRead || senderId === this.userId || this.reported.has(id)) continue
      if (this.send({ type: 'message_read', messageId: id })) this.reported.add(id)
    }
  }

  private async markRead(otherUserId: string): Promise<void> {
    this.isUnmarked = false
    void readNewsOf(otherUserId)
    const countOf = () => this.state.conversations.find((each) => each.otherUserId === otherUserId)?.unreadCount ?? 0
    const counted = countOf()
    if (!(await reportRead(otherUserId))) return
    // What has come since the conversation was closed again is still unread.
    const unreadCount = otherUserId === this.state.activeConversation ? 0 : Math.max(countOf() - counted, 0)
    this.set({
      conversations: this.state.conversations.map((each) => (each.otherUserId === otherUserId ? { ...each, unreadCount } : each)),
    })
  }

  private async readNewestPage(otherUserId: string): Promise<void> {
    const messages = await requestNewestPage(otherUserId)
    // What the connection has said since then is newer.
    if (messages === null || otherUserId !== this.state.activeConversation || this.state.hasThread) return
    this.set(takeHistory(this.state, messages))
    this.readOpenThread()
  }

  private async readSwitch(): Promise<void> {
    const isChatEnabled = await requestChatSwitch()
    if (isChatEnabled !== null) this.set({ isChatEnabled })
  }
}

let current: DirectChat | null = null

onSessionUserChange(() => current?.stop())
onPlayerLeft(() => {
  current?.end()
  current = null
})

/** Without a player, as after an ended session, the last one's chat is kept, with the messages that wait to go out. */
export function directChatOf(userId: string | undefined): DirectChat {
  if (userId !== undefined && current?.userId !== userId) {
    current?.end()
    current = new DirectChat(userId)
  }
  return (current ??= new DirectChat(''))
}
