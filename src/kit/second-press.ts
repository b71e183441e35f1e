import { type MouseEvent as ReactPress, useEffect, useRef } from 'react'

/** Where somebody has pressed, and until when a press there is the second half of it. */
export interface Spot {
  x: number
  y: number
  until: number
}

const A_THUMB = 24

export const spotOf = ({ clientX: x, clientY: y }: MouseEvent | ReactPress, time: number): Spot => ({
  x,
  y,
  until: performance.now() + time,
})

const isAt = (spot: Spot | undefined, { clientX, clientY, timeStamp }: MouseEvent) =>
  spot !== undefined && timeStamp < spot.until && Math.hypot(clientX - spot.x, clientY - spot.y) < A_THUMB

/** Of the last dialog or message that has gone. */
let answer: Spot | undefined

/** For what lies above the page: give it the handler. */
export function useLastPress(isOpen: boolean): (press: ReactPress) => void {
  const last = useRef<ReactPress>(undefined)
  useEffect(() => {
    if (!isOpen) return
    return () => {
      // A message that goes by itself doesn't take the place of an answer.
      if (last.current) answer = spotOf(last.current, 2000)
    }
  }, [isOpen])
  return (press) => {
    last.current = press
  }
}

/** Whoever presses twice means what lay there first: an answer, or the page beside an open panel. */
export const isSecondPress = (press: MouseEvent, beside: Spot | undefined): boolean =>
  press.detail > 0 && (isAt(answer, press) || isAt(beside, press))
