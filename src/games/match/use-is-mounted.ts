import { useEffect, useState } from 'react'

/** False at first: screen readers only announce what changes in a live region that is already on the page. */
export function useIsMounted(): boolean {
  const [isMounted, setIsMounted] = useState(false)
  useEffect(() => queueMicrotask(() => setIsMounted(true)), [])
  return isMounted
}
