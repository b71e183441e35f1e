export type AttachmentKind = 'image' | 'video' | 'file'

/** The catalogue's word for each kind; it also names what came without a name. */
export const attachmentTexts = { image: 'support.image', video: 'support.videoMedia', file: 'support.file' } as const

export function attachmentKind(mediaType: string): AttachmentKind {
  if (mediaType.startsWith('image/')) return 'image'
  return mediaType.startsWith('video/') ? 'video' : 'file'
}
