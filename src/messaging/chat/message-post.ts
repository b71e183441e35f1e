import { extractError, isErrorFrame } from '@/core/realtime/error-frames'
import type { Frame, RealtimeSocket } from '@/core/realtime/create-realtime-socket'
import { textOf } from '@/core/records/read-values'
import {
  type ChatMessageFrame,
  confirm,
  createClientMessageId,
  enqueue,
  flush,
  type Outbox,
  refuse,
  retry,
} from '@/messaging/chat/outbox'

/** Without any frame for this long after a message the connection is dead, though the browser may still call it open. */
const ANSWERS_WITHIN = 15_000

export type MessageDraft = Pick<ChatMessageFrame, 'receiverId'> & Partial<Omit<ChatMessageFrame, 'type' | 'clientMessageId'>>

interface PostOptions {
  socket: Pick<RealtimeSocket, 'drop' | 'hurry'>
  send: (frame: object) => boolean
  onChange: (outbox: Outbox) => void
}

/** Carries messages to the platform, again and again until it has confirmed them. */
export class MessagePost {
  private outbox: Outbox = []
  private silence: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly options: PostOptions) {}

  add(draft: MessageDraft): void {
    const now = Date.now()
    const frame: ChatMessageFrame = {
      type: 'chat_message',
      clientMessageId: createClientMessageId(now),
      content: '',
      messageType: 'text',
      isDisappearing: false,
      disappearAfterRead: false,
      replyToId: null,
      ...draft,
    }
    this.set(enqueue(this.outbox, frame, now, this.post))
    this.options.socket.hurry()
  }

  retry(clientMessageId: string): void {
    this.set(retry(this.outbox, clientMessageId.trim(), Date.now(), this.post))
    this.options.socket.hurry()
  }

  /** Its writer doesn't want it sent any more. */
  drop(clientMessageId: string): void {
    this.set(confirm(this.outbox, clientMessageId))
  }

  /** A connection has opened. */
  sendWaiting(): void {
    this.set(flush(this.outbox, Date.now(), this.post))
  }

  /** What the platform says of a message that waits for its answer. */
  follow(frame: Frame): void {
    const key = textOf(frame.clientMessageId).trim()
    if (key === '') return
    if (isErrorFrame(frame.type)) this.set(refuse(this.outbox, key, frame.code, extractError(frame).message))
    else if (frame.type === 'chat_message_sent') this.set(confirm(this.outbox, key))
  }

  /** A frame has come, or the connection is over: nobody waits for a sign of life any more. */
  hear(): void {
    clearTimeout(this.silence)
    this.silence = undefined
  }

  private set(outbox: Outbox): void {
    this.outbox = outbox
    this.options.onChange(outbox)
  }

  private readonly post = (frame: ChatMessageFrame): boolean => {
    const isSent = this.options.send(frame)
    if (isSent) this.silence ??= setTimeout(this.options.socket.drop, ANSWERS_WITHIN)
    return isSent
  }
}
