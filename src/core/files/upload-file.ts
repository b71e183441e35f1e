import { getAdminToken } from '@/core/api/admin-fetch'
import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { authHeaders } from '@/core/session/stored-token'
import { isRecord } from '@/core/storage/is-record'

interface FileToStore {
  name: string
  /** The whole file as a data URL. */
  data: string
  type?: string
}

interface StoredFile {
  url: string
  type?: string
  size?: number
}

function accessHeaders(sender: 'player' | 'staff'): Record<string, string> {
  if (sender === 'player') return authHeaders()
  return { 'Content-Type': 'application/json', 'x-admin-token': getAdminToken() ?? '' }
}

const textIn = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined)

async function readAnswer(response: Response): Promise<Record<string, unknown>> {
  const body: unknown = await response.json().catch(() => null)
  return isRecord(body) ? body : {}
}

/** Stores a file on the platform. Rejects with the platform's own words when it is refused. */
export async function uploadFile({ name, data, type }: FileToStore, sender: 'player' | 'staff' = 'player'): Promise<StoredFile> {
  const response = await nativeAwareFetch('/api/upload', {
    method: 'POST',
    headers: accessHeaders(sender),
    body: JSON.stringify({ fileName: name, fileData: data, fileType: type }),
  })
  const { error, url, fileUrl, fileType, fileSize } = await readAnswer(response)
  if (!response.ok) throw new Error(textIn(error) ?? (response.statusText || `Upload failed (${response.status})`))
  const address = textIn(url) ?? textIn(fileUrl)
  if (address === undefined) throw new Error('No URL returned from upload')
  return { url: address, type: textIn(fileType), size: typeof fileSize === 'number' ? fileSize : undefined }
}
