/*
 * Holds the rules of a match apart from screens and drawing: when a round and a match are over,
 * who ranks where and what is earned. A `Match` is created once and changed as rounds go by;
 * `checkRoundEnd` writes wins into it. The booking functions change only the save object in
 * memory, so the caller has to write it out afterwards.
 */
import { type Arena, ARENAS } from './data'
import type { Round } from './round'
import type { SnakeSave } from './save'
import type { Snake } from './snake'

export interface Match {
  playerCount: number
  totalRounds: number
  /** From 1 on. */
  currentRound: number
  /**
   * Indexed by the snake's `idx`.
   */
  roundWins: number[]
  soloMode: boolean
  arena: Arena
}

export interface Choices {
  playerCount: number
  /**
   * An index into `ARENAS`; one out of range gives the first arena.
   */
  arena: number
  totalRounds: number
}

export function createMatch(choices: Choices | 'solo'): Match {
  const soloMode = choices === 'solo'
  const { playerCount, totalRounds, arena } = soloMode ? { playerCount: 1, totalRounds: 1, arena: 0 } : choices
  return {
    playerCount,
    totalRounds,
    currentRound: 0,
    roundWins: Array.from({ length: playerCount }, () => 0),
    soloMode,
    arena: ARENAS[arena] ?? ARENAS[0],
  }
}

/** Whether the round has ended; a lone survivor gets his reward then. */
export function checkRoundEnd({ soloMode, roundWins }: Match, { snakes }: Round): boolean {
  const alive = snakes.filter((snake) => snake.alive)
  // Solo play goes on down to zero living snakes, a shared round only down to one.
  if (alive.length > (soloMode ? 0 : 1)) return false
  const [survivor] = alive
  if (survivor) {
    // Added on every call that finds a lone survivor, so no further call may follow once the round
    // has been reported over.
    survivor.score += 500
    roundWins[survivor.idx]! += 1
  }
  return true
}

export function isMatchOver({ soloMode, currentRound, totalRounds, roundWins }: Match): boolean {
  // With five rounds three wins are enough, since 3 > 2.5, while two are not.
  return soloMode || currentRound >= totalRounds || Math.max(...roundWins) > totalRounds / 2
}

// Sorting keeps the players' order where nothing else decides.
export const rankRound = (snakes: Snake[]) => snakes.toSorted((a, b) => b.score - a.score)

export function rankMatch({ roundWins }: Match, snakes: Snake[]): Snake[] {
  // `rankRound` returns a copy, so sorting in place leaves the caller's list alone. The sort is
  // stable, which keeps the order by score among equal wins.
  return rankRound(snakes).sort((a, b) => roundWins[b.idx]! - roundWins[a.idx]!)
}

export function coinsFor({ soloMode }: Match, winner: Snake): number {
  // Solo pays 10 coins per full hundred points: 999 points give 90.
  return soloMode ? Math.floor(winner.score / 100) * 10 : 200 + 50 * winner.kills
}

export function bookRound(save: SnakeSave, snakes: Snake[]) {
  save.tk += snakes.reduce((sum, { kills }) => sum + kills, 0)
  save.hs = Math.max(save.hs, ...snakes.map(({ score }) => score))
}

/** The coins go into the device's one purse, whichever player has won. */
export function bookMatch(save: SnakeSave, match: Match, winner: Snake): number {
  const coins = coinsFor(match, winner)
  save.coins += coins
  // Counts wins of the first player only, and a solo match is always one.
  if (winner.idx === 0) save.tw += 1
  return coins
}
