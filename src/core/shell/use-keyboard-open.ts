import { useSyncExternalStore } from 'react'

/** Browsers' own bars come and go too, but none is as high as a keyboard. */
const LOWEST_KEYBOARD = 150

let [width, tallest] = [0, 0]

/** Some browsers make the whole page lower, others only its visible part. */
function isKeyboardOpen(): boolean {
  const { visualViewport: visible } = window
  if (!visible || !matchMedia('(any-pointer: coarse)').matches) return false
  if (width !== innerWidth) [width, tallest] = [innerWidth, 0]
  tallest = Math.max(tallest, innerHeight)
  return (
    tallest - visible.height * visible.scale > LOWEST_KEYBOARD &&
    document.activeElement?.matches('input, textarea, [contenteditable]') === true
  )
}

function onResize(listener: () => void) {
  window.visualViewport?.addEventListener('resize', listener)
  return () => window.visualViewport?.removeEventListener('resize', listener)
}

export const useKeyboardOpen = () => useSyncExternalStore(onResize, isKeyboardOpen)
