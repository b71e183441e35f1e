import { useState } from 'react'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { type DominoTile, dominoTileKey } from '@/games/domino/domino-tile'

interface Hand {
  tiles: readonly DominoTile[]
  /** The tile that has been sent from here. */
  sent: string | null
  /** The connection was lost since these tiles were dealt or drawn. */
  wasAway: boolean
  played: { tiles: readonly DominoTile[]; wasAway: boolean } | null
}

const has = (tiles: readonly DominoTile[], tile: DominoTile) =>
  tiles.some((other) => dominoTileKey(other) === dominoTileKey(tile))

/** The tiles that have gone to the table without the viewer, until they move again. */
export function tilesPlayedFor(before: Pick<Hand, 'tiles' | 'sent'>, now: Pick<DominoBoardState, 'myHand' | 'boardTiles'>) {
  const gone = before.tiles.filter((tile) => !has(now.myHand, tile))
  const board = now.boardTiles.map(({ tile }) => tile)
  // Tiles that are neither in the hand nor on the board went with a new deal.
  if (!gone.every((tile) => has(board, tile))) return []
  return gone.filter((tile) => dominoTileKey(tile) !== before.sent)
}

export function usePlayedByTime(state: DominoBoardState, isAway: boolean) {
  const [hand, setHand] = useState<Hand>({ tiles: state.myHand, sent: null, wasAway: isAway, played: null })
  const isChanged = state.myHand.map(dominoTileKey).join() !== hand.tiles.map(dominoTileKey).join()
  if (isChanged) {
    const tiles = tilesPlayedFor(hand, state)
    const played = tiles.length > 0 ? { tiles, wasAway: hand.wasAway } : hand.played
    setHand({ tiles: state.myHand, sent: null, wasAway: isAway, played })
  } else if (isAway && !hand.wasAway) {
    setHand({ ...hand, wasAway: true })
  }
  /** Called with the tile that goes out, or without one for a draw or a pass. */
  const send = (tile?: DominoTile) => setHand({ ...hand, sent: tile ? dominoTileKey(tile) : null, played: null })
  return [hand.played, send] as const
}
