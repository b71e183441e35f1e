import { useEffect, useState } from 'react'

/** This device's time, once a second while something counts, in step with the moment since when it does. */
export function useNow(isCounting: boolean, since: number): number {
  const [now, setNow] = useState(Date.now)

  useEffect(() => {
    if (!isCounting) return undefined
    let next: ReturnType<typeof setTimeout>
    const tick = () => {
      const time = Date.now()
      setNow(time)
      // A little late, so that the second is over for certain.
      next = setTimeout(tick, 1010 - ((((time - since) % 1000) + 1000) % 1000))
    }
    tick()
    return () => clearTimeout(next)
  }, [isCounting, since])
  return now
}
