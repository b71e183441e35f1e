import { type ChainEnd, type DominoTile, fittingEnds } from '../../src/games/domino/domino-tile'
import type { Outcome } from './rules'

export type DominoMove = { type: 'play'; tile: DominoTile; end: ChainEnd } | { type: 'draw' } | { type: 'pass' }

export interface DominoState {
  /** Four of them are two teams: seats 0 and 2 against 1 and 3. */
  players: readonly string[]
  hands: readonly (readonly DominoTile[])[]
  /** The left end first, every tile turned along the chain. */
  chain: readonly DominoTile[]
  boneyard: readonly DominoTile[]
  /** A seat. */
  turn: number
  drawsThisTurn: number
  /** Passes since the last tile was played. */
  passes: number
  lastAction: { type: DominoMove['type']; playerId: string; tile?: DominoTile; end?: ChainEnd } | null
  random: () => number
  /** The points that end a match of several rounds; null when one round decides. */
  target: number | null
  /** Of the rounds so far. */
  scores: Readonly<Record<string, number>>
  round: number
  /** When the next round is dealt, and the seat that opens it. */
  nextRound: { at: number; seat: number } | null
  outcome: Outcome | null
}

export const HAND_SIZE = 7

export const openEnds = ({ chain }: Pick<DominoState, 'chain'>) => ({
  leftEnd: chain[0]?.left ?? -1,
  rightEnd: chain.at(-1)?.right ?? -1,
  isEmpty: chain.length === 0,
})

export const pipsOf = (tiles: readonly DominoTile[]) => tiles.reduce((sum, { left, right }) => sum + left + right, 0)

const mayDraw = ({ players, boneyard, drawsThisTurn }: DominoState) =>
  boneyard.length > 0 && drawsThisTurn < 28 - HAND_SIZE * players.length

/** What the player on turn can do: play, else draw, else pass. */
export function legalMoves(state: DominoState): DominoMove[] {
  const hand = state.hands[state.turn] ?? []
  const plays = hand.flatMap((tile) =>
    fittingEnds(tile, openEnds(state)).map((end) => ({ type: 'play' as const, tile, end })),
  )
  if (plays.length > 0) return plays
  return [{ type: mayDraw(state) ? 'draw' : 'pass' }]
}
