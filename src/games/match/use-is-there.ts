import { useEffect, useState } from 'react'

/** False at first: a screen reader says for certain only what comes into a live region that is there already. */
export function useIsThere(): boolean {
  const [isThere, setIsThere] = useState(false)
  useEffect(() => queueMicrotask(() => setIsThere(true)), [])
  return isThere
}
