import { useEffect, useState } from 'react'
import { Confetti } from '@/games/cards/confetti'
import { prefersLessMotion } from '@/core/helpers/prefers-less-motion'

const LASTS = 5000

/** Confetti over the whole page, once and below the dialogs. */
export function Celebration() {
  const [isOver, setOver] = useState(prefersLessMotion)
  useEffect(() => {
    const alarm = setTimeout(() => setOver(true), LASTS)
    return () => clearTimeout(alarm)
  }, [])
  if (isOver) return null
  return (
    // No higher than the pieces fall, or they would come to rest in mid-air.
    <div className="pointer-events-none fixed inset-x-0 top-0 z-40 h-192 max-h-dvh" data-testid="celebration">
      <Confetti count={60} colors={10} />
    </div>
  )
}
