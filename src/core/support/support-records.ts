/*
 * Types for a support ticket and its messages, shared by the hook that reads them and the one that
 * sends.
 */
import type { AttachmentKind } from '@/core/files/attachment'

/** The player's conversation with the support staff. */
export interface SupportTicket {
  id: string
  status: 'waiting' | 'open' | 'active' | 'closed'
}

export interface SupportMessage {
  id: string | number
  senderType: 'user' | 'admin' | 'system'
  content: string
  mediaUrl?: string | null
  mediaType?: AttachmentKind | null
  mediaName?: string | null
  isAutoReply?: boolean
  createdAt: string
}
