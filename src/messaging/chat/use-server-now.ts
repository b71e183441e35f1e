import { useEffect, useState } from 'react'
import { serverNow } from '@/core/api/server-now'

/** The server's time, every second anew: for countdowns to a time that the server has set. */
export function useServerNow(): number {
  const [now, setNow] = useState(serverNow)
  useEffect(() => {
    const timer = setInterval(() => setNow(serverNow()), 1000)
    return () => clearInterval(timer)
  }, [])
  return now
}
