import { isRecord } from '@/core/records/read-values'
import type { GameView } from '@/games/match/match-records'

const LONGEST_TEXT = 256_000
const MOST_MEMBERS = 400

function parsed(text: string): unknown {
  if (text.length > LONGEST_TEXT) return null
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** The view, given as an object or as JSON text; null when it can't be one. */
export function validateGameView(candidate: unknown): GameView | null {
  const view = typeof candidate === 'string' ? parsed(candidate) : candidate
  return isRecord(view) && Object.keys(view).length <= MOST_MEMBERS ? view : null
}
