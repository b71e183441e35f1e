import { useEffect, useState } from 'react'

/** True for so long after the key has changed, or until it is dismissed; never while the key is null. */
export function useBriefly(key: string | number | null, milliseconds: number): [isOn: boolean, dismiss: () => void] {
  const [passed, setPassed] = useState<string | number | null>(null)
  useEffect(() => {
    if (key === null) return undefined
    const timer = setTimeout(() => setPassed(key), milliseconds)
    return () => clearTimeout(timer)
  }, [key, milliseconds])
  return [key !== null && key !== passed, () => setPassed(key)]
}
