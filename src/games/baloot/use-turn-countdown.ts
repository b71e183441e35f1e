import type { BalootTable } from '@/games/baloot/baloot-table'
import { tricksPlayed } from '@/games/cards/trick-table'
import { cardGameSounds } from '@/games/match/game-sounds'
import { useSecondsLeft } from '@/games/match/use-seconds-left'

export const LAST_SECONDS = 10

/** The seconds left to whoever is to act; null while nobody's time runs. */
export function useTurnCountdown(table: BalootTable, limit: number, startedAt: number | undefined): number | null {
  const { phase, chooser, timedPlayer, isMyTurn, playerId } = table
  const onTime = phase === 'choosing' ? chooser : phase === 'playing' ? timedPlayer : undefined
  // Whoever takes a trick leads the next one: only the number of tricks tells the two turns apart.
  const turn = onTime === undefined ? null : [phase, chooser, timedPlayer, isMyTurn, tricksPlayed(table)].join()
  const warn = (left: number) => {
    if (left > 0 && (isMyTurn || playerId === chooser)) cardGameSounds.yourTurn()
  }
  const secondsLeft = useSecondsLeft({ turn, limit, startedAt, onAlarm: warn, alarmAt: LAST_SECONDS })
  return turn === null ? null : secondsLeft
}
