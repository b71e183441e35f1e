/*
 * Checks which sound the newest move gets, and that a view with an unusable clock is refused. The
 * views are built by readChessView, so the tests go through the same reader as the game.
 */
import { expect, test } from 'vitest'
import { chessMoveSound } from '@/games/chess/chess-move-sound'
import { readChessView } from '@/games/chess/chess-view'

function viewAfter(notations: string[], flags: object = {}) {
  const moveHistory = notations.map((notation) => ({ notation }))
  const view = readChessView({ fen: '', currentTurn: 'w', validMoves: [], whiteTime: 1, blackTime: 1, moveHistory, ...flags })
  if (view === null) throw new Error('not a view')
  return view
}

// Some moves fit several sounds, and the order decides: exd8=Q+ captures, promotes and gives
// check, and sounds as check.
test.each([
  ['exd8=Q+', { isCheck: true }, 'check'],
  ['exd8=Q', {}, 'capture'],
  ['e8=Q', {}, 'promote'],
  ['O-O-O', {}, 'castle'],
  ['O-O+', { isCheck: true }, 'check'],
  ['Nf3', {}, 'move'],
  ['Qf7#', { isCheck: true, isCheckmate: true }, null],
])('%s %o sounds as %s', (notation, flags, sound) => {
  expect(chessMoveSound(viewAfter(['e4', notation], flags), 1)).toBe(sound)
})

// With one move heard and four played, only Qd6 counts; the capture before it is skipped.
test('the first move is silent, a jump gives the sound of its newest move', () => {
  expect(chessMoveSound(viewAfter(['e4']), 0)).toBeNull()
  expect(chessMoveSound(viewAfter(['e4', 'd5', 'exd5', 'Qd6']), 1)).toBe('move')
  expect(chessMoveSound(viewAfter(['e4', 'd5']), 2)).toBeNull()
})

test('a clock that is no number makes the view unusable', () => {
  expect(readChessView({ fen: '', currentTurn: 'w', validMoves: [], whiteTime: '600', blackTime: 600 })).toBeNull()
})
