import { useEffect, useState } from 'react'

/** A mark that goes by itself after so many milliseconds; a new one has its whole time. */
export function useMoment<Mark>(milliseconds: number) {
  const [moment, setMoment] = useState<{ mark: Mark } | null>(null)
  useEffect(() => {
    if (moment === null) return
    const timer = setTimeout(() => setMoment(null), milliseconds)
    return () => clearTimeout(timer)
  }, [moment, milliseconds])
  return [moment === null ? null : moment.mark, (mark: Mark) => setMoment({ mark })] as const
}
