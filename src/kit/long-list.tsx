import { useState, type ReactNode } from 'react'

const DRAWN_AT_ONCE = 100

type LongListProps<Item> = {
  items: readonly Item[]
  /** Answers with an element that has a key. */
  children: (item: Item, index: number) => ReactNode
  /** The element that marks the end, where a `div` has no place. */
  end?: 'div' | 'tr'
}

/** The rows of a list that may have no end: the first hundred, and the next ones as one comes near them. */
export function LongList<Item>({ items, children, end: End = 'div' }: LongListProps<Item>) {
  const [most, setMost] = useState(DRAWN_AT_ONCE)

  function drawMoreWhenNear(end: HTMLElement | null) {
    if (!end) return
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && setMost(most + DRAWN_AT_ONCE), {
      rootMargin: '800px',
    })
    observer.observe(end)
    return () => observer.disconnect()
  }

  return (
    <>
      {items.slice(0, most).map(children)}
      {items.length > most && <End key={most} ref={drawMoreWhenNear} className="h-px" />}
    </>
  )
}
