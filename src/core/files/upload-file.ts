import { adminHeaders } from '@/core/access/staff-token'
import { postJson } from '@/core/api/post-json'
import { readJsonRecord } from '@/core/api/read-json-record'
import { spokenRefusal } from '@/core/api/request-failure'
import { readNumber, readText } from '@/core/records/read-values'
import { authHeaders } from '@/core/access/stored-token'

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

/** Stores a file on the platform. Rejects with the platform's own words when it is refused. */
export async function uploadFile({ name, data, type }: FileToStore, sender: 'player' | 'staff' = 'player'): Promise<StoredFile> {
  const file = { fileName: name, fileData: data, fileType: type }
  const headers = sender === 'player' ? authHeaders() : adminHeaders()
  // The staff's token alone: with a player's beside it, the file would be the player's.
  const response = await postJson('/api/upload', file, { headers })
  if (!response.ok) throw await spokenRefusal(response, response.statusText || `Upload failed (${response.status})`)
  const { url, fileUrl, fileType, fileSize } = await readJsonRecord(response)
  const address = readText(url) || readText(fileUrl)
  if (!address) throw new Error('No URL returned from upload')
  return { url: address, type: readText(fileType), size: readNumber(fileSize) }
}
