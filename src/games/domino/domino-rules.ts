import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { type ChainEnd, fittingEnds, isSameTile } from '@/games/domino/domino-tile'

export interface PlayableTile {
  handIndex: number
  ends: readonly ChainEnd[]
}

function listedTiles({ myHand, validMoves = [] }: DominoBoardState): PlayableTile[] {
  const endsByIndex = new Map<number, ChainEnd[]>()
  for (const { type, tile, end } of validMoves) {
    if (type !== 'play' || tile === undefined) continue
    const handIndex = myHand.findIndex((held) => isSameTile(held, tile))
    if (handIndex < 0) continue
    endsByIndex.set(handIndex, [...(endsByIndex.get(handIndex) ?? []), ...(end ? [end] : [])])
  }
  return Array.from(endsByIndex, ([handIndex, ends]) => ({ handIndex, ends }))
}

/** The hand tiles that can be played: as the server lists them, else by the open ends. */
export function computePlayableTiles(state: DominoBoardState): PlayableTile[] {
  if (state.validMoves?.some(({ type, tile }) => type === 'play' && tile)) return listedTiles(state)
  const openEnds = { ...state, isEmpty: state.boardTiles.length === 0 }
  return state.myHand
    .map((tile, handIndex) => ({ handIndex, ends: fittingEnds(tile, openEnds) }))
    .filter(({ ends }) => ends.length > 0)
}

export function isPassAllowed(state: DominoBoardState, playable: readonly PlayableTile[]): boolean {
  if (state.validMoves) return state.validMoves.some(({ type }) => type === 'pass')
  return playable.length === 0 && (state.boneyard === 0 || state.canDraw !== true)
}

export function isDrawAllowed({ validMoves, canDraw = false }: DominoBoardState): boolean {
  return validMoves ? validMoves.some(({ type }) => type === 'draw') : canDraw
}

/** Whether somebody has played the last tile or all have passed: the next thing to come is a new deal, or the end. */
export function isRoundOver(state: DominoBoardState, isSpectator: boolean): boolean {
  const { boardTiles, myHand, opponentTileCounts, passCount = 0, playerCount = 2 } = state
  const hands = [...Object.values(opponentTileCounts), ...(isSpectator ? [] : [myHand.length])]
  return boardTiles.length > 0 && (hands.includes(0) || passCount >= playerCount)
}

/** The one whose tiles aren't counted; undefined for a spectator. */
export const viewerAt = ({ playerOrder = [], opponentTileCounts }: DominoBoardState): string | undefined =>
  playerOrder.find((id) => !Object.hasOwn(opponentTileCounts, id))

/** At a table for four the player across. */
export function partnerAt(state: DominoBoardState): string | undefined {
  const { playerOrder = [] } = state
  const own = playerOrder.indexOf(viewerAt(state) ?? '')
  return playerOrder.length === 4 && own >= 0 ? playerOrder[(own + 2) % 4] : undefined
}
