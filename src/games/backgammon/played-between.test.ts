import { expect, test } from 'vitest'
import { notation, playedBetween } from '@/games/backgammon/played-between'
import type { Position, Side } from '@/games/backgammon/sides'

const position = (points: Record<number, number>, more: Partial<Position> = {}): Position => ({
  board: Array.from({ length: 24 }, (_, point) => points[point] ?? 0),
  bar: { white: 0, black: 0 },
  borneOff: { white: 0, black: 0 },
  ...more,
})

test.each<[string, Side, Position, Position, string[]]>([
  ['two checkers', 'white', position({ 0: 2, 11: 5 }), position({ 0: 1, 3: 1, 11: 4, 16: 1 }), ['1/4', '12/17']],
  ['black, which moves down', 'black', position({ 23: -2 }), position({ 23: -1, 17: -1 }), ['1/7']],
  ['none for a checker that was hit', 'white', position({ 5: 1, 11: 1 }), position({ 14: 1 }, { bar: { white: 1, black: 0 } }), ['12/15']],
  ['an entry', 'white', position({ 4: 1 }, { bar: { white: 1, black: 0 } }), position({ 2: 1, 4: 1 }), ['bar/3']],
  ['a checker that is home', 'white', position({ 20: 2 }), position({ 20: 1 }, { borneOff: { white: 1, black: 0 } }), ['21/off']],
  ['none where nothing has moved', 'black', position({ 5: -2 }), position({ 5: -2 }), []],
])('between two positions: %s', (_case, side, before, after, moves) => {
  expect(playedBetween(before, after, side).map((way) => notation(side, way))).toEqual(moves)
})
