import { type TouchEvent, useState } from 'react'

const LEAVES_AT = 100
const GONE_AT = 200

export interface Swipe {
  startX: number
  startY: number
  /** How far sideways the card has followed the finger. */
  distance: number
  /** The finger went up or down: the card follows no longer. */
  stopped: boolean
}

export function followFinger(swipe: Swipe, x: number, y: number): Swipe {
  if (swipe.stopped) return swipe
  const across = x - swipe.startX
  if (Math.abs(y - swipe.startY) > Math.abs(across)) return { ...swipe, stopped: true }
  return { ...swipe, distance: across }
}

export const swipesAway = ({ distance }: Swipe) => Math.abs(distance) > LEAVES_AT

/** Lets a finger push a card away to either side. */
export function useSwipeAway(onAway: () => void) {
  const [swipe, setSwipe] = useState<Swipe | null>(null)
  const distance = swipe?.distance ?? 0
  return {
    onTouchStart: ({ touches }: TouchEvent) => {
      const finger = touches[0]
      if (finger) setSwipe({ startX: finger.clientX, startY: finger.clientY, distance: 0, stopped: false })
    },
    onTouchMove: ({ touches }: TouchEvent) => {
      const finger = touches[0]
      if (finger && swipe) setSwipe(followFinger(swipe, finger.clientX, finger.clientY))
    },
    onTouchEnd: () => {
      if (swipe && swipesAway(swipe)) onAway()
      else setSwipe(null)
    },
    onTouchCancel: () => setSwipe(null),
    style:
      distance === 0
        ? undefined
        : { translate: `${distance}px`, opacity: Math.max(0, 1 - Math.abs(distance) / GONE_AT), transition: 'none' },
  }
}
