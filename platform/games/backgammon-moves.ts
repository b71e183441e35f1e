/*
 * Works out which checker moves the dice allow and what the board looks like after one. Single
 * moves are found die by die, then each is tried and the rest of the dice played out recursively
 * to see how many it leaves playable. Positions are never changed in place, so the search can
 * branch freely from any of them.
 */
import {
  checkersAt,
  CHECKERS,
  DIRECTION,
  ENTRY,
  EXIT,
  otherSide,
  pipsLeft,
  POINTS,
  type Position,
  type Side,
} from '../../src/games/backgammon/sides'

/**
 * The die is kept apart from the distance, since a checker may leave with a higher one: from 20 to
 * 24 is 4 pips, yet it can use up a 6.
 */
export interface CheckerMove {
  from: number
  to: number
  die: number
}

const POINT_NUMBERS = Array.from({ length: POINTS }, (_, point) => point)
const HOME = 6

/** How far the rearmost checker still has to go. */
function longestWay(position: Position, side: Side): number {
  // Counting the bar as a source means that nobody bears off while a checker waits there.
  const ways = [ENTRY[side], ...POINT_NUMBERS].filter((point) => checkersAt(position, side, point) > 0)
  return Math.max(0, ...ways.map((point) => pipsLeft(side, point)))
}

export const canBearOff = (position: Position, side: Side): boolean => longestWay(position, side) <= HOME

export const isBlocked = (position: Position, side: Side, point: number): boolean =>
  checkersAt(position, otherSide(side), point) > 1 && point !== EXIT[side]

function checkerMove(position: Position, side: Side, from: number, die: number): CheckerMove | null {
  const way = pipsLeft(side, from)
  if (die < way) {
    const to = from + die * DIRECTION[side]
    return isBlocked(position, side, to) ? null : { from, to, die }
  }
  const longest = longestWay(position, side)
  // With white checkers on 20 and 22, a 6 takes off the one on 20, the rearmost with 4 pips to go,
  // but not the one on 22.
  const mayLeave = longest <= HOME && (die === way || way === longest)
  return mayLeave ? { from, to: EXIT[side], die } : null
}

/** What each die allows by itself, the lowest die first. */
export function singleMoves(position: Position, side: Side, dice: readonly number[]): CheckerMove[] {
  const sources = position.bar[side] > 0 ? [ENTRY[side]] : POINT_NUMBERS
  const ownSources = sources.filter((point) => checkersAt(position, side, point) > 0)
  // Equal dice allow the same moves, so each value is tried once.
  return [...new Set(dice)]
    .sort((one, other) => one - other)
    .flatMap((die) => ownSources.map((from) => checkerMove(position, side, from, die)))
    .filter((move) => move !== null)
}

export function moved({ board, bar, borneOff }: Position, side: Side, { from, to }: CheckerMove): Position {
  const next = [...board]
  const nextBar = { ...bar }
  const opponent = otherSide(side)
  if (from === ENTRY[side]) nextBar[side] -= 1
  else next[from] = (next[from] ?? 0) - DIRECTION[side]
  // Must come before the hit, because the exit is not a point on the board.
  if (to === EXIT[side]) return { board: next, bar: nextBar, borneOff: { ...borneOff, [side]: borneOff[side] + 1 } }
  if (next[to] === DIRECTION[opponent]) {
    next[to] = 0
    nextBar[opponent] += 1
  }
  next[to] = (next[to] ?? 0) + DIRECTION[side]
  return { board: next, bar: nextBar, borneOff }
}

export function without(dice: readonly number[], die: number): number[] {
  // Takes out a single die: 6, 6, 6 becomes 6, 6.
  const at = dice.indexOf(die)
  return dice.filter((_, index) => index !== at)
}

/** How many of the dice can still be played, one after the other. */
function playableDice(position: Position, side: Side, dice: readonly number[]): number {
  // With all checkers off the remaining dice count as played, so a winning move is not ruled out
  // for leaving some unused.
  if (position.borneOff[side] === CHECKERS) return dice.length
  let most = 0
  for (const move of singleMoves(position, side, dice)) {
    most = Math.max(most, 1 + playableDice(moved(position, side, move), side, without(dice, move.die)))
    if (most === dice.length) break
  }
  return most
}

/** As many dice as possible have to be played, and the higher one when only one of two can be. */
export function legalMoves(position: Position, side: Side, dice: readonly number[]): CheckerMove[] {
  const moves = singleMoves(position, side, dice).map((move) => {
    const plays = 1 + playableDice(moved(position, side, move), side, without(dice, move.die))
    return { move, plays }
  })
  const most = Math.max(0, ...moves.map(({ plays }) => plays))
  const fullest = moves.filter(({ plays }) => plays === most).map(({ move }) => move)
  // One checker on 0, an opposing pair on 8 and dice 5 and 3: either die can be played but then
  // not the other, so only the move with the 5 remains.
  const highest = Math.max(0, ...fullest.map(({ die }) => die))
  return most === 1 ? fullest.filter(({ die }) => die === highest) : fullest
}
