import type { TranslationKey } from '@/core/translation/english'
import type { DominoBoardState } from '@/games/domino/domino-board-state'

/** Counts from 1; somebody without a seat counts as the first. */
function seatNumber(playerId: string, playerOrder: readonly string[] = []): number {
  return Math.max(1, playerOrder.indexOf(playerId) + 1)
}

/** The player's name, or the seat when nobody told it. */
export function seatLabel(
  playerId: string,
  { playerOrder, playerNames = {} }: Pick<DominoBoardState, 'playerOrder' | 'playerNames'>,
  t: (key: TranslationKey) => string,
): string {
  const name = playerNames[playerId]
  if (name) return name
  return `${t(playerId.startsWith('bot-') ? 'domino.bot' : 'domino.player')} ${seatNumber(playerId, playerOrder)}`
}
