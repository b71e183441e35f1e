import { useSyncExternalStore } from 'react'

function followed(query: string) {
  const media = matchMedia(query)
  const subscribe = (listener: () => void) => {
    media.addEventListener('change', listener)
    return () => media.removeEventListener('change', listener)
  }
  return { subscribe, matches: () => media.matches }
}

// Held sideways it is still a phone; its height alone would catch a tablet with an open keyboard.
const phone = followed('(width < 768px), (height <= 500px) and (width <= 960px)')
const wide = followed('(width >= 64rem)')

export function useIsPhone(): boolean {
  return useSyncExternalStore(phone.subscribe, phone.matches)
}

/** Room for a table of many columns beside the navigation. */
export function useIsWide(): boolean {
  return useSyncExternalStore(wide.subscribe, wide.matches)
}
