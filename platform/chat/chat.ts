/*
 * Keeps a world's direct messages in one in-memory list and carries out sending, reading, editing,
 * reacting, deleting and vanishing on it. Changes are made to the stored message in place, so a
 * timer that holds a message still points at the one in the list; where others should know, a
 * frame goes out through the hub. Reads filter the list for one user and hand out the stored
 * objects themselves, and sentMessage strips the private fields before they go to a client.
 * Whoever adds messages must keep the list oldest first, since paging and the conversation
 * summaries count on that order.
 */
import { randomUUID } from 'node:crypto'
import type { PlatformContext } from '../context'
import { refuse } from '../refusal'
import { uploadsOf } from '../uploads/uploads'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { masked, requireChatRules } from './chat-rules'
import { chatSeeds } from './seeds'

export interface ChatMessage {
  id: string
  /** The sender's own key: a message that arrives again is the same one. */
  clientMessageId?: string
  senderId: string
  receiverId: string
  content: string
  messageType: string
  attachmentUrl?: string
  mediaUrl?: string
  mediaMimeType?: string
  mediaOriginalName?: string
  replyToId: string | null
  /**
   * Makes the notification withhold the words. The timer that starts on reading depends on
   * disappearAfterRead alone.
   */
  isDisappearing: boolean
  disappearAfterRead: boolean
  autoDeleteAt?: string
  isEncrypted?: boolean
  isEdited: boolean
  editedAt?: string
  isRead: boolean
  readAt?: string
  deletedAt?: string
  reactions: Record<string, string[]>
  createdAt: string
  /** Those who deleted it for themselves. */
  hiddenFor: string[]
}

export type ChatDraft = Pick<ChatMessage, 'senderId' | 'receiverId' | 'content'> & Partial<ChatMessage>

interface ChatPin {
  pin: string
  /**
   * Wrong tries in a row; back to 0 on success and also when a lock begins.
   */
  failedAttempts: number
  /**
   * Clock time in milliseconds. A value in the past may stay here and simply no longer locks.
   */
  lockedUntil?: number
}

export const chatOf = worldPart((world) => ({
  isEnabled: true,
  /** The oldest first. */
  messages: chatSeeds(world).map(completeMessage),
  pins: new Map<string, ChatPin>(),
  /** Who bought which feature; auto-delete with its minutes. */
  mediaOwners: new Set(['u-102']),
  autoDelete: new Map([['u-102', 60]]),
  prices: { media: 100, 'auto-delete': 50 },
  /** Players who have looked at their chats: they hear who comes and goes. */
  audience: new Set<string>(),
  lastSeen: new Map<string, string>(),
}))

const VANISHES_AFTER = 8000

/**
 * Lays the draft over the defaults, so a draft may bring its own id, as some seeds do. A key that
 * is present but undefined still overrides its default, so callers should leave out what they
 * don't know.
 */
function completeMessage(draft: ChatDraft & { createdAt: string }): ChatMessage {
  return {
    id: randomUUID(),
    messageType: 'text',
    replyToId: null,
    isDisappearing: false,
    disappearAfterRead: false,
    isEdited: false,
    isRead: false,
    reactions: {},
    hiddenFor: [],
    ...draft,
  }
}

/**
 * Expects userId to be one of the two; for an outsider it would answer the sender. Callers test
 * involves first.
 */
const otherOf = ({ senderId, receiverId }: ChatMessage, userId: string) => (senderId === userId ? receiverId : senderId)
const involves = ({ senderId, receiverId, hiddenFor }: ChatMessage, userId: string) =>
  (senderId === userId || receiverId === userId) && !hiddenFor.includes(userId)

/** As the client may see it. */
export function sentMessage({ hiddenFor: _hiddenFor, clientMessageId: _key, ...message }: ChatMessage) {
  return message
}

function chatPerson({ id, username, nickname, firstName, lastName, profilePicture, accountId }: UserRecord) {
  return { id, username, nickname, firstName, lastName, avatarUrl: profilePicture, accountId }
}

/**
 * Leaves out what userId has hidden. The result holds the stored objects, not copies, which is how
 * markThreadRead can change them.
 */
export function threadOf(world: World, userId: string, otherId: string): ChatMessage[] {
  return chatOf(world).messages.filter((message) => involves(message, userId) && otherOf(message, userId) === otherId)
}

/** Up to `limit` messages before the `offset` newest ones, the oldest first. */
export function pageOf(thread: readonly ChatMessage[], limit: number, offset: number): ChatMessage[] {
  // With 114 messages, limit 50 and offset 50, end is 64 and the page holds indexes 14 to 63. An
  // offset beyond the oldest message gives end 0 and an empty page.
  const end = Math.max(thread.length - offset, 0)
  return thread.slice(Math.max(end - limit, 0), end)
}

export function conversationsOf(world: World, userId: string) {
  const threads = new Map<string, { last: ChatMessage; unreadCount: number }>()
  for (const message of chatOf(world).messages) {
    if (!involves(message, userId)) continue
    const other = otherOf(message, userId)
    const unread = message.receiverId === userId && !message.isRead ? 1 : 0
    // The list runs from old to new, so the last write leaves the newest message in `last`, while
    // the unread count adds up over the whole thread.
    threads.set(other, { last: message, unreadCount: (threads.get(other)?.unreadCount ?? 0) + unread })
  }
  return [...threads]
    .flatMap(([otherUserId, { last, unreadCount }]) => {
      const other = world.users.get(otherUserId)
      // A conversation with somebody the world doesn't know is left out, since there is no person
      // to show for it.
      return other === undefined
        ? []
        : [{ otherUserId, otherUser: chatPerson(other), lastMessage: sentMessage(last), unreadCount }]
    })
    .sort((one, next) => next.lastMessage.createdAt.localeCompare(one.lastMessage.createdAt))
}

function mediaFields(world: World, { messageType, attachmentUrl = '' }: ChatDraft): Partial<ChatMessage> {
  // The last part of the address is the upload's key: /uploads/chat-sunset looks up chat-sunset.
  // Only images and videos with a known file get these fields; a voice message keeps just its
  // attachmentUrl.
  const file = uploadsOf(world).get(attachmentUrl.split('/').at(-1) ?? '')
  if (file === undefined || (messageType !== 'image' && messageType !== 'video')) return {}
  return { mediaUrl: attachmentUrl, mediaMimeType: file.type, mediaOriginalName: file.name }
}

type Context = Pick<PlatformContext, 'world' | 'hub' | 'clock'>

function tellBoth({ hub }: Context, { senderId, receiverId }: ChatMessage, frame: object): void {
  hub.send(senderId, frame)
  hub.send(receiverId, frame)
}

/** Stores a message once for each key of its sender, and carries it to its receiver. */
export function sendChatMessage(context: Context, draft: ChatDraft): { message: ChatMessage; isNew: boolean } {
  const { world, hub, clock } = context
  const chat = chatOf(world)
  const { clientMessageId, senderId, receiverId } = draft
  // Looked up before the other checks, so a client that repeats a send gets the stored message
  // back, even if a block came in between. Without a key, a repeated send counts as a new message.
  const known =
    clientMessageId && chat.messages.find((each) => each.senderId === senderId && each.clientMessageId === clientMessageId)
  if (known) return { message: known, isNew: false }

  const [sender, receiver] = [world.users.get(senderId), world.users.get(receiverId)]
  if (sender === undefined || receiver === undefined || sender === receiver) return refuse(404, 'There is no such player.')
  // refuse leaves by throwing. The lines after these checks rely on that, as there is no return
  // here.
  if (receiver.blockedUsers.includes(senderId)) refuse(403, 'You cannot send messages to this user', 'blocked')
  if (sender.blockedUsers.includes(receiverId)) refuse(403, 'You have blocked this user', 'blocked')
  if (draft.content === '' && !draft.attachmentUrl) refuse(400, 'There is nothing to send.', 'empty')
  // The rules see the words as they were written; masking is applied only to the stored text.
  requireChatRules(world, senderId, draft.content)

  // Read once at sending, so a later change of the setting doesn't move the time of messages
  // already sent. 60 minutes become a timer of 3,600,000 ms.
  const minutes = chat.autoDelete.get(senderId)
  const createdAt = new Date(clock.now()).toISOString()
  const autoDeleteAt = minutes && new Date(clock.now() + minutes * 60_000).toISOString()
  // The order matters: the draft may override the derived fields, but the masked content has to
  // come after it, or the draft's raw words would be stored.
  const message = completeMessage({
    createdAt,
    ...(autoDeleteAt && { autoDeleteAt }),
    ...mediaFields(world, draft),
    ...draft,
    content: masked(world, draft.content),
  })
  chat.messages.push(message)
  if (minutes) clock.after(minutes * 60_000, () => vanish(context, message))
  hub.send(receiverId, { type: 'new_chat_message', data: { ...sentMessage(message), sender: chatPerson(sender) } })
  return { message, isNew: true }
}

/** Nobody sees it any more. */
function vanish(context: Context, message: ChatMessage): void {
  const { messages } = chatOf(context.world)
  // Looks for the object itself. The auto-delete timer and the one after reading may both fire for
  // one message; the second finds -1 and does nothing.
  const index = messages.indexOf(message)
  if (index === -1) return
  messages.splice(index, 1)
  tellBoth(context, message, { type: 'message_deleted', data: { messageId: message.id, forEveryone: false } })
}

function becomeRead(context: Context, message: ChatMessage, readAt: string): void {
  Object.assign(message, { isRead: true, readAt })
  // Callers pass only unread messages, so this timer starts once, and runs eight seconds from the
  // reading.
  if (message.disappearAfterRead) context.clock.after(VANISHES_AFTER, () => vanish(context, message))
}

export function markThreadRead(context: Context, readerId: string, otherId: string): void {
  const unread = threadOf(context.world, readerId, otherId).filter(({ receiverId, isRead }) => receiverId === readerId && !isRead)
  // With nothing new to read no frame goes out, so opening the same chat again stays quiet.
  if (unread.length === 0) return
  const readAt = new Date(context.clock.now()).toISOString()
  for (const message of unread) becomeRead(context, message, readAt)
  const frame = { type: 'messages_marked_read', data: { byUserId: readerId } }
  context.hub.send(readerId, frame)
  context.hub.send(otherId, frame)
}

function findMessage(world: World, userId: string, messageId: unknown): ChatMessage {
  // Somebody else's message, one this user has hidden and an unknown id all end in the same 404.
  const message = chatOf(world).messages.find((each) => each.id === messageId && involves(each, userId))
  return message ?? refuse(404, 'This message is gone.')
}

export function markRead(context: Context, readerId: string, messageId: unknown): void {
  const message = findMessage(context.world, readerId, messageId)
  if (message.receiverId !== readerId || message.isRead) return
  const readAt = new Date(context.clock.now()).toISOString()
  becomeRead(context, message, readAt)
  tellBoth(context, message, { type: 'message_read_receipt', data: { messageId, readAt } })
}

export function deleteChatMessage(context: Context, userId: string, messageId: unknown, forEveryone: boolean): void {
  const message = findMessage(context.world, userId, messageId)
  if (!forEveryone) {
    // The list gets no duplicates, because findMessage won't find the message for this user again.
    // The other side keeps it and gets no frame.
    message.hiddenFor.push(userId)
    return
  }
  if (message.senderId !== userId) refuse(403, 'This is not your message.')
  const deletedAt = new Date(context.clock.now()).toISOString()
  // The message stays in the list as an emptied entry with its id and place in the thread, unlike
  // in vanish, which removes it. Its type 'deleted' also makes editChatMessage refuse it.
  for (const field of ['attachmentUrl', 'mediaUrl'] as const) delete message[field]
  Object.assign(message, { content: '', messageType: 'deleted', deletedAt })
  tellBoth(context, message, { type: 'message_deleted', data: { messageId, forEveryone: true } })
}

export function editChatMessage(context: Context, userId: string, messageId: unknown, wish: string): void {
  const newContent = masked(context.world, wish)
  const message = findMessage(context.world, userId, messageId)
  // Tests the masked text, the one that would be stored. Only the sender may edit, and only
  // messages of type text.
  if (message.senderId !== userId || message.messageType !== 'text' || newContent === '')
    refuse(403, 'This message cannot be changed.')
  const editedAt = new Date(context.clock.now()).toISOString()
  Object.assign(message, { content: newContent, isEdited: true, editedAt })
  tellBoth(context, message, { type: 'message_edited', data: { messageId, newContent, editedAt } })
}

/** The same emoji again takes the reaction back. */
export function reactTo(context: Context, userId: string, messageId: unknown, emoji: string): void {
  const message = findMessage(context.world, userId, messageId)
  const users = message.reactions[emoji] ?? []
  const removed = users.includes(userId)
  message.reactions[emoji] = removed ? users.filter((id) => id !== userId) : [...users, userId]
  // If u-101 was alone under an emoji and takes it back, the list becomes [] and the key goes too,
  // so no emoji stays with nobody behind it.
  if (message.reactions[emoji].length === 0) delete message.reactions[emoji]
  tellBoth(context, message, { type: 'message_reaction', data: { messageId, emoji, userId, removed } })
}
