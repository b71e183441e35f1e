/*
 * Measures an element before the first paint and again whenever its box changes, and hands back
 * the ref to attach.
 */
import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

const UNMEASURED = { width: 0, height: 0 }

/** The element's size in whole pixels; 0 until it is measured. */
export function useElementSize<Element extends HTMLElement>(): [RefObject<Element | null>, typeof UNMEASURED] {
  const element = useRef<Element>(null)
  const [size, setSize] = useState(UNMEASURED)
  // Runs once, so the ref must be attached by the first commit.
  useLayoutEffect(() => {
    const measured = element.current
    if (measured === null) return undefined
    const measure = () => {
      const [width, height] = [Math.round(measured.clientWidth), Math.round(measured.clientHeight)]
      // Returning the known object lets React skip a render when the rounded size is the same.
      setSize((known) => (known.width === width && known.height === height ? known : { width, height }))
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(measured)
    return () => observer.disconnect()
  }, [])
  return [element, size]
}
