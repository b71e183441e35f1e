/*
 * Turns an unknown server object into a view that the board can draw. What drawing can't do
 * without, such as the 24 points, makes the whole view null when it is malformed; the other fields
 * fall back to a harmless default one by one. The small guards at the top decide what counts as
 * well formed and never convert text to numbers.
 */
import { isRecord, recordOf } from '@/core/records/read-values'
import type { LegalMove } from '@/games/backgammon/legal-moves'
import { CHECKERS, type PerSide, POINTS, type Position, type Side } from '@/games/backgammon/sides'

export interface BackgammonView extends Position {
  dice: readonly number[]
  diceUsed: readonly boolean[]
  currentTurn: Side
  /** Null for a spectator. */
  myColor: Side | null
  /**
   * Filtered into a fresh list on every read, unlike board, which stays the server's own array.
   */
  validMoves: readonly LegalMove[]
  mustRoll: boolean
  doublingCube: number
  cubeOwner: Side | null
  cubeOffered: boolean
  cubeOfferedBy: Side | null
  gamePhase: string
}

/**
 * Refuses NaN, infinities, fractions and numeric text such as '3'.
 */
const isNumber = (value: unknown): value is number => Number.isInteger(value)
const isNumbers = (value: unknown): value is number[] => Array.isArray(value) && value.every(isNumber)
const isSwitches = (value: unknown): value is boolean[] =>
  Array.isArray(value) && value.every((each) => typeof each === 'boolean')
const isMove = (value: unknown): value is LegalMove => isRecord(value) && typeof value.type === 'string'
const readSide = (value: unknown): Side | null => (value === 'white' || value === 'black' ? value : null)

/**
 * A double is played as four dice; a longer list is dropped whole, not cut.
 */
const DICE = 4
/**
 * Bounds both signs, as black's counts are negative.
 */
const isPoint = (count: number) => Math.abs(count) <= CHECKERS
/**
 * Clamps instead of rejecting: -2 becomes 0, and anything that isn't an integer counts as 0.
 */
const readCount = (value: unknown) => (isNumber(value) ? Math.min(Math.max(0, value), CHECKERS) : 0)

function readCounts(value: unknown): PerSide {
  const { white, black } = recordOf(value)
  return { white: readCount(white), black: readCount(black) }
}

/** Null when the view can't be drawn. Lists aren't copied: a new list tells the board of a new view. */
export function readBackgammonView(view: Readonly<Record<string, unknown>> | null): BackgammonView | null {
  if (view === null) return null
  const { board, bar, borneOff, dice, diceUsed, currentTurn, validMoves, doublingCube, gamePhase } = view
  // The turn must be text, yet an unknown text passes here and is read as 'white' below.
  if (!isNumbers(board) || board.length !== POINTS || !board.every(isPoint) || typeof currentTurn !== 'string' || !bar || !borneOff) return null
  return {
    board,
    bar: readCounts(bar),
    borneOff: readCounts(borneOff),
    dice: isNumbers(dice) && dice.length <= DICE ? dice : [],
    diceUsed: isSwitches(diceUsed) ? diceUsed : [],
    currentTurn: readSide(currentTurn) ?? 'white',
    myColor: readSide(view.myColor),
    validMoves: Array.isArray(validMoves) ? validMoves.filter(isMove) : [],
    mustRoll: view.mustRoll === true,
    doublingCube: isNumber(doublingCube) ? doublingCube : 1,
    cubeOwner: readSide(view.cubeOwner),
    cubeOffered: view.cubeOffered === true,
    cubeOfferedBy: readSide(view.cubeOfferedBy),
    gamePhase: typeof gamePhase === 'string' ? gamePhase : '',
  }
}
