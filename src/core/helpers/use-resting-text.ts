import { useEffect, useState } from 'react'

const RESTS = 250

/** The typed text without its outer blanks, once somebody has stopped typing: for searches that ask the server. */
export function useRestingText(typed: string): string {
  const [resting, setResting] = useState(typed.trim())
  useEffect(() => {
    const timer = setTimeout(() => setResting(typed.trim()), RESTS)
    return () => clearTimeout(timer)
  }, [typed])
  return resting
}
