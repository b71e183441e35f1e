import { worldPart } from '../world-part'

export interface StoredFile {
  name: string
  type: string
  content: Buffer
}

/** By the last segment of their address. */
export const uploadsOf = worldPart(() => new Map<string, StoredFile>())
