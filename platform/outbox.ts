import type { Clock } from './clock'

export type Channel = 'email' | 'phone'

export interface OutboxMessage {
  channel: Channel
  to: string
  subject: string
  text: string
  code?: string
  link?: string
  at: number
}

/** What a real platform would send by mail or text message, newest first. */
export class Outbox {
  readonly messages: OutboxMessage[] = []

  constructor(private readonly clock: Clock) {}

  send(message: Omit<OutboxMessage, 'at'>): void {
    this.messages.unshift({ ...message, at: this.clock.now() })
  }

  /** The newest message to that address. */
  last(to: string): OutboxMessage | undefined {
    return this.messages.find((message) => message.to === to)
  }
}
