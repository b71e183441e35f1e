export type AttachmentKind = 'image' | 'video' | 'file'

/** The catalogue's word for each kind; it also names what came without a name. */
export const attachmentTexts = { image: 'support.image', video: 'support.videoMedia', file: 'support.file' } as const

/** Without the marks that turn a text around: with them "…exe" could be read as "….pdf". */
export const plainFileName = (name: string): string => name.replace(/[\u202A-\u202E\u2066-\u2069]/g, '')

export function attachmentKind(mediaType: string): AttachmentKind {
  if (mediaType.startsWith('image/')) return 'image'
  return mediaType.startsWith('video/') ? 'video' : 'file'
}
