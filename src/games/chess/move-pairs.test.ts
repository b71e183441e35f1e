/*
 * Checks how single moves are gathered into numbered pairs, including pairs that lack one side.
 */
import { expect, test } from 'vitest'
import { type ChessMoveRecord, movePairs } from '@/games/chess/move-pairs'

const move = (moveNumber: number, player: 'w' | 'b', notation: string): ChessMoveRecord => ({ moveNumber, player, notation })

// In the last case two white moves share number 1: the later notation replaces the earlier one and
// adds no second pair.
test.each([
  ['nothing yet', [], []],
  ['an open pair', [move(1, 'w', 'e4'), move(1, 'b', 'e5'), move(2, 'w', 'Nf3')], [{ number: 1, w: 'e4', b: 'e5' }, { number: 2, w: 'Nf3' }]],
  ['black first', [move(1, 'b', 'e5')], [{ number: 1, b: 'e5' }]],
  ['a corrected move', [move(1, 'w', 'e4'), move(1, 'w', 'd4')], [{ number: 1, w: 'd4' }]],
])('moves in pairs: %s', (_, moves, pairs) => {
  expect(movePairs(moves)).toEqual(pairs)
})
