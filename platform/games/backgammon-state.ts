import type { Position, Side } from '../../src/games/backgammon/sides'
import { type CheckerMove, legalMoves } from './backgammon-moves'
import type { Outcome } from './rules'

export interface BackgammonState extends Position {
  /** White, then black. */
  players: readonly string[]
  random: () => number
  /** Whoever is to act: after an offered double the side that answers it. */
  side: Side
  /** Empty before the roll; a double counts four times. */
  dice: readonly number[]
  diceUsed: readonly boolean[]
  cube: number
  /** Null while the cube lies in the centre. */
  cubeOwner: Side | null
  offeredBy: Side | null
  /** When a turn that has no move left passes. */
  passesAt: number | null
  outcome: Outcome | null
}

const HIGHEST_CUBE = 64

export const mustRoll = ({ dice, offeredBy }: BackgammonState): boolean => dice.length === 0 && offeredBy === null

export function mayDouble(state: BackgammonState): boolean {
  const isAtHand = state.cubeOwner === null || state.cubeOwner === state.side
  return mustRoll(state) && isAtHand && state.cube < HIGHEST_CUBE
}

export const diceLeft = ({ dice, diceUsed }: BackgammonState): number[] => dice.filter((_, index) => !diceUsed[index])

export const movesOf = (state: BackgammonState): CheckerMove[] =>
  state.outcome === null ? legalMoves(state, state.side, diceLeft(state)) : []
