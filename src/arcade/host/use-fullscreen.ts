/*
 * Follows the browser's own fullscreen state instead of keeping a copy, so leaving with the Escape
 * key is noticed too.
 */
import { type RefObject, useSyncExternalStore } from 'react'

/**
 * Stays outside the hook: a new function on each render would make React subscribe anew each time.
 */
function subscribe(listener: () => void) {
  document.addEventListener('fullscreenchange', listener)
  return () => document.removeEventListener('fullscreenchange', listener)
}

const isFullscreen = () => document.fullscreenElement !== null
/** Where the browser refuses, the page stays as it is. */
const ignore = () => undefined

export function useFullscreen(container: RefObject<HTMLElement | null>) {
  const leaveFullscreen = () => {
    if (isFullscreen()) document.exitFullscreen().catch(ignore)
  }
  return {
    fullscreen: useSyncExternalStore(subscribe, isFullscreen),
    leaveFullscreen,
    toggleFullscreen: () => (isFullscreen() ? leaveFullscreen() : void container.current?.requestFullscreen().catch(ignore)),
  }
}
