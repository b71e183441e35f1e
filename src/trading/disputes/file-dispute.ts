import { apiPath } from '@/core/api/api-path'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { within } from '@/core/api/within'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { isRecord, readList, readText } from '@/core/records/read-values'
import { evidenceType } from '@/trading/disputes/evidence-files'
import { type P2PDispute, readDispute } from '@/trading/trading-records'

export interface DisputeClaim {
  tradeId: string
  reason: string
  description: string
}

/** A filed dispute, and what of its evidence didn't arrive. */
export interface FiledDispute {
  id: string
  unsent: File[]
}

const LONGEST_SILENCE = 20_000

const ask = (method: 'GET' | 'POST', claim?: DisputeClaim) =>
  within(LONGEST_SILENCE, (signal) => askApi(method, '/api/p2p/disputes', claim, { signal }))

/** After a lost answer the dispute may have been filed all the same: `isThis` finds it among the player's. */
export async function fileDispute(
  claim: DisputeClaim,
  files: readonly File[],
  isThis: (dispute: P2PDispute) => boolean,
): Promise<FiledDispute> {
  const id = await openDispute(claim).catch(async (error: unknown) => {
    const disputes = await ask('GET').catch(() => [])
    const arrived = readList(disputes, readDispute).find(isThis)
    if (arrived === undefined) throw error
    return arrived.id
  })
  return { id, unsent: await sendEvidence(id, files) }
}

async function openDispute(claim: DisputeClaim): Promise<string> {
  const answer = await ask('POST', claim)
  const id = isRecord(answer) ? readText(answer.id) : undefined
  if (!id) throw new Error('The answer names no dispute')
  return id
}

/** One file after the other; answers those that failed. */
export async function sendEvidence(disputeId: string, files: readonly File[]): Promise<File[]> {
  const unsent: File[] = []
  for (const file of files) {
    try {
      await attach(disputeId, file)
    } catch {
      unsent.push(file)
    }
  }
  return unsent
}

async function attach(disputeId: string, file: File): Promise<void> {
  const stored = await uploadFile({ name: file.name, data: await readFileAsDataUrl(file) })
  await sendApiRequest('POST', apiPath`/api/p2p/disputes/${disputeId}/evidence`, {
    fileName: file.name,
    fileUrl: stored.url,
    fileType: stored.type ?? file.type,
    fileSize: stored.size ?? file.size,
    description: '',
    evidenceType: evidenceType(file.type),
  })
}
