import { useEffect, useRef } from 'react'

const LONGEST_LOADING = 10_000

const isMatch = (path: string) => /^\/(game|challenge)\//.test(path)

/**
 * After a change of page the keyboard goes on from its heading, which is read out; in a match from the board. Left in the
 * navigation, it would need dozens of presses, and nobody who can't see it would know that the page has changed.
 */
export function usePageFocus(path: string): void {
  const isFirst = useRef(true)

  useEffect(() => {
    if (isFirst.current) {
      isFirst.current = false
      return
    }
    const focusPage = () => {
      const place = document.querySelector<HTMLElement>(isMatch(path) ? 'main [data-board]' : 'main h1')
      const held = document.activeElement
      // What the page has chosen by itself keeps the focus, such as a field; a dialog has it until it closes.
      if (place === null || held?.closest('[role=dialog], [role=alertdialog]')) return false
      if (held?.closest('main')) return true
      if (!place.hasAttribute('tabindex')) place.tabIndex = -1
      place.focus({ preventScroll: true })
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
  }, [path])
}
