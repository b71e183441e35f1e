import { useEffect, useRef } from 'react'

const LONGEST_LOADING = 10_000

/** What the page has opened or chosen by itself keeps the focus, such as a field or a dialog. */
const isInPage = (held: Element | null) => held !== null && held.closest('main, [role=dialog], [role=alertdialog]') !== null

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
      const place = document.querySelector<HTMLElement>('main [data-page-focus]') ?? document.querySelector<HTMLElement>('main h1')
      if (place === null) return false
      if (isInPage(document.activeElement)) return true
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
