export const CHAT_MEDIA_TYPES = ['image/jpeg', 'image/png', 'image/gif', 'image/webp', 'video/mp4', 'video/webm']
const LARGEST_FILE = 26_214_400

/** Why a file can't be sent, or null. */
export function refusalOf({ type, size }: Pick<File, 'type' | 'size'>): 'type' | 'size' | null {
  if (!CHAT_MEDIA_TYPES.includes(type)) return 'type'
  return size > LARGEST_FILE ? 'size' : null
}
