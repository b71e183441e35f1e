/*
 * Chooses the next action for the side to act: answer a double, roll or double, or move a checker.
 * Doubling rests on the race alone. For a move it plays the remaining dice out in every legal
 * order, values the final positions, and returns the first step of the best line; the opponent's
 * reply is not considered.
 */
import {
  checkersAt,
  ENTRY,
  otherSide,
  pipCount,
  pipsLeft,
  type Position,
  type Side,
} from '../../src/games/backgammon/sides'
import { type CheckerMove, legalMoves, moved, without } from './backgammon-moves'
import { type BackgammonState, diceLeft, mayDouble, mustRoll } from './backgammon-state'

/** Leads in the race, as shares of the own way: from the first on it doubles, behind the second it gives up. */
const DOUBLES_FROM = 0.15
const GIVES_UP_FROM = 0.3

/**
 * With 100 pips to go against 115 the lead is 0.15, just enough to double; with 100 against 70 it
 * is -0.3, and an offer is declined. The floor of 1 avoids dividing by zero.
 */
function lead(position: Position, side: Side): number {
  const own = pipCount(position, side)
  return (pipCount(position, otherSide(side)) - own) / Math.max(1, own)
}

/** Opposing checkers that have yet to pass the point. */
function threats(position: Position, side: Side, point: number): number {
  const opponent = otherSide(side)
  // The entry stands for checkers on the bar, which can hit as well.
  const sources = [ENTRY[opponent], ...position.board.keys()]
  const ahead = sources.filter((source) => pipsLeft(opponent, source) > pipsLeft(opponent, point))
  return ahead.reduce((sum, source) => sum + checkersAt(position, opponent, source), 0)
}

function pointValue(position: Position, side: Side, point: number): number {
  const count = checkersAt(position, side, point)
  const way = pipsLeft(side, point)
  // A lone checker costs more the further it has come: -4 with 24 pips to go, -9 with 4. Out of
  // reach it costs nothing.
  if (count === 1) return threats(position, side, point) > 0 ? -4 - (24 - way) / 4 : 0
  // Each checker beyond the third takes one off: five on a point near home are worth 5 - 2 = 3.
  return count > 1 ? (way <= 8 ? 5 : 2) - Math.max(0, count - 3) : 0
}

function value(position: Position, side: Side): number {
  const points = [...position.board.keys()].map((point) => pointValue(position, side, point))
  const race = pipCount(position, otherSide(side)) - pipCount(position, side)
  return points.reduce((sum, each) => sum + each, race + 6 * position.borneOff[side])
}

type Known = Map<string, number>

/** The value of the best position that the dice lead to. */
function bestValue(position: Position, side: Side, dice: readonly number[], known: Known): number {
  // The side is not part of the key, so a map may serve one search only.
  const key = [...position.board, position.bar[side], dice.length].join()
  const before = known.get(key)
  if (before !== undefined) return before
  const ends = legalMoves(position, side, dice).map((move) => valueAfter(position, side, dice, move, known))
  const best = ends.length > 0 ? Math.max(...ends) : value(position, side)
  known.set(key, best)
  return best
}

function valueAfter(position: Position, side: Side, dice: readonly number[], move: CheckerMove, known: Known) {
  return bestValue(moved(position, side, move), side, without(dice, move.die), known)
}

function bestMove(state: BackgammonState): CheckerMove | undefined {
  const { side } = state
  const dice = diceLeft(state)
  const known: Known = new Map()
  // The shared map lets lines that reach one position by different orders be valued once.
  const worth = (move: CheckerMove) => valueAfter(state, side, dice, move, known)
  const rated = legalMoves(state, side, dice).map((move) => ({ move, value: worth(move) }))
  return rated.sort((one, other) => other.value - one.value)[0]?.move
}

export function suggestBackgammonMove(state: BackgammonState): object {
  const ahead = lead(state, state.side)
  if (state.offeredBy !== null) return { type: -ahead < GIVES_UP_FROM ? 'accept_double' : 'decline_double' }
  if (mustRoll(state)) return { type: mayDouble(state) && ahead >= DOUBLES_FROM ? 'double' : 'roll' }
  const move = bestMove(state)
  return { type: 'move', from: String(move?.from), to: String(move?.to) }
}
