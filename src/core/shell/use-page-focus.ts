import { useEffect, useRef } from 'react'
import { moveFocus } from '@/kit/move-focus'

const LONGEST_LOADING = 10_000

const isMatch = (path: string) => /^\/(game|challenge)\//.test(path)

/**
 * After a change of page, or of who is signed in, the keyboard goes on from the heading, which is read out; in a match from
 * the board. Left in the navigation, it would need dozens of presses, and nobody who can't see it would know of the change.
 */
export function usePageFocus(path: string, player: string | null | undefined): void {
  const isFirst = useRef(true)

  useEffect(() => {
    // Nobody knows yet who is here.
    if (player === undefined) return
    const isLoaded = isFirst.current
    isFirst.current = false
    if (isLoaded && !isMatch(path)) return
    const focusPage = () => {
      const place = document.querySelector<HTMLElement>(isMatch(path) ? 'main [data-board]' : 'main h1')
      const held = document.activeElement
      // A dialog has the focus until it closes; what the page has chosen by itself keeps it.
      if (place === null || held?.closest('[role=dialog], [role=alertdialog]')) return false
      if (!held?.closest('main')) moveFocus(place)
      return true
    }
    if (focusPage()) return
    const observer = new MutationObserver(() => focusPage() && observer.disconnect())
    observer.observe(document.body, { childList: true, subtree: true })
    const timer = setTimeout(() => observer.disconnect(), LONGEST_LOADING)
    return () => {
      observer.disconnect()
      clearTimeout(timer)
    }
  }, [path, player])
}
