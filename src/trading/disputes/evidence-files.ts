import { LARGEST_FILE } from '@/core/files/largest-file'

export const MOST_FILES = 5
const LONGEST_NAME = 180

type FileFacts = Pick<File, 'size' | 'type'>

export function isTaken({ size, type }: FileFacts): boolean {
  const kind = type.toLowerCase()
  return size <= LARGEST_FILE && (kind.startsWith('image/') || kind.startsWith('video/') || kind === 'application/pdf')
}

/** Images that browsers show; other files get an icon. */
export const previewImageTypes: ReadonlySet<string> = new Set(['image/png', 'image/jpeg', 'image/jpg', 'image/webp', 'image/gif'])

/** What doesn't fit is left out; the first five stay. */
export const withPicked = <Picked extends FileFacts>(chosen: readonly Picked[], picked: readonly Picked[]): Picked[] =>
  [...chosen, ...picked.filter(isTaken)].slice(0, MOST_FILES)

export function evidenceType(mediaType: string): 'screenshot' | 'video' | 'document' | 'other' {
  if (mediaType.startsWith('image/')) return 'screenshot'
  if (mediaType.startsWith('video/')) return 'video'
  return mediaType === 'application/pdf' ? 'document' : 'other'
}

/** A file's name as one short line. */
export function cleanFileName(name: string): string {
  // oxlint-disable-next-line no-control-regex
  return name.replace(/[\u0000-\u001f\u007f]/g, '').replace(/\s+/g, ' ').trim().slice(0, LONGEST_NAME)
}
