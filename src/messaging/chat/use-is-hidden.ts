import { type RefObject, useEffect, useState } from 'react'

/** Whether the styles leave a part out, as those of a container with little room do. */
export function useIsHidden(part: RefObject<HTMLElement | null>): boolean {
  const [isHidden, setHidden] = useState(false)
  useEffect(() => {
    const { current } = part
    if (current === null) return
    const observer = new ResizeObserver(() => setHidden(current.offsetParent === null))
    observer.observe(current)
    return () => observer.disconnect()
  }, [part])
  return isHidden
}
