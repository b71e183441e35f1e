/*
 * Checks which tiles count as played for the viewer, by comparing a hand before and after with the
 * board.
 */
import { expect, test } from 'vitest'
import type { DominoTile } from '@/games/domino/domino-tile'
import { tilesPlayedFor } from '@/games/domino/use-played-by-time'

/**
 * `12 34` becomes the tiles 1-2 and 3-4; an empty text gives no tiles.
 */
const tiles = (text: string): DominoTile[] =>
  text.split(' ').flatMap((pips) => (pips ? [{ left: Number(pips[0]), right: Number(pips[1]) }] : []))

// The board may hold a tile turned round: `21` there still matches `12` from the hand.
test.each([
  { what: 'a tile that nobody sent', hand: '12 34', sent: null, now: '34', board: '66 21', played: '12' },
  { what: 'two of them after a lost connection', hand: '12 34 55', sent: null, now: '55', board: '12 34', played: '12 34' },
  { what: 'the own move', hand: '12 34', sent: '1-2', now: '34', board: '21', played: '' },
  { what: 'a drawn tile', hand: '12', sent: null, now: '12 34', board: '66', played: '' },
  { what: 'a new deal', hand: '12 34', sent: null, now: '55 66', board: '12', played: '' },
])('$what', ({ hand, sent, now, board, played }) => {
  const boardTiles = tiles(board).map((tile) => ({ tile, rotation: 0 }))
  expect(tilesPlayedFor({ tiles: tiles(hand), sent }, { myHand: tiles(now), boardTiles })).toEqual(tiles(played))
})
