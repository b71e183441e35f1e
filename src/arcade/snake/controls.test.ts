/*
 * Checks how keys and swipes become headings, when two presses count as a double press and when a
 * dash may start.
 */
import { expect, test } from 'vitest'
import { createPressMemory, startDash, steeringOf, swipeHeading } from './controls'
import { DOWN, LEFT, RIGHT, UP } from './data'
import { createSnake } from './snake'

test.each([
  { key: 'W', code: 'KeyW', idx: 0, heading: UP },
  { key: 'ي', code: 'KeyD', idx: 0, heading: RIGHT },
  { key: 'ArrowLeft', code: 'ArrowLeft', idx: 1, heading: LEFT },
  // Player 3 at an Arabic keyboard, player 4 with its digits.
  { key: 'ن', code: 'KeyK', idx: 2, heading: DOWN },
  { key: '٨', code: 'Digit8', idx: 3, heading: UP },
])('$key steers player $idx', ({ key, code, idx, heading }) => {
  expect(steeringOf({ key, code })).toEqual({ idx, heading })
})

test('two quick presses of one key are a double press', () => {
  // The letter of another script is remembered apart, so 1249 is measured from 1000, and 249 ms is
  // quick enough. 1499 comes 250 ms after 1249, and the limit itself is too late.
  const isDouble = createPressMemory()
  expect(isDouble(0, 'w', 1000)).toBe(false)
  expect(isDouble(0, 'ص', 1100)).toBe(false)
  expect(isDouble(0, 'W', 1249)).toBe(true)
  expect(isDouble(0, 'w', 1499)).toBe(false)
})

test('a dash needs more than twenty points of energy', () => {
  const snake = createSnake(0, { x: 0, y: 0, heading: RIGHT })
  snake.dashEnergy = 20
  expect(startDash(snake)).toBe(false)
  snake.dashEnergy = 20.1
  // The second call fails because the snake is already dashing.
  expect([startDash(snake), startDash(snake)]).toEqual([true, false])
})

test('swipes of twenty pixels steer', () => {
  // One axis reaching 20 is enough.
  expect([swipeHeading(19, -19), swipeHeading(0, -20), swipeHeading(20, 20)]).toEqual([undefined, UP, Math.PI / 4])
})
