import { useSyncExternalStore } from 'react'

/** Browsers' own bars come and go too, but none is as high as a keyboard. */
const LOWEST_KEYBOARD = 150

let [width, tallest] = [0, 0]
let isOpen = false

/** Some browsers make the whole page lower, others only its visible part. */
function look(): void {
  const { visualViewport: visible } = window
  if (!visible || !matchMedia('(any-pointer: coarse)').matches) return
  if (width !== innerWidth) [width, tallest] = [innerWidth, 0]
  tallest = Math.max(tallest, innerHeight)
  isOpen =
    tallest - visible.height * visible.scale > LOWEST_KEYBOARD &&
    document.activeElement?.matches('input, textarea, [contenteditable]') === true
}

/** Reading the window's size forces a layout of the page, so it waits for the first one, and then for each resize. */
function onResize(listener: () => void) {
  requestAnimationFrame(() => setTimeout(look))
  const follow = () => {
    look()
    listener()
  }
  window.visualViewport?.addEventListener('resize', follow)
  return () => {
    window.visualViewport?.removeEventListener('resize', follow)
    isOpen = false
  }
}

export const useKeyboardOpen = () => useSyncExternalStore(onResize, () => isOpen)
