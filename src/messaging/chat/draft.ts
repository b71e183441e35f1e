import type { DirectMessage } from '@/messaging/chat/chat-records'

/** A recording that hasn't reached the platform yet. */
export interface VoiceNote {
  id: string
  file: File
  replyToId: string | null
  isSending: boolean
}

/** What one is writing to a player. An edit has a text of its own and leaves the other one alone. */
export interface Draft {
  text: string
  reply: DirectMessage | null
  edit: { message: DirectMessage; text: string } | null
  voices: readonly VoiceNote[]
  /** How much of a picture is on its way, in percent. */
  upload: number | null
}

export const emptyDraft: Draft = { text: '', reply: null, edit: null, voices: [], upload: null }
