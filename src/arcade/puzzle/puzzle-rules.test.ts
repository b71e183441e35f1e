/*
 * Checks the puzzle's arithmetic with plain numbers: when a tile snaps, what a game scores, and
 * how times and positions come out. Most cases sit right at a limit, so a changed comparison or
 * rounding shows up.
 */
import { expect, test } from 'vitest'
import { calcScore, fmt, isHome, keepOnBoard, nextLine } from './puzzle-rules'

/**
 * A board of 600 × 450: with 4 columns a tile is 150 × 112.5, with 7 about 86 × 64.
 */
const tileOf = (cols: number) => ({ width: 600 / cols, height: 450 / cols })

// The reach is a tenth of the side but at least 14, and the limit itself is outside: 15 for 4
// columns, 14 for 7, where a tenth would be under 9.
test.each([
  { cols: 4, beside: 14, rot: 0, home: true },
  { cols: 4, beside: 15, rot: 0, home: false },
  { cols: 4, beside: -14, rot: 0, home: true },
  { cols: 7, beside: 13.9, rot: 0, home: true },
  { cols: 7, beside: 14, rot: 0, home: false },
  { cols: 4, beside: 0, rot: 90, home: false },
  { cols: 4, beside: 0, rot: -270, home: false },
])('$beside pixels beside its home with a turn of $rot, a tile of $cols columns is home: $home', ({ cols, beside, rot, home }) => {
  const tile = tileOf(cols)
  const pose = { row: 1, col: 2, rot, x: 2 * tile.width + beside, y: tile.height }
  expect(isHome(pose, tile)).toBe(home)
})

test('up and down a tile has its own reach', () => {
  const tile = { width: 200, height: 150 }
  // 19 across is within a tenth of 200, so only the height decides.
  const lowerBy = (distance: number) => isHome({ row: 0, col: 0, rot: 0, x: 19, y: distance }, tile)
  expect([lowerBy(14.9), lowerBy(15)]).toEqual([true, false])
})

// The first case is 1000 − 75 seconds − 4 moves beyond the 16 tiles. Fewer moves than tiles earn
// nothing extra: 8 placed give 500 − 10.
test.each([
  { placed: 16, moveCount: 20, seconds: 75, score: 921 },
  { placed: 16, moveCount: 16, seconds: 75.9, score: 925 },
  { placed: 8, moveCount: 8, seconds: 10, score: 490 },
  { placed: 0, moveCount: 3, seconds: 5, score: 0 },
  { placed: 16, moveCount: 16, seconds: 1001, score: 0 },
])('$placed of 16 tiles in $seconds s with $moveCount moves are $score points', ({ seconds, score, ...counts }) => {
  expect(calcScore({ ...counts, total: 16 }, seconds * 1000)).toBe(score)
})

test('without tiles there are no points', () => {
  expect(calcScore({ moveCount: 0, placed: 0, total: 0 }, 0)).toBe(0)
})

test('times are minutes and seconds', () => {
  expect([0, 59_999, 75_000, 6_000_000].map(fmt)).toEqual(['00:00', '00:59', '01:15', '100:00'])
})

test('a tile stays on the board', () => {
  const board = { width: 600, height: 450 }
  // The lowest place is 450 − 112.5.
  expect(keepOnBoard({ x: -5, y: 700 }, board, tileOf(4))).toEqual({ x: 0, y: 337.5 })
})

test('by keys a tile goes to the next line of the grid', () => {
  expect([nextLine(130, 150, 1), nextLine(150, 150, 1), nextLine(149.9999, 150, 1)]).toEqual([150, 300, 300])
  expect([nextLine(130, 150, -1), nextLine(150, 150, -1), nextLine(299, 150, -1)]).toEqual([0, 0, 150])
})
