import { type RefCallback, useState } from 'react'

/** Ahead of somebody who scrolls. */
const rootMargin = '400px'

/** Whether the element has come into sight: what it shows is read then, and not for a thousand rows at once. */
export function useSeen<Part extends Element>(): [isSeen: boolean, watch: RefCallback<Part>] {
  const [isSeen, setSeen] = useState(false)
  const watch = (part: Part | null) => {
    if (part === null || isSeen) return
    const noticed = (entries: IntersectionObserverEntry[]) => entries.some(({ isIntersecting }) => isIntersecting) && setSeen(true)
    const observer = new IntersectionObserver(noticed, { rootMargin })
    observer.observe(part)
    return () => observer.disconnect()
  }
  return [isSeen, watch]
}
