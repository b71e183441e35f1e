import { getAdminToken } from '@/core/api/admin-fetch'
import { postJson } from '@/core/api/post-json'
import { readJsonRecord } from '@/core/api/read-json-record'
import { authHeaders } from '@/core/session/stored-token'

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

const textIn = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined)

/** Stores a file on the platform. Rejects with the platform's own words when it is refused. */
export async function uploadFile({ name, data, type }: FileToStore, sender: 'player' | 'staff' = 'player'): Promise<StoredFile> {
  const file = { fileName: name, fileData: data, fileType: type }
  const headers = sender === 'player' ? authHeaders() : { 'x-admin-token': getAdminToken() ?? '' }
  const response = await postJson('/api/upload', file, { headers })
  const { error, url, fileUrl, fileType, fileSize } = await readJsonRecord(response)
  if (!response.ok) throw new Error(textIn(error) ?? (response.statusText || `Upload failed (${response.status})`))
  const address = textIn(url) ?? textIn(fileUrl)
  if (address === undefined) throw new Error('No URL returned from upload')
  return { url: address, type: textIn(fileType), size: typeof fileSize === 'number' ? fileSize : undefined }
}
