import { isRecord, readNumber, recordOf } from '@/core/records/read-values'
import type { GameView } from '@/games/match/match-records'

const MOST_ENTRIES = 12

/** Something that a player did at the domino table. */
export interface DominoActivityEntry {
  id: string
  type: string
  playerId: string
  tile?: { left: number; right: number }
  moveNumber?: number
}

export interface DominoActivity {
  /** Newest first. */
  entries: readonly DominoActivityEntry[]
  /** The newest action: the same view may come twice. */
  lastMark: string | null
}

export const noActivity: DominoActivity = { entries: [], lastMark: null }

export function followActivity(activity: DominoActivity, view: GameView, moveNumber: number | undefined, now: number): DominoActivity {
  const { lastAction } = view
  if (!isRecord(lastAction) || typeof lastAction.type !== 'string' || typeof lastAction.playerId !== 'string') return activity
  const { type, playerId } = lastAction
  const { left, right } = recordOf(lastAction.tile)
  const mark = [type, playerId, readNumber(left), readNumber(right), moveNumber].join(':')
  if (mark === activity.lastMark) return activity
  const tile = typeof left === 'number' && typeof right === 'number' ? { left, right } : undefined
  const entry = { id: `${mark}-${now}`, type, playerId, tile, moveNumber }
  return { entries: [entry, ...activity.entries].slice(0, MOST_ENTRIES), lastMark: mark }
}
