import { useState, type PointerEvent } from 'react'

const STARTS_AT_PX = 8
const LEAVES_AT_PX = 64

type Swipe = { startX: number; startY: number; x: number; y: number }

/** Lets a finger or the mouse push an element away to either side or upwards. */
export function useSwipeAway(onAway: () => void) {
  const [swipe, setSwipe] = useState<Swipe | null>(null)

  function follow(event: PointerEvent<HTMLElement>) {
    if (!swipe) return
    const x = event.clientX - swipe.startX
    const y = Math.min(event.clientY - swipe.startY, 0)
    if (Math.hypot(x, y) < STARTS_AT_PX && !swipe.x && !swipe.y) return
    // Captured only now, so that a plain press still reaches the buttons inside.
    event.currentTarget.setPointerCapture(event.pointerId)
    setSwipe({ ...swipe, x, y })
  }

  function release() {
    if (swipe && Math.hypot(swipe.x, swipe.y) >= LEAVES_AT_PX) onAway()
    else setSwipe(null)
  }

  return {
    onPointerDown: (event: PointerEvent<HTMLElement>) =>
      setSwipe({ startX: event.clientX, startY: event.clientY, x: 0, y: 0 }),
    onPointerMove: follow,
    onPointerUp: release,
    onPointerCancel: () => setSwipe(null),
    style: swipe && (swipe.x || swipe.y) ? { translate: `${swipe.x}px ${swipe.y}px`, transition: 'none' } : undefined,
  }
}
