import { useEffect, useState } from 'react'

const STRAY_PRESSES = 600

/** False in the first moments of what appears by itself: a press then was meant for what stood there before. */
export function useSettled(): boolean {
  const [isSettled, setSettled] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(true), STRAY_PRESSES)
    return () => clearTimeout(timer)
  }, [])
  return isSettled
}
