import { isRecord, readList, readNumber, readText, textOf } from '@/core/records/read-values'
import {
  type Conversation,
  type DirectMessage,
  isBetween,
  readMessage,
  readMessages,
  readReactions,
  sortConversations,
} from '@/messaging/chat/chat-records'

export const PAGE_SIZE = 50
const DELETED_TEXT = 'تم حذف هذه الرسالة'

export interface ChatState {
  conversations: readonly Conversation[]
  /** The other player's id. */
  activeConversation: string | null
  /** The open thread, the oldest first. */
  messages: readonly DirectMessage[]
  /** False until the thread's first page has come. */
  hasThread: boolean
  hasMoreMessages: boolean
  loadingMore: boolean
  typingUsers: ReadonlySet<string>
  onlineUsers: ReadonlySet<string>
  lastSeenMap: ReadonlyMap<string, string>
  /** Null until a search has been answered. */
  searchResults: readonly DirectMessage[] | null
}

export const emptyThread = {
  messages: [],
  hasThread: false,
  hasMoreMessages: true,
  searchResults: null,
} satisfies Partial<ChatState>

export const initialChatState: ChatState = {
  conversations: [],
  activeConversation: null,
  ...emptyThread,
  loadingMore: false,
  typingUsers: new Set(),
  onlineUsers: new Set(),
  lastSeenMap: new Map(),
}

/** The moment at which a frame arrives. */
interface Moment {
  now: number
  /** Whether somebody looks at the open thread: only then is a new message read at once. */
  isSeen: boolean
}

type Data = Record<string, unknown>
type Step = (state: ChatState, data: Data, moment: Moment) => ChatState

function withUser(users: ReadonlySet<string>, user: string | undefined, isIn: boolean): ReadonlySet<string> {
  if (user === undefined || users.has(user) === isIn) return users
  const next = new Set(users)
  if (isIn) next.add(user)
  else next.delete(user)
  return next
}

function changeMessage(state: ChatState, id: unknown, change: (message: DirectMessage) => DirectMessage): ChatState {
  const key = readText(id)
  const changed = (message: DirectMessage) => (message.id === key ? change(message) : message)
  return {
    ...state,
    messages: state.messages.map(changed),
    conversations: state.conversations.map((conversation) => {
      const { lastMessage } = conversation
      return lastMessage?.id === key ? { ...conversation, lastMessage: lastMessage && changed(lastMessage) } : conversation
    }),
  }
}

const newMessage: Step = (state, data, { isSeen }) => {
  const message = readMessage(data)
  if (message === undefined || state.messages.some(({ id }) => id === message.id)) return state
  const { senderId, sender } = message
  const isOpen = state.activeConversation !== null && isBetween(message, state.activeConversation)
  const known = state.conversations.find(({ otherUserId }) => otherUserId === senderId)
  const unreadCount = isOpen && isSeen ? 0 : (known?.unreadCount ?? 0) + 1
  const conversations =
    known !== undefined
      ? state.conversations.map((each) => (each === known ? { ...known, lastMessage: message, unreadCount } : each))
      : sender !== undefined && senderId !== ''
        ? [{ otherUserId: senderId, otherUser: sender, lastMessage: message, unreadCount }, ...state.conversations]
        : state.conversations
  return {
    ...state,
    conversations: sortConversations(conversations),
    messages: isOpen ? [...state.messages, message] : state.messages,
  }
}

const ownMessage: Step = (state, data) => {
  const message = readMessage(data)
  if (message === undefined || state.messages.some(({ id }) => id === message.id)) return state
  const conversations = state.conversations.map((each) =>
    each.otherUserId === message.receiverId ? { ...each, lastMessage: message } : each,
  )
  return {
    ...state,
    conversations: sortConversations(conversations),
    messages: state.activeConversation === message.receiverId ? [...state.messages, message] : state.messages,
  }
}

/** A page of the thread. One that was asked for another conversation comes too late and is dropped. */
export function takeHistory(
  state: ChatState,
  messages: readonly DirectMessage[],
  { limit = PAGE_SIZE, append = false, count = messages.length } = {},
): ChatState {
  const { activeConversation } = state
  if (activeConversation === null || !messages.every((message) => isBetween(message, activeConversation))) return state
  const held = new Set(append ? state.messages.map(({ id }) => id) : [])
  // The newest page again, after a lost connection: what somebody reads above it stays, where the two meet.
  const meetsAt = append || count < limit ? 0 : state.messages.findIndex(({ id }) => id === messages[0]?.id)
  const older = state.messages.slice(0, Math.max(meetsAt, 0))
  return {
    ...state,
    messages: append ? [...messages.filter(({ id }) => !held.has(id)), ...state.messages] : [...older, ...messages],
    hasThread: true,
    hasMoreMessages: older.length > 0 ? state.hasMoreMessages : count >= limit,
    loadingMore: false,
  }
}

const deletion: Step = (state, { messageId, forEveryone }, { now }) => {
  if (forEveryone !== true) return dropMessage(state, readText(messageId))
  const deletedAt = new Date(now).toISOString()
  return changeMessage(state, messageId, (message) => ({
    ...message,
    content: DELETED_TEXT,
    deletedAt,
    messageType: 'deleted',
  }))
}

/** Gone for this player alone. */
export function dropMessage(state: ChatState, messageId: string | undefined): ChatState {
  const messages = state.messages.filter(({ id }) => id !== messageId)
  return {
    ...state,
    messages,
    conversations: state.conversations.map((conversation) =>
      conversation.lastMessage?.id === messageId
        ? { ...conversation, lastMessage: conversation.otherUserId === state.activeConversation ? messages.at(-1) : undefined }
        : conversation,
    ),
  }
}

function reactionsAfter({ reactions }: DirectMessage, data: Data): DirectMessage['reactions'] {
  if (typeof data.reactions === 'object' && data.reactions !== null) return readReactions(data.reactions)
  const [emoji, userId] = [readText(data.emoji), readText(data.userId)]
  if (emoji === undefined || userId === undefined) return reactions
  const others = (reactions[emoji] ?? []).filter((id) => id !== userId)
  const users = data.removed === true ? others : (reactions[emoji] ?? []).includes(userId) ? reactions[emoji] : [...others, userId]
  return readReactions({ ...reactions, [emoji]: users })
}

const steps: Readonly<Record<string, Step>> = {
  new_chat_message: newMessage,
  chat_message_sent: ownMessage,
  typing_indicator: (state, { senderId, isTyping }) => ({
    ...state,
    typingUsers: withUser(state.typingUsers, readText(senderId), isTyping === true),
  }),
  chat_history: (state, { messages, append, limit }) =>
    takeHistory(state, readMessages(messages), {
      append: append === true,
      limit: readNumber(limit),
      count: Array.isArray(messages) ? messages.length : 0,
    }),
  message_read_receipt: (state, { messageId, readAt }) =>
    changeMessage(state, messageId, (message) => ({ ...message, isRead: true, readAt: readText(readAt) })),
  messages_marked_read: (state, { byUserId }, { now }) => {
    const reader = readText(byUserId)
    const readAt = new Date(now).toISOString()
    return {
      ...state,
      messages: state.messages.map((message) =>
        message.receiverId === reader && !message.isRead ? { ...message, isRead: true, readAt } : message,
      ),
    }
  },
  message_deleted: deletion,
  message_edited: (state, { messageId, newContent, editedAt }) =>
    changeMessage(state, messageId, (message) => ({
      ...message,
      content: textOf(newContent),
      isEdited: true,
      editedAt: readText(editedAt),
    })),
  message_reaction: (state, data) =>
    changeMessage(state, data.messageId, (message) => ({ ...message, reactions: reactionsAfter(message, data) })),
  user_online: (state, { userId }) => {
    const lastSeenMap = new Map(state.lastSeenMap)
    lastSeenMap.delete(textOf(userId))
    return { ...state, lastSeenMap, onlineUsers: withUser(state.onlineUsers, readText(userId), true) }
  },
  user_offline: (state, { userId, lastSeen }) => {
    const [user, time] = [readText(userId), readText(lastSeen)]
    const lastSeenMap =
      user === undefined || time === undefined ? state.lastSeenMap : new Map(state.lastSeenMap).set(user, time)
    return { ...state, lastSeenMap, onlineUsers: withUser(state.onlineUsers, user, false) }
  },
  online_users_list: (state, { userIds }) => ({ ...state, onlineUsers: new Set(readList(userIds, readText)) }),
  search_results: (state, { messages, results }) => ({ ...state, searchResults: readMessages(messages ?? results) }),
}

/** The chat after a frame of the platform; types that aren't the chat's change nothing. */
export function takeFrame(state: ChatState, frame: Data & { type: string }, moment: Moment): ChatState {
  const step = Object.hasOwn(steps, frame.type) ? steps[frame.type] : undefined
  return step !== undefined && isRecord(frame.data) ? step(state, frame.data, moment) : state
}

/** Somebody wrote into the thread that was already there; older pages and own messages are no news. */
export function hasNews(before: ChatState, after: ChatState, ownId: string): boolean {
  const last = after.messages.at(-1)
  return (
    before.messages.length > 0 &&
    after.messages.length > before.messages.length &&
    before.activeConversation === after.activeConversation &&
    last?.id !== before.messages.at(-1)?.id &&
    last?.senderId !== ownId
  )
}
