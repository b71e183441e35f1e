/*
 * Scores each legal domino move on its own, without looking at replies, and picks the highest; the
 * stable sort lets the earlier move win a tie.
 */
import { isSameTile, orientTileForEnd } from '../../src/games/domino/domino-tile'
import { type DominoMove, type DominoState, legalMoves, openEnds, pipsOf } from './domino-state'

/** Heavy tiles and doubles go first, and the open ends stay on values that the hand can follow. */
function worth(state: DominoState, move: DominoMove): number {
  // A draw or pass comes as the sole legal move, so its score has nothing to compete with.
  if (move.type !== 'play') return 0
  const { leftEnd, rightEnd } = openEnds(state)
  const turned = orientTileForEnd(move.tile, move.end, leftEnd, rightEnd)
  const open = move.end === 'left' ? [turned.left, rightEnd] : [leftEnd, turned.right]
  const rest = (state.hands[state.turn] ?? []).filter((tile) => !isSameTile(tile, move.tile))
  const followers = rest.filter(({ left, right }) => open.includes(left) || open.includes(right))
  // A 6-6 that leaves no follower scores 12 + 4 = 16; a 3-2 that leaves three scores 5 + 6 = 11.
  return pipsOf([move.tile]) + (turned.left === turned.right ? 4 : 0) + 2 * followers.length
}

export function suggestDominoMove(state: DominoState): DominoMove | undefined {
  return legalMoves(state).toSorted((one, other) => worth(state, other) - worth(state, one))[0]
}
