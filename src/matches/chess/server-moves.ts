import { isRecord, readList } from '@/core/records/read-values'

export interface CandidateMove {
  from: string
  to: string
  promotion?: string
}

const isSquare = (text: string) => /^[a-h][1-8]$/.test(text)
const lowered = (value: unknown) => (typeof value === 'string' ? value.toLowerCase() : undefined)

function readMove(value: unknown): CandidateMove | null {
  if (typeof value === 'string') {
    const [, from, to, promotion] = /^([a-h][1-8])([a-h][1-8])([qrbn])?$/.exec(value.trim().toLowerCase()) ?? []
    return from && to ? { from, to, promotion } : null
  }
  if (!isRecord(value)) return null
  const [from = '', to = ''] = [lowered(value.from), lowered(value.to)]
  return isSquare(from) && isSquare(to) ? { from, to, promotion: lowered(value.promotion) } : null
}

/** The server's legal moves, as texts ("e7e8q") or records; what is neither is left out. */
export const readServerMoves = (value: unknown): CandidateMove[] => readList(value, readMove)
