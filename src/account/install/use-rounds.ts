import { useEffect, useState } from 'react'

/** Goes from 0 to the last index and round again; a choice in between doesn't disturb the rhythm. */
export function useRounds(count: number, every: number): [index: number, choose: (index: number) => void] {
  const [index, setIndex] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => setIndex((shown) => (shown + 1) % count), every)
    return () => clearInterval(timer)
  }, [count, every])
  return [index, setIndex]
}
