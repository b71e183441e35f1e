import { useEffect, useState } from 'react'
import { Confetti } from '@/games/cards/confetti'
import { prefersLessMotion } from '@/core/helpers/prefers-less-motion'

const LASTS = 5000

/** Confetti over the page and below its dialogs, for five seconds. */
export function Celebration() {
  const [isOver, setOver] = useState(prefersLessMotion)
  useEffect(() => {
    const alarm = setTimeout(() => setOver(true), LASTS)
    return () => clearTimeout(alarm)
  }, [])
  if (isOver) return null
  return (
    // As high as the pieces fall: on a higher layer they would stop in mid-air.
    <div className="pointer-events-none fixed inset-x-0 top-0 z-40 h-192 max-h-dvh" data-testid="celebration">
      <Confetti count={60} colors={10} />
    </div>
  )
}
