import { queryOptions } from '@tanstack/react-query'
import { readTextsById } from '@/admin/shared/read-texts'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { plainName } from '@/core/records/person-name'
import { isRecord, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'
import { type P2PDispute, readDispute } from '@/trading/trading-records'

const DISPUTES = '/api/admin/p2p/disputes'

/** Lists, details and logs alike. */
export const disputeKeys = [[DISPUTES]]

export interface AdminDispute extends P2PDispute {
  /** The record as it came. */
  sent: unknown
}

function readListed(value: unknown): AdminDispute | undefined {
  const dispute = readDispute(value)
  return dispute && { ...dispute, sent: value }
}

export const disputesQuery = (filters?: { status: string; sortBy: string }) =>
  queryOptions({
    queryKey: filters ? [DISPUTES, filters] : [DISPUTES],
    select: (answer: unknown) => readList(answer, readListed),
  })

function readEvidence(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    fileName: plainName(textOf(value.fileName)),
    fileUrl: textOf(value.fileUrl),
    evidenceType: textOf(value.evidenceType),
    /** Which side sent it; empty where the server doesn't say. */
    uploaderName: textOf(value.uploaderName),
    createdAt: textOf(value.createdAt),
    isVerified: value.isVerified === true,
    verifiedAt: textOf(value.verifiedAt),
    verifiedBy: textOf(value.verifiedByName) || textOf(value.verifiedBy) || 'admin',
  }
}

export type AdminEvidence = Read<typeof readEvidence>

export const disputeDetailsQuery = (id: string) =>
  queryOptions({
    queryKey: [DISPUTES, id, 'details'],
    // A side may send evidence while staff write their ruling.
    refetchInterval: 15_000,
    select: (answer: unknown) => {
      const { dispute, evidence } = recordOf(answer)
      return { dispute: readListed(dispute), evidence: readList(evidence, readEvidence) }
    },
  })

const readLog = readTextsById('action', 'description', 'username', 'createdAt')

export const disputeLogsQuery = (id: string) =>
  queryOptions({ queryKey: [DISPUTES, id, 'logs'], select: (answer: unknown) => readList(answer, readLog) })

/** What staff can decide, with the text that goes with it. */
export type Ruling = { kind: 'resolve'; winnerId: string; text: string } | { kind: 'escalate' | 'close'; text: string }

export const sendRuling = (id: string, ruling: Ruling): Promise<unknown> =>
  ruling.kind === 'resolve'
    ? askApi('POST', apiPath`/api/admin/p2p/disputes/${id}/resolve`, { resolution: ruling.text, winnerId: ruling.winnerId })
    : askApi('POST', apiPath`/api/admin/p2p/disputes/${id}/${ruling.kind}`, { reason: ruling.text })

export const isSettled = (status: string): boolean => status === 'resolved' || status === 'closed'
