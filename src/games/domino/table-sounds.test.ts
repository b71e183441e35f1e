/*
 * One table is walked through seven views in a row, each checked for the sounds it adds. Every
 * call's `heard` goes into the next one, so the lines depend on their order.
 */
import { expect, test } from 'vitest'
import { normalizeDominoState } from '@/games/domino/domino-board-state'
import { NOTHING_HEARD, tableSounds } from '@/games/domino/table-sounds'

const tiles = (count: number) => Array.from({ length: count }, () => ({ left: 1, right: 1 }))
const passBy = (playerId: string) => ({ type: 'pass', playerId })

test('a table sounds for what is new', () => {
  let heard = NOTHING_HEARD
  const listen = (board: number, hand: number, isMyTurn: boolean, lastAction?: object) => {
    const state = normalizeDominoState({ boardTiles: tiles(board), myHand: tiles(hand), lastAction })
    const next = tableSounds(heard, state, isMyTurn)
    heard = next.heard
    return next.sounds
  }
  // The hand grows from 0 to 7 without `drawTile`, since a first deal isn't a draw.
  expect(listen(0, 7, true)).toEqual(['yourTurn'])
  expect(listen(1, 6, false)).toEqual([])
  expect(listen(2, 6, true)).toEqual(['placeTile', 'yourTurn'])
  expect(listen(2, 7, true)).toEqual(['drawTile'])
  expect(listen(2, 7, false, passBy('a'))).toEqual(['pass'])
  // The action is still `pass-a`, so the same pass isn't heard twice.
  expect(listen(2, 7, false, passBy('a'))).toEqual([])
  expect(listen(2, 7, true, passBy('b'))).toEqual(['yourTurn', 'pass'])
})
