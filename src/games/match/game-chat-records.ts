export interface GameChatMessage {
  /** Unique within the list. */
  id: string
  senderId: string
  senderName: string
  senderAvatar?: string
  message: string
  isQuickMessage: boolean
  /** A date-time text; a challenge's room may send milliseconds. */
  createdAt: string
}

export interface QuickMessage {
  key: string
  en: string
  ar: string
}

export interface ChatDraft {
  text: string
  onTextChange: (text: string) => void
}

/** False: the text hasn't gone out and stays in the input. */
export type SendGameChat = (message: string, isQuickMessage?: true, quickMessageKey?: string) => boolean | void
