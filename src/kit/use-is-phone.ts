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

export function useIsPhone(): boolean {
  return useSyncExternalStore(phone.subscribe, phone.matches)
}

const wide = followed('(width >= 64rem)')

/** Whether a page has room for a column beside it. */
export function useIsWide(): boolean {
  return useSyncExternalStore(wide.subscribe, wide.matches)
}

const rooms = new Map<number, ReturnType<typeof followed>>()

function roomOf(width: number) {
  const room = rooms.get(width) ?? followed(`(width >= ${width}rem)`)
  rooms.set(width, room)
  return room
}

/** Whether a table of so many columns fits beside the navigation. From 80rem on every table is shown as one. */
export function useTableFits(columns: number): boolean {
  const { subscribe, matches } = roomOf(Math.min(20 + 7 * columns, 80))
  return useSyncExternalStore(subscribe, matches)
}
