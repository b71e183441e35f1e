/*
 * Turns an untyped game state into a `DominoBoardState` that the table can draw without further
 * checks. `normalizeDominoState` validates the whole and passes the fields to small readers. Lists
 * lose only their unreadable entries, required fields fall back to a default, and optional ones
 * become undefined. The tiles on the board are read before the open ends, because an end missing
 * from the state is taken from the outermost tile.
 */
import { isRecord, readNumber, recordOf } from '@/core/records/read-values'
import { type ChainEnd, type DominoTile, isDouble } from '@/games/domino/domino-tile'
import { type PlayerNames, readPlayerNames } from '@/games/match/player-names'
import { validateGameView } from '@/games/match/validate-game-view'

export interface PlacedTile {
  tile: DominoTile
  /** Degrees. */
  rotation: number
}

interface DominoLegalMove {
  type: string
  tile?: DominoTile
  end?: ChainEnd
}

export interface DominoAction {
  type: string
  playerId: string
  tile?: DominoTile
  end?: string
}

/** One viewer's table. */
export interface DominoBoardState {
  myHand: readonly DominoTile[]
  /** In all other hands together. */
  opponentTileCount: number
  /**
   * Unreadable and negative counts are left out, so a lookup may find nothing.
   */
  opponentTileCounts: Readonly<Record<string, number>>
  /** The left end first, every tile turned along the chain. */
  boardTiles: readonly PlacedTile[]
  /** The open values; -1 while there is none. */
  leftEnd: number
  rightEnd: number
  boneyard: number
  lastAction?: DominoAction
  scores?: Readonly<Record<string, number>>
  canDraw?: boolean
  playerOrder?: readonly string[]
  playerNames?: PlayerNames
  validMoves?: readonly DominoLegalMove[]
  passCount?: number
  playerCount?: number
  drawsThisTurn?: number
  maxDraws?: number
}

/**
 * Not 0, which is a real value: the blank half of a tile.
 */
const NO_END = -1

const isText = (value: unknown): value is string => typeof value === 'string'
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
/**
 * Makes an empty list count as absent, so readers of optional fields need only one check.
 */
const unlessEmpty = <List extends readonly unknown[]>(list: List) => (list.length > 0 ? list : undefined)

function parseDominoTile(value: unknown): DominoTile | undefined {
  if (!isRecord(value)) return undefined
  const left = readNumber(value.left)
  const right = readNumber(value.right)
  // Compared with undefined, because a blank half is 0 and would fail a plain truth test.
  if (left === undefined || right === undefined) return undefined
  return typeof value.id === 'string' ? { left, right, id: value.id } : { left, right }
}

/** How a tile lies on a straight chain: doubles stand across it. */
export const usualRotation = (tile: Pick<DominoTile, 'left' | 'right'>) => (isDouble(tile) ? 0 : 90)

function readPlacedTile(value: unknown): PlacedTile | undefined {
  if (!isRecord(value)) return undefined
  // An entry may wrap its tile or be the tile itself. A bare 6-4 without a rotation gets 90, a
  // bare 6-6 gets 0.
  const tile = parseDominoTile(value.tile ?? value)
  return tile && { tile, rotation: readNumber(value.rotation) ?? usualRotation(tile) }
}

function readNumbers(value: unknown, isValid: (count: number) => boolean): Record<string, number> {
  // An unreadable number becomes NaN, which fails `count >= 0` as well as `Number.isFinite`, so
  // the filter below removes it under either rule.
  const entries = Object.entries(recordOf(value)).map(([id, count]) => [id, readNumber(count) ?? NaN] as const)
  return Object.fromEntries(entries.filter(([, count]) => isValid(count)))
}

/**
 * Returns a list of one move or none, so that `flatMap` drops the unreadable ones.
 */
function readLegalMove(value: unknown): DominoLegalMove[] {
  if (!isRecord(value) || !isText(value.type)) return []
  // An unknown end is dropped, but the move itself stays.
  const end = value.end === 'left' || value.end === 'right' ? value.end : undefined
  return [{ type: value.type, tile: parseDominoTile(value.tile), end }]
}

function readAction(value: unknown): DominoAction | undefined {
  if (!isRecord(value) || !isText(value.type) || !isText(value.playerId)) return undefined
  const { type, playerId } = value
  // Empty texts pass the type check above, yet an action needs both a type and a player.
  if (!type || !playerId) return undefined
  return { type, playerId, tile: parseDominoTile(value.tile), end: isText(value.end) ? value.end : undefined }
}

function countFrom(least: number, value: unknown): number | undefined {
  const count = readNumber(value)
  // A number that is too low counts as absent and isn't raised: with a least of 0, -1 gives
  // undefined.
  return count !== undefined && count >= least ? count : undefined
}

/** Reads a state given as a record or as JSON text; whatever can't be read counts as absent. */
export function normalizeDominoState(value: unknown): DominoBoardState {
  // If validation gives nothing, the empty record sends each field to its default: no tiles,
  // counts of 0 and both ends at -1.
  const state = validateGameView(value) ?? {}
  const boardTiles = listOf(state.boardTiles).flatMap((entry) => readPlacedTile(entry) ?? [])
  // Unlike the tile counts, scores may be negative; they only have to be finite.
  const scores = readNumbers(state.scores, Number.isFinite)
  const playerCount = countFrom(0, state.playerCount)
  return {
    myHand: listOf(state.myHand).flatMap((entry) => parseDominoTile(entry) ?? []),
    opponentTileCount: readNumber(state.opponentTileCount) ?? 0,
    opponentTileCounts: readNumbers(state.opponentTileCounts, (count) => count >= 0),
    boardTiles,
    leftEnd: readNumber(state.leftEnd) ?? boardTiles[0]?.tile.left ?? NO_END,
    rightEnd: readNumber(state.rightEnd) ?? boardTiles.at(-1)?.tile.right ?? NO_END,
    boneyard: readNumber(state.boneyard) ?? 0,
    lastAction: readAction(state.lastAction),
    scores: Object.keys(scores).length > 0 ? scores : undefined,
    canDraw: typeof state.canDraw === 'boolean' ? state.canDraw : undefined,
    playerOrder: unlessEmpty(listOf(state.playerOrder).filter(isText)),
    playerNames: readPlayerNames(state.playerNames),
    validMoves: unlessEmpty(listOf(state.validMoves).flatMap(readLegalMove)),
    passCount: countFrom(0, state.passCount),
    playerCount: playerCount === 0 ? undefined : playerCount,
    drawsThisTurn: countFrom(0, state.drawsThisTurn),
    maxDraws: countFrom(0, state.maxDraws),
  }
}
