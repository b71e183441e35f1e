import { useLayoutEffect } from 'react'

let titles = 0

/** For the title of a match: notifications lie over it, one line at a time, and never over the board or the clocks. */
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
