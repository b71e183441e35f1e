import { apiPath } from '@/core/api/api-path'
import { askApi, sendApiRequest } from '@/core/api/send-api-request'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { isRecord, readText } from '@/core/records/read-values'
import { evidenceType } from '@/trading/disputes/evidence-files'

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

export async function fileDispute(claim: DisputeClaim, files: readonly File[]): Promise<FiledDispute> {
  const answer = await askApi('POST', '/api/p2p/disputes', claim)
  const id = isRecord(answer) ? readText(answer.id) : undefined
  if (!id) throw new Error('The answer names no dispute')
  return { id, unsent: await sendEvidence(id, files) }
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
