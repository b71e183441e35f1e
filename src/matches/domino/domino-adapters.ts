import { isRecord, recordOf } from '@/core/records/read-values'
import { usualRotation } from '@/games/domino/domino-board-state'
import type { DominoTableMove } from '@/games/domino/domino-table'
import { type ChainEnd, isSameTile } from '@/games/domino/domino-tile'
import type { GameView } from '@/games/match/match-records'

const TILES = 28
const HAND_SIZE = 7
const NO_END = -1

/** A tile as the server sends it. */
interface RoomTile {
  left: number
  right: number
  id?: unknown
}

type ServerDominoMove = { type: 'draw' } | { type: 'pass' } | { type: 'play'; tile: RoomTile; end: ChainEnd }

const isNumber = (value: unknown): value is number => Number.isFinite(value)
const numberOr = (otherwise: number, value: unknown) => (isNumber(value) ? value : otherwise)
const entriesOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
const tilesOf = (value: unknown): RoomTile[] =>
  entriesOf(value).filter((tile): tile is RoomTile => isRecord(tile) && isNumber(tile.left) && isNumber(tile.right))

export const extractDominoHand = (view: GameView | null): RoomTile[] => tilesOf(view?.hand)

/** The room's view as the domino table takes it. */
export function toDominoBoardState(view: GameView | null) {
  if (view === null) return undefined
  const counts = Object.entries(recordOf(view.otherHandCounts))
  const known = counts.filter((count): count is [string, number] => isNumber(count[1]))
  const playerOrder = entriesOf(view.playerOrder).filter((id): id is string => typeof id === 'string')
  const playerCount = Math.max(2, playerOrder.length)
  return {
    myHand: extractDominoHand(view),
    opponentTileCount: known.reduce((sum, [, count]) => sum + count, 0),
    opponentTileCounts: Object.fromEntries(known),
    boardTiles: tilesOf(view.board).map((tile) => ({ tile, rotation: usualRotation(tile) })),
    leftEnd: numberOr(NO_END, view.leftEnd),
    rightEnd: numberOr(NO_END, view.rightEnd),
    boneyard: numberOr(0, view.boneyardCount),
    lastAction: view.lastAction,
    scores: view.scores,
    canDraw: view.canDraw === true,
    playerOrder,
    validMoves: entriesOf(view.validMoves).filter(isRecord),
    passCount: numberOr(0, view.passCount),
    playerCount,
    drawsThisTurn: numberOr(0, view.drawsThisTurn),
    maxDraws: Math.max(0, TILES - HAND_SIZE * playerCount),
  }
}

/** The table's move as the server takes it. */
export function toServerDominoMove(move: DominoTableMove, hand: readonly RoomTile[] = []): ServerDominoMove {
  const { tileLeft, tileRight, placedEnd, isPassed } = move
  if (tileLeft === -1 && tileRight === -1) return { type: 'draw' }
  if (isPassed) return { type: 'pass' }
  const tile = { left: tileLeft, right: tileRight }
  const id = hand.find((held) => isSameTile(held, tile))?.id
  return { type: 'play', tile: id ? { ...tile, id } : tile, end: placedEnd }
}
