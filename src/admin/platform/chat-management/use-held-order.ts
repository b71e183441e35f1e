import { type ComponentProps, type Key, useEffect, useState } from 'react'

/** A tap's press comes after the finger has left. */
const PRESS_FOLLOWS_WITHIN = 700

/**
 * The order of a list that sorts itself. While somebody points at it or touches it nothing changes its place, or the
 * neighbour's row would take the press; what is new comes last. Who types elsewhere points at nothing, wherever the
 * pointer rests.
 */
export function useHeldOrder<Item>(items: readonly Item[], keyOf: (item: Item) => Key) {
  const [held, hold] = useState<readonly Key[]>()
  const [isLeft, leave] = useState(false)

  useEffect(() => {
    if (held === undefined) return undefined
    const release = () => hold(undefined)
    window.addEventListener('keydown', release)
    const timer = isLeft ? setTimeout(release, PRESS_FOLLOWS_WITHIN) : undefined
    return () => {
      window.removeEventListener('keydown', release)
      clearTimeout(timer)
    }
  }, [held, isLeft])

  const place = new Map(held?.map((key, index) => [key, index]))
  const placeOf = (item: Item) => place.get(keyOf(item)) ?? place.size
  const shown = held === undefined ? items : items.toSorted((one, other) => placeOf(one) - placeOf(other))
  const pointAt = () => {
    leave(false)
    hold((before) => before ?? items.map(keyOf))
  }
  // A finger's pointer ends as soon as it scrolls, and the finger is still there.
  const listeners: ComponentProps<'ul'> = {
    onPointerMove: ({ pointerType }) => pointerType !== 'touch' && pointAt(),
    onPointerLeave: ({ pointerType }) => pointerType !== 'touch' && leave(true),
    onTouchStart: pointAt,
    onTouchEnd: () => leave(true),
    onTouchCancel: () => leave(true),
  }
  return { shown, listeners }
}
