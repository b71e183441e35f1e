import type { Frame } from '@/core/realtime/create-realtime-socket'
import { recordOf, textOf } from '@/core/records/read-values'

const SHOWN_FOR = 3000
const ENDS_AFTER = 2000

interface TypingOptions {
  send: (frame: object) => void
  /** Ends the sign of somebody who has stopped typing without saying so. */
  onEnd: (frame: Frame) => void
}

/** Tells others that the player is typing, and ends their own signs after a while. */
export class Typing {
  private receiver: string | null = null
  private ownEnd: ReturnType<typeof setTimeout> | undefined
  /** A timer for each sender, which every further sign starts anew. */
  private readonly ends = new Map<string, ReturnType<typeof setTimeout>>()

  constructor(private readonly options: TypingOptions) {}

  /** Every change of a text that is being written says so; two seconds of silence end it. */
  note(receiverId: string): void {
    if (this.receiver !== receiverId) this.stop()
    this.receiver = receiverId
    this.options.send({ type: 'typing', receiverId, isTyping: true })
    clearTimeout(this.ownEnd)
    this.ownEnd = setTimeout(() => this.stop(), ENDS_AFTER)
  }

  stop(): void {
    clearTimeout(this.ownEnd)
    if (this.receiver !== null) this.options.send({ type: 'typing', receiverId: this.receiver, isTyping: false })
    this.receiver = null
  }

  follow({ type, data }: Frame): void {
    const sign = recordOf(data)
    const sender = textOf(sign.senderId)
    clearTimeout(this.ends.get(sender))
    if (sign.isTyping !== true) return
    this.ends.set(
      sender,
      setTimeout(() => this.options.onEnd({ type, data: { ...sign, isTyping: false } }), SHOWN_FOR),
    )
  }
}
