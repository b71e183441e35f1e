import { useEffect, useEffectEvent, useRef } from 'react'

/** Tells every new key once, also when the table was out of sight for a while. */
export function useNews(key: string | number | boolean | null, tell: () => void): void {
  const told = useRef<typeof key>(null)
  const tellNow = useEffectEvent(tell)
  useEffect(() => {
    if (key === told.current) return
    told.current = key
    if (key) tellNow()
  }, [key])
}
