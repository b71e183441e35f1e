import { useEffect, useLayoutEffect, useRef } from 'react'

/** A page opens at its top; going back finds it where it was left. */
export function useTopOfPage(path: string): void {
  const returnedTo = useRef<string | null>(location.pathname)

  useEffect(() => {
    const noteReturn = () => {
      returnedTo.current = location.pathname
    }
    window.addEventListener('popstate', noteReturn, { capture: true })
    return () => window.removeEventListener('popstate', noteReturn, { capture: true })
  }, [])

  useLayoutEffect(() => {
    if (returnedTo.current !== path) window.scrollTo(0, 0)
    returnedTo.current = null
  }, [path])
}
