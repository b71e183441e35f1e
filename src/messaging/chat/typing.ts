import type { Frame } from '@/core/realtime/create-realtime-socket'
import { recordOf, textOf } from '@/core/records/read-values'

const SHOWN_FOR = 3000
const ENDS_AFTER = 2000

interface TypingOptions {
  send: (frame: object) => void
  /** The sign of somebody who has stopped without saying so. */
  onEnd: (frame: Frame) => void
}

/** Who is writing to whom: says it of the player, and sees to it that others' signs end. */
export class Typing {
  private receiver: string | null = null
  private ownEnd: ReturnType<typeof setTimeout> | undefined
  /** One for each sender, begun anew by every further sign. */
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
