/*
 * Follows an element's inner width through a ref and renders again when the rounded number
 * changes.
 */
import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

/** The element's width in whole pixels; 0 until it is measured. */
export function useElementWidth<Element extends HTMLElement>(): [RefObject<Element | null>, number] {
  const element = useRef<Element>(null)
  const [width, setWidth] = useState(0)
  // Has no dependencies: an element that is attached after the first commit isn't observed.
  useLayoutEffect(() => {
    const measured = element.current
    if (measured === null) return undefined
    const measure = () => setWidth(Math.round(measured.clientWidth))
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(measured)
    return () => observer.disconnect()
  }, [])
  return [element, width]
}
