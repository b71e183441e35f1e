/*
 * Translates between the records of a match and what the domino table and its side panels show. A
 * view that passes `isDominoView` is read into a board state, and a move made on that table is
 * turned back into the form the match takes. The remaining functions word refusals and timeline
 * entries, sort the scores and decide whether a user has won. They all work on their arguments
 * alone and keep no state.
 */
import { recordOf } from '@/core/records/read-values'
import type { TranslationKey } from '@/core/translation/english'
import type { I18n } from '@/core/translation/i18n-provider'
import { partnerOf } from '@/games/cards/seats'
import { type DominoAction, type DominoBoardState, normalizeDominoState } from '@/games/domino/domino-board-state'
import { dominoNews } from '@/games/domino/domino-news'
import type { DominoScoreRow, DominoTimelineEntry } from '@/games/domino/domino-summaries'
import type { DominoTableMove } from '@/games/domino/domino-table'
import { type ChainEnd, type DominoTile, dominoTileKey, isSameTile } from '@/games/domino/domino-tile'
import type { GameView } from '@/games/match/match-records'

const TILES = 28
/**
 * What the deal leaves over limits the draws of a turn: 28 - 7 * 3 = 7 for three players, and none
 * for four.
 */
const HAND_SIZE = 7

/** The move as the match takes it. */
export type DominoMove = { type: 'draw' } | { type: 'pass' } | { type: 'play'; tile: DominoTile; end: ChainEnd }

/**
 * Tests for `undefined` alone, so a null board or turn still passes; a null view fails.
 */
export function isDominoView(view: GameView | null): view is GameView {
  return view?.board !== undefined && view.currentTurn !== undefined
}

/** The table that a view of the match shows. */
export function readDominoTable(view: GameView): DominoBoardState {
  // The fields named here go into the state under other names. The rest is spread over the
  // defaults, so a view's own `leftEnd` or `passCount` wins over them, while the fields set after
  // the spread win over the view.
  const { otherHandCounts, playerOrder, board, hand, boneyardCount, ...taken } = view
  const counts = Object.values(recordOf(otherHandCounts))
  // An order that is missing, empty or no array counts as two players.
  const players = (Array.isArray(playerOrder) && playerOrder.length) || 2
  return normalizeDominoState({
    leftEnd: -1,
    rightEnd: -1,
    passCount: 0,
    drawsThisTurn: 0,
    ...taken,
    myHand: hand,
    boardTiles: board,
    boneyard: boneyardCount,
    opponentTileCount: counts.reduce<number>((sum, count) => sum + Number(count), 0),
    opponentTileCounts: otherHandCounts,
    playerOrder,
    playerCount: players,
    maxDraws: Math.max(0, TILES - HAND_SIZE * players),
  })
}

/**
 * A draw is recognised by its values and a pass by its flag, and both must be ruled out before the
 * values can be read as a tile.
 */
export function toDominoMove(move: DominoTableMove, hand: readonly DominoTile[]): DominoMove {
  const { tileLeft, tileRight, placedEnd, isPassed } = move
  if (tileLeft === -1 && tileRight === -1) return { type: 'draw' }
  if (isPassed) return { type: 'pass' }
  const tile = { left: tileLeft, right: tileRight }
  // Found however it is turned, since the id has to be that of the held tile. If the hand lacks
  // it, the key is made from the played values.
  const held = hand.find((candidate) => isSameTile(candidate, tile))
  return { type: 'play', tile: { ...tile, id: dominoTileKey(held ?? tile) }, end: placedEnd }
}

/** What a refusal contains and the key of its text, looked for in this order. */
export type KnownRefusals = readonly (readonly [string, TranslationKey])[]

/**
 * The general word comes last: "Invalid: cannot pass now" contains two of these phrases and should
 * get the more exact text. The phrases are in lower case because the error is lowered before the
 * search.
 */
const refusals: KnownRefusals = [
  ['not your turn', 'domino.notYourTurn'],
  ['cannot pass', 'domino.cannotPass'],
  ['must draw', 'domino.mustDraw'],
  ['cannot draw', 'domino.cannotDraw'],
  ['boneyard is empty', 'domino.boneyardEmpty'],
  ['invalid', 'domino.invalidMoveType'],
]

/** The text for a refused move; `textOr` gives a key's text or the other one. */
export function refusalText(
  error: string | null,
  errorKey: string | null,
  textOr: (key: string, otherwise: string) => string,
  knownRefusals = refusals,
): string | null {
  if (!error) return null
  // A key from another game is passed over, and the error text is searched instead. The raw error
  // stays the fallback.
  if (errorKey?.startsWith('domino.')) return textOr(errorKey, error)
  const known = knownRefusals.find(([phrase]) => error.toLowerCase().includes(phrase))
  return known ? textOr(known[1], error) : error
}

export function actionEntry(
  { type, playerId, tile }: DominoAction,
  tileCount: number,
  { userId, nameOf, t }: { userId: string; nameOf: (playerId: string) => string; t: I18n['t'] },
): DominoTimelineEntry {
  // An action type that `dominoNews` doesn't know yields `undefined`, and the entry then shows the
  // name and the bare type.
  const news = dominoNews(type, tile ? `${tile.left}|${tile.right}` : '', playerId === userId ? null : nameOf(playerId), t)
  const tileId = tile ? tile.id || `${tile.left}-${tile.right}` : 'x-y'
  return { id: `${type}-${playerId}-${tileId}`, text: news ?? `${nameOf(playerId)} ${type}`, moveNumber: tileCount }
}

/** The highest score first. */
export function scoreRows({ scores = {} }: DominoBoardState, nameOf: (playerId: string) => string): DominoScoreRow[] {
  const rows = Object.entries(scores).map(([id, score]) => ({ id, label: nameOf(id), score }))
  // Equal scores keep the order of the record, as the sort is stable.
  return rows.toSorted((one, other) => other.score - one.score)
}

/** Whether the user won, alone or as the winner's partner. */
export function hasWonDomino(winner: string | null, userId: string, playerOrder: readonly string[] = []): boolean {
  if (winner === null) return false
  if (winner === userId) return true
  // A winner who isn't seated gives -1, which must not reach `partnerOf`.
  const seat = playerOrder.indexOf(winner)
  return playerOrder.length === 4 && seat >= 0 && partnerOf(playerOrder, seat) === userId
}
