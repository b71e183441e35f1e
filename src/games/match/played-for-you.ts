import type { I18n } from '@/core/translation/i18n-provider'

/** Tells a player what was played for them, in notation: while they were away, or because their time ran out. */
export function playedForYou(moves: readonly string[], wasAway: boolean, t: I18n['t']): string | null {
  if (moves.length === 0) return null
  const played = moves.join(', ')
  return wasAway ? t('game.playedMeanwhile', { moves: played }) : t('chess.boardMovedForYou', { move: played })
}
