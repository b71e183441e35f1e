import { useEffect, useState } from 'react'

const STRAY_PRESSES = 600

/**
 * False in the first moments of what appears by itself: a press then was meant for what stood there before. Each such
 * press begins the time anew, since whoever taps on has not seen it yet; somebody may tap on to a slow beat.
 */
export function useSettled(time = STRAY_PRESSES): boolean {
  const [isSettled, setSettled] = useState(false)
  useEffect(() => {
    if (isSettled) return
    const settle = () => setTimeout(() => setSettled(true), time)
    let timer = settle()
    const startAnew = () => {
      clearTimeout(timer)
      timer = settle()
    }
    window.addEventListener('pointerdown', startAnew, true)
    return () => {
      clearTimeout(timer)
      window.removeEventListener('pointerdown', startAnew, true)
    }
  }, [isSettled, time])
  return isSettled
}
