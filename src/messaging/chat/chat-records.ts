/*
 * Turns the platform's untyped answers into messages, conversations and users that the chat can
 * rely on. `readConversation` builds on `readMessage`, and both on `readChatUser`. A record
 * without its ids is refused as a whole, whereas other missing fields get a harmless default or
 * stay undefined. The small helpers at the end answer questions about records already read.
 */
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'
import { readId } from '@/messaging/chat/id-forms'

export interface ChatUser {
  id: string
  username: string
  firstName: string | null
  lastName: string | null
  avatarUrl: string | null
  accountId: string | null
}

export type MessageType = 'text' | 'image' | 'video' | 'voice' | 'deleted'

/** One message between two players, as the platform stores it. */
export interface DirectMessage {
  id: string
  senderId: string
  receiverId: string
  createdAt: string
  content: string
  /**
   * A plain string rather than `MessageType`: a type that this code doesn't know is kept as it
   * came.
   */
  messageType: string
  /** The attachment as it was sent; the fields below are what the platform stored. */
  attachmentUrl?: string
  mediaUrl?: string
  mediaMimeType?: string
  mediaOriginalName?: string
  mediaThumbnailUrl?: string
  replyToId?: string
  isDisappearing: boolean
  disappearAfterRead: boolean
  autoDeleteAt?: string
  isEncrypted: boolean
  isEdited: boolean
  editedAt?: string
  isRead: boolean
  readAt?: string
  deletedAt?: string
  /** The ids of those who reacted, by emoji. */
  reactions: Readonly<Record<string, readonly string[]>>
  sender?: ChatUser
}

/** The exchange with one other player. */
export interface Conversation {
  otherUserId: string
  otherUser: ChatUser
  lastMessage?: DirectMessage
  unreadCount: number
}

const textOrNull = (value: unknown) => readText(value) ?? null

/**
 * Undefined without a readable id; the callers decide what stands in.
 */
function readChatUser(value: unknown): ChatUser | undefined {
  if (!isRecord(value)) return undefined
  const id = readId('user', value.id)
  if (id === undefined) return undefined
  // `||` also turns an empty nickname into null, so that the first name gets its turn.
  const nickname = readText(value.nickname) || null
  // A nickname replaces the whole name. The last name is dropped along with the first, or the two
  // would be shown mixed.
  return {
    id,
    username: textOf(value.username),
    firstName: nickname ?? textOrNull(value.firstName),
    lastName: nickname === null ? textOrNull(value.lastName) : null,
    avatarUrl: textOrNull(value.avatarUrl),
    accountId: textOrNull(value.accountId),
  }
}

const PICTOGRAM = String.raw`\p{Extended_Pictographic}\uFE0F?\p{Emoji_Modifier}?`
/**
 * Allows a flag of two regional letters, a keycap such as 1 or #, or a pictogram. A pictogram may
 * carry up to seven tag characters (England's flag has six) or be joined with up to three more, as
 * in a family of four. The anchors refuse text around the emoji, and without the g flag `test`
 * keeps no position between calls.
 */
const EMOJI = new RegExp(
  String.raw`^(?:\p{Regional_Indicator}{2}|[\d#*]\uFE0F?\u20E3|${PICTOGRAM}(?:[\u{E0020}-\u{E007F}]{1,7}|(?:\u200D${PICTOGRAM}){0,3}))$`,
  'u',
)

/** Single emoji only: a whole sentence as a "reaction" would stand under somebody else's message. */
export function readReactions(value: unknown): DirectMessage['reactions'] {
  if (!isRecord(value)) return {}
  const lists = Object.entries(value).map(([emoji, users]) => [emoji, readList(users, readText)] as const)
  // Emoji that nobody holds are dropped as well: a thumbs-up by one user stays, a heart with an
  // empty list goes.
  return Object.fromEntries(lists.filter(([emoji, users]) => users.length > 0 && EMOJI.test(emoji)))
}

export function readMessage(value: unknown): DirectMessage | undefined {
  if (!isRecord(value)) return undefined
  const id = readId('message', value.id)
  const [senderId, receiverId] = [value.senderId, value.receiverId].map((user) => readId('user', user))
  // Without both players a message can't be placed in a conversation, so it is refused.
  if (id === undefined || senderId === undefined || receiverId === undefined) return undefined
  return {
    id,
    senderId,
    receiverId,
    createdAt: textOf(value.createdAt),
    content: textOf(value.content),
    messageType: readText(value.messageType) ?? 'text',
    attachmentUrl: readText(value.attachmentUrl),
    mediaUrl: readText(value.mediaUrl),
    mediaMimeType: readText(value.mediaMimeType),
    mediaOriginalName: readText(value.mediaOriginalName),
    mediaThumbnailUrl: readText(value.mediaThumbnailUrl),
    replyToId: readText(value.replyToId),
    isDisappearing: value.isDisappearing === true,
    disappearAfterRead: value.disappearAfterRead === true,
    autoDeleteAt: readText(value.autoDeleteAt),
    isEncrypted: value.isEncrypted === true,
    isEdited: value.isEdited === true,
    editedAt: readText(value.editedAt),
    isRead: value.isRead === true,
    readAt: readText(value.readAt),
    deletedAt: readText(value.deletedAt),
    reactions: readReactions(value.reactions),
    sender: readChatUser(value.sender),
  }
}

export const readMessages = (value: unknown) => readList(value, readMessage)

/**
 * Only `otherUserId` is required. An unreadable last message is left undefined, and a negative
 * unread count becomes 0.
 */
export function readConversation(value: unknown): Conversation | undefined {
  if (!isRecord(value)) return undefined
  const otherUserId = readText(value.otherUserId)
  if (otherUserId === undefined) return undefined
  return {
    otherUserId,
    otherUser: readChatUser(value.otherUser) ?? unknownUser(otherUserId),
    lastMessage: readMessage(value.lastMessage),
    unreadCount: Math.max(numberOf(value.unreadCount), 0),
  }
}

/**
 * Its blank names make `shownName` fall back on the id with an @ before it.
 */
function unknownUser(id: string): ChatUser {
  return { id, username: '', firstName: null, lastName: null, avatarUrl: null, accountId: null }
}

/**
 * Either sign is enough: the type or a deletion time.
 */
export const isDeleted = ({ messageType, deletedAt }: DirectMessage) => messageType === 'deleted' || deletedAt !== undefined

/** An edited text needs a translation of its own. */
export const translationKey = ({ id, isEdited, editedAt }: DirectMessage) => (isEdited ? `${id} ${editedAt}` : id)

/**
 * Compares the other player only, so it tells conversations apart just among messages that the
 * signed-in player sent or received.
 */
export const isBetween = ({ senderId, receiverId }: DirectMessage, other: string) => senderId === other || receiverId === other

/** The newest exchange first; those without a message sink to the end. */
export function sortConversations(conversations: readonly Conversation[]): Conversation[] {
  // Date.parse gives NaN for a missing or unreadable date, which would upset the sorting; 0 puts
  // it last.
  const time = ({ lastMessage }: Conversation) => Date.parse(lastMessage?.createdAt ?? '') || 0
  // `toSorted` returns a copy and leaves the given list as it was. Conversations with equal times
  // keep their order.
  return conversations.toSorted((one, other) => time(other) - time(one))
}
