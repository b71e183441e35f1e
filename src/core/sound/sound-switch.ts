import { safeStorage } from '@/core/storage/safe-storage'

/** A stored on/off switch for sounds: on, unless the stored text is exactly "false". */
export function soundSwitch(key: string) {
  const isEnabled = () => safeStorage.local.get(key) !== 'false'
  const toggle = () => {
    const next = !isEnabled()
    safeStorage.local.set(key, String(next))
    return next
  }
  return { isEnabled, toggle }
}
