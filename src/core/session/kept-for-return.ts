import { useState } from 'react'
import { onPlayerLeft } from '@/core/session/session-events'

/**
 * A state like `useState`'s that outlives an ended session: the same player finds it again after signing in.
 * It lives in memory, and only one part of the page may use it at a time.
 */
export function keptForReturn<T>(initial: T) {
  let kept = { value: initial }
  onPlayerLeft(() => {
    kept = { value: initial }
  })
  return function useKept(): [T, (value: T) => void] {
    // What comes late from a player who has left isn't for the next one.
    const [own] = useState(kept)
    const [value, setValue] = useState(own.value)
    const change = (next: T) => {
      own.value = next
      setValue(next)
    }
    return [value, change]
  }
}
