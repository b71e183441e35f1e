import { DOWN, LEFT, RIGHT, UP } from './data'
import type { Snake } from './snake'

const DASH_ENERGY = 20
const DOUBLE_PRESS = 250
const SWIPE = 20

interface Steering {
  /** Player index. */
  idx: number
  heading: number
}

const row = (idx: number, up: string, left: string, down: string, right: string): Record<string, Steering> => ({
  [up]: { idx, heading: UP },
  [left]: { idx, heading: LEFT },
  [down]: { idx, heading: DOWN },
  [right]: { idx, heading: RIGHT },
})

const KEY_MAP: Record<string, Steering> = {
  ...row(0, 'w', 'a', 's', 'd'),
  ...row(0, 'ص', 'ش', 'س', 'ي'),
  ...row(1, 'arrowup', 'arrowleft', 'arrowdown', 'arrowright'),
  ...row(2, 'i', 'j', 'k', 'l'),
  ...row(3, '8', '4', '5', '6'),
}

/** Other keyboard layouts have other letters in the same places. */
const KEY_PLACES: Record<string, Steering> = {
  ...row(0, 'KeyW', 'KeyA', 'KeyS', 'KeyD'),
  ...row(2, 'KeyI', 'KeyJ', 'KeyK', 'KeyL'),
  ...row(3, 'Digit8', 'Digit4', 'Digit5', 'Digit6'),
  ...row(3, 'Numpad8', 'Numpad4', 'Numpad5', 'Numpad6'),
}

type KeyPress = Pick<KeyboardEvent, 'key' | 'code'>

export const steeringOf = ({ key, code }: KeyPress): Steering | undefined =>
  KEY_MAP[key.toLowerCase()] ?? KEY_PLACES[code]

/** Tells the second of two quick presses of one key by one player. */
export function createPressMemory(): (idx: number, key: string, now: number) => boolean {
  const presses = new Map<string, number>()
  return (idx, key, now) => {
    const press = `${idx} ${key.toLowerCase()}`
    const isDouble = now - (presses.get(press) ?? -Infinity) < DOUBLE_PRESS
    presses.set(press, now)
    return isDouble
  }
}

/** Answers whether the snake had the energy for it. */
export function startDash(snake: Snake): boolean {
  if (!snake.alive || snake.dashing || snake.dashEnergy <= DASH_ENERGY) return false
  snake.dashing = true
  return true
}

/** The heading of a swipe; too short a one says nothing. */
export function swipeHeading(dx: number, dy: number): number | undefined {
  return Math.abs(dx) < SWIPE && Math.abs(dy) < SWIPE ? undefined : Math.atan2(dy, dx)
}
