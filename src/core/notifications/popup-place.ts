import { useLayoutEffect } from 'react'

let titles = 0

/** Said by the title of every match: what is announced lies on it, one line at a time, and never on the board or the clocks. */
export function usePopupsOverTitle(): void {
  useLayoutEffect(() => {
    const { dataset } = document.documentElement
    titles += 1
    dataset.table = ''
    return () => {
      titles -= 1
      if (titles === 0) delete dataset.table
    }
  }, [])
}
