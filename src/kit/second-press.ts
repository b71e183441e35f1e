import { type MouseEvent as ReactPress, useEffect, useRef } from 'react'

const A_MOMENT = 2000
const A_THUMB = 24

/** Where the last dialog or message that has gone was pressed. */
let answer: { x: number; y: number; goneAt: number } | undefined

/** For what lies above the page: give it the handler. */
export function useLastPress(isOpen: boolean): (press: ReactPress) => void {
  const last = useRef<ReactPress>(undefined)
  useEffect(() => {
    if (!isOpen) return
    return () => {
      const press = last.current
      // A message that goes by itself doesn't take the place of an answer.
      if (press) answer = { x: press.clientX, y: press.clientY, goneAt: performance.now() }
    }
  }, [isOpen])
  return (press) => {
    last.current = press
  }
}

/** Whoever presses an answer twice means that answer, and not what lay behind it. */
export const isSecondPress = ({ detail, clientX, clientY, timeStamp }: MouseEvent): boolean =>
  detail > 0 &&
  answer !== undefined &&
  timeStamp - answer.goneAt < A_MOMENT &&
  Math.hypot(clientX - answer.x, clientY - answer.y) < A_THUMB
