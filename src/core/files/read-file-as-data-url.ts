import { NotSent } from '@/core/api/request-failure'

interface FileLimits {
  /** The beginning of the media type, such as "image/". */
  type?: string
  /** In bytes; a file of exactly that size is still taken. */
  largest?: number
  /** Hears which part of the file has been read, from 0 to 1. */
  onProgress?: (share: number) => void
}

/** Each page says in words of its own which files it takes. */
export class FileRefused extends NotSent {
  constructor(readonly reason: 'type' | 'size' | 'unreadable') {
    super('')
  }
}

/** The whole file as a data URL. Rejects with `FileRefused` when it breaks a limit or can't be read. */
export async function readFileAsDataUrl(file: File, { type = '', largest = Infinity, onProgress }: FileLimits = {}): Promise<string> {
  if (!file.type.startsWith(type)) throw new FileRefused('type')
  if (file.size > largest) throw new FileRefused('size')
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('progress', ({ lengthComputable, loaded, total }) => lengthComputable && onProgress?.(loaded / total))
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.addEventListener('error', () => reject(new FileRefused('unreadable')))
    reader.readAsDataURL(file)
  })
}
