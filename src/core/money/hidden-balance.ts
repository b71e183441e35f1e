import { useSyncExternalStore } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'

const HIDE_KEY = 'hideBalance'
const listeners = new Set<() => void>()

function subscribe(listener: () => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

const isHidden = () => safeStorage.local.get(HIDE_KEY) === 'true'

function toggle(): void {
  safeStorage.local.set(HIDE_KEY, String(!isHidden()))
  for (const listener of listeners) listener()
}

/** The one switch that hides the balance wherever it is shown. */
export function useHiddenBalance() {
  return { isHidden: useSyncExternalStore(subscribe, isHidden), toggle }
}
