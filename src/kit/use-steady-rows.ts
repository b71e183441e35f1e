import { type Key, type RefCallback, useLayoutEffect, useRef } from 'react'

/** From a press to the answer that takes its row away. */
const LONGEST_ANSWER = 10_000
const LONGEST_SECOND_PRESS = 700
/** Buttons in a row take presses of their own. */
const UNTOUCHABLE = ['pointer-events-none', '**:pointer-events-none!']

interface Place {
  part: Element
  among: Element
  index: number
}

/** The places of a pressed part and of all that it stands in. */
function placesOf(target: EventTarget | null, list: HTMLElement): Place[] {
  const places: Place[] = []
  for (let part = target instanceof Element ? target : null; part?.parentElement && part !== list; part = part.parentElement)
    places.push({ part, among: part.parentElement, index: [...part.parentElement.children].indexOf(part) })
  return places
}

/**
 * Where the pressed row has gone, the keyboard goes on from the one that has moved up. Its buttons are a press further,
 * so that nobody decides twice.
 */
function focusNextRow(places: readonly Place[]): void {
  const left = places.find(({ part, among }) => !part.isConnected && among.isConnected)
  const row = left && left.among.children[Math.min(left.index, left.among.childElementCount - 1)]
  if (document.activeElement !== document.body || !(row instanceof HTMLElement)) return
  if (!row.hasAttribute('tabindex')) row.tabIndex = -1
  row.focus({ preventScroll: true })
}

/**
 * For a list whose rows leave it at a press. A row that has just moved into another's place takes none for a moment:
 * it was meant for the one that stood there.
 */
export function useSteadyRows<Rows extends HTMLElement>(keys: readonly Key[]): RefCallback<Rows> {
  const rows = useRef<Rows>(null)
  const pressedAt = useRef(-Infinity)
  const places = useRef<Place[]>([])
  const order = keys.map((key) => `${key} `).join('')
  const shown = useRef(order)

  useLayoutEffect(() => {
    const before = shown.current
    shown.current = order
    const { current: list } = rows
    const wasPressed = performance.now() - pressedAt.current < LONGEST_ANSWER
    if (list === null || !wasPressed || order.startsWith(before)) return
    focusNextRow(places.current)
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
    // Keys press without a pointer.
    const noteClick = ({ target }: MouseEvent) => {
      notePress()
      places.current = list ? placesOf(target, list) : []
    }
    rows.current = list
    list?.addEventListener('pointerdown', notePress)
    list?.addEventListener('click', noteClick)
    return () => {
      rows.current = null
      list?.removeEventListener('pointerdown', notePress)
      list?.removeEventListener('click', noteClick)
    }
  }
}
