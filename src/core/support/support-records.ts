/** The player's conversation with the support staff. */
export interface SupportTicket {
  id: string
  status: 'waiting' | 'open' | 'active' | 'closed'
}

export type AttachmentKind = 'image' | 'video' | 'file'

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

export function attachmentKind(mediaType: string): AttachmentKind {
  if (mediaType.startsWith('image/')) return 'image'
  return mediaType.startsWith('video/') ? 'video' : 'file'
}
