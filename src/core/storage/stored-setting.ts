import { useSyncExternalStore } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

/** A remembered switch, in step at every place that shows it. Any stored text but "true" and "false" counts as `initial`. */
export function storedSetting(key: string, initial: boolean) {
  const changed = createSignal()
  const read = () => safeStorage.local.get(key) === String(!initial) ? !initial : initial
  const set = (value: boolean) => {
    safeStorage.local.set(key, String(value))
    changed.raise()
  }
  return {
    read,
    set,
    toggle: () => {
      set(!read())
      return read()
    },
    useValue: () => useSyncExternalStore(changed.listen, read),
  }
}
