import { type ChessCells, pieceOn } from '@/matches/chess/chess-position'
import type { CandidateMove } from '@/matches/chess/server-moves'

const VALUES: Readonly<Record<string, number>> = { p: 100, n: 320, b: 330, r: 500, q: 900, k: 0 }
const CAPTURE = 120
const CENTRE = ['c4', 'd4', 'e4', 'f4', 'c5', 'd5', 'e5', 'f5']

function scoreOf(board: ChessCells, { from, to, promotion }: CandidateMove): number {
  const kind = pieceOn(board, from).toLowerCase()
  const taken = pieceOn(board, to).toLowerCase()
  let score = 0
  if (taken !== '') score += (VALUES[taken] ?? 0) + CAPTURE
  if (promotion) score += promotion === 'q' ? 320 : 220
  if (CENTRE.includes(to)) score += 24
  if (kind === 'n' || kind === 'b') score += 12
  if (kind === 'p' && /[45]$/.test(to)) score += 8
  return score
}

/** The move for a player whose time has run out: the one with the best score, of equals the first. */
export function pickAutoMove(board: ChessCells, candidates: readonly CandidateMove[]): CandidateMove | null {
  const scored = candidates.map((move) => ({ move, score: scoreOf(board, move) }))
  const best = scored.reduce<(typeof scored)[number] | null>((top, next) => (top === null || next.score > top.score ? next : top), null)
  return best !== null && pieceOn(board, best.move.from) !== '' ? best.move : null
}
