import type { TranslationKey } from '@/core/translation/english'

/** Counts from 1; somebody without a seat counts as the first. */
function seatNumber(playerId: string, playerOrder: readonly string[] = []): number {
  return Math.max(1, playerOrder.indexOf(playerId) + 1)
}

/** Names a player by the seat. */
export function seatLabel(
  playerId: string,
  playerOrder: readonly string[] | undefined,
  t: (key: TranslationKey) => string,
): string {
  return `${t(playerId.startsWith('bot-') ? 'domino.bot' : 'domino.player')} ${seatNumber(playerId, playerOrder)}`
}
