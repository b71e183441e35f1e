import { useEffect, useEffectEvent, useRef } from 'react'

/** Acts once for every new key, also when the table was out of sight for a while; never for an empty one. */
export function useOnceFor(key: string | number | boolean | null, act: () => void): void {
  const last = useRef<typeof key>(null)
  const actNow = useEffectEvent(act)
  useEffect(() => {
    if (key === last.current) return
    last.current = key
    if (key) actNow()
  }, [key])
}
