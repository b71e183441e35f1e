import { type Key, type RefCallback, useLayoutEffect, useRef } from 'react'

/** From a press to the answer that takes its row away. */
const LONGEST_ANSWER = 10_000
const LONGEST_SECOND_PRESS = 700
/** Buttons in a row take presses of their own. */
const UNTOUCHABLE = ['pointer-events-none', '**:pointer-events-none!']

/**
 * For a list whose rows leave it at a press. A row that has just moved into another's place takes none for a moment:
 * it was meant for the one that stood there.
 */
export function useSteadyRows<Rows extends HTMLElement>(keys: readonly Key[]): RefCallback<Rows> {
  const rows = useRef<Rows>(null)
  const pressedAt = useRef(-Infinity)
  const order = keys.map((key) => `${key} `).join('')
  const shown = useRef(order)

  useLayoutEffect(() => {
    const before = shown.current
    shown.current = order
    const { current: list } = rows
    const wasPressed = performance.now() - pressedAt.current < LONGEST_ANSWER
    if (list === null || !wasPressed || order.startsWith(before)) return
    const takePresses = () => list.classList.remove(...UNTOUCHABLE)
    list.classList.add(...UNTOUCHABLE)
    const timer = setTimeout(takePresses, LONGEST_SECOND_PRESS)
    return () => {
      clearTimeout(timer)
      takePresses()
    }
  }, [order])

  return (list) => {
    const notePress = () => {
      pressedAt.current = performance.now()
    }
    rows.current = list
    list?.addEventListener('pointerdown', notePress)
    return () => {
      rows.current = null
      list?.removeEventListener('pointerdown', notePress)
    }
  }
}
