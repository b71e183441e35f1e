import type { DirectMessage, MessageType } from '@/messaging/chat/chat-records'

const OLDEST = 300_000
const MOST_ATTEMPTS = 6
const PREVIEW_LENGTH = 120

export interface ChatMessageFrame {
  type: 'chat_message'
  /** The platform stores one message for each key, however often it arrives. */
  clientMessageId: string
  receiverId: string
  content: string
  messageType: Exclude<MessageType, 'deleted'>
  attachmentUrl?: string
  isDisappearing: boolean
  disappearAfterRead: boolean
  replyToId: string | null
}

interface OutboxEntry {
  payload: ChatMessageFrame
  preview: string
  status: 'pending' | 'failed'
  /** What the platform said when it refused the message; absent where it hasn't. */
  refusal?: string
  createdAt: number
  attempts: number
  lastAttemptAt: number
}

/** What the platform hasn't confirmed yet, in the order of writing. */
export type Outbox = readonly OutboxEntry[]

/** Answers whether the frame went out. */
type Send = (frame: ChatMessageFrame) => boolean

export function createClientMessageId(now: number): string {
  const { crypto } = globalThis
  return typeof crypto?.randomUUID === 'function' ? crypto.randomUUID() : `${now}-${Math.random().toString(36).slice(2, 12)}`
}

function attempt(entry: OutboxEntry, now: number, send: Send): OutboxEntry {
  return send(entry.payload) ? { ...entry, attempts: entry.attempts + 1, lastAttemptAt: now } : entry
}

const keyOf = ({ payload }: OutboxEntry) => payload.clientMessageId

export function enqueue(outbox: Outbox, payload: ChatMessageFrame, now: number, send: Send): Outbox {
  const preview = payload.content.trim().slice(0, PREVIEW_LENGTH)
  const entry: OutboxEntry = {
    payload,
    preview: preview || `[${payload.messageType === 'text' ? 'message' : payload.messageType}]`,
    status: 'pending',
    createdAt: now,
    attempts: 0,
    lastAttemptAt: 0,
  }
  return [...outbox, attempt(entry, now, send)]
}

/** Runs whenever a connection opens: what waits goes out, and what has waited for too long is given back to its writer. */
export function flush(outbox: Outbox, now: number, send: Send): Outbox {
  return outbox.map((entry) => {
    if (now - entry.createdAt > OLDEST || entry.attempts >= MOST_ATTEMPTS) return { ...entry, status: 'failed' }
    return entry.status === 'pending' ? attempt(entry, now, send) : entry
  })
}

/** Somebody wants it sent after all: its age and attempts start anew, its key stays, or it might arrive twice. */
export function retry(outbox: Outbox, clientMessageId: string, now: number, send: Send): Outbox {
  return outbox.map((entry) =>
    keyOf(entry) === clientMessageId
      ? attempt({ ...entry, status: 'pending', refusal: undefined, createdAt: now, attempts: 0 }, now, send)
      : entry,
  )
}

/** The platform has the message, or its writer gives it up. */
export function confirm(outbox: Outbox, clientMessageId: string): Outbox {
  return outbox.filter((entry) => keyOf(entry) !== clientMessageId)
}

/** "message_in_flight" refuses only the repetition: the message itself will be confirmed. */
export function refuse(outbox: Outbox, clientMessageId: string, code: unknown, refusal = ''): Outbox {
  if (code === 'message_in_flight') return outbox
  return outbox.map((entry) => (keyOf(entry) === clientMessageId ? { ...entry, status: 'failed', refusal } : entry))
}

export const hasPending = (outbox: Outbox) => outbox.some(({ status }) => status === 'pending')

/** Whether a message would be lost with the page that the platform hasn't even seen. */
export const hasUnsent = (outbox: Outbox) => outbox.some(({ refusal }) => refusal === undefined)

/** What waits, as its writer sees it at the end of the thread. */
export function waitingMessages(outbox: Outbox, senderId: string): DirectMessage[] {
  const waiting = outbox.filter(({ status }) => status === 'pending')
  return waiting.map(({ payload, createdAt }) => ({
    id: payload.clientMessageId,
    senderId,
    receiverId: payload.receiverId,
    createdAt: new Date(createdAt).toISOString(),
    content: payload.content,
    messageType: payload.messageType,
    attachmentUrl: payload.attachmentUrl,
    replyToId: payload.replyToId ?? undefined,
    isDisappearing: payload.isDisappearing,
    disappearAfterRead: payload.disappearAfterRead,
    isEncrypted: false,
    isEdited: false,
    isRead: false,
    reactions: {},
  }))
}
