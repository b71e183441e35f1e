import { useEffect, useState } from 'react'

/**
 * On a cheap phone a page's own files and answers fill the line for seconds. What it can do without waits:
 * until it is drawn, or until the line is quiet too, where nobody misses the thing before a press.
 */
const MOMENTS = { drawn: 500, quiet: 3000 }

/** Answers what calls it off. */
export function afterPage(moment: keyof typeof MOMENTS, run: () => void): () => void {
  const timer = setTimeout(run, MOMENTS[moment])
  return () => clearTimeout(timer)
}

/** Turns true at that moment, for reads that a page can be drawn without. */
export function useAfterPage(moment: keyof typeof MOMENTS): boolean {
  const [isThere, arrive] = useState(false)
  useEffect(() => afterPage(moment, () => arrive(true)), [moment])
  return isThere
}
