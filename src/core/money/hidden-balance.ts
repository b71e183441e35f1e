import { useSyncExternalStore } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

const HIDE_KEY = 'hideBalance'
const switched = createSignal()
const isHidden = () => safeStorage.local.get(HIDE_KEY) === 'true'

function toggle(): void {
  safeStorage.local.set(HIDE_KEY, String(!isHidden()))
  switched.raise()
}

/** The one switch that hides the balance wherever it is shown. */
export function useHiddenBalance() {
  return { isHidden: useSyncExternalStore(switched.listen, isHidden), toggle }
}
