import { useSyncExternalStore } from 'react'
import { isRecord, recordOf, textOf } from '@/core/records/read-values'
import { ADMIN_USER_KEY, getAdminToken } from '@/core/session/staff-token'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

const KEY = 'jebo_console_inputs'

const changed = createSignal()
const stored = safeStorage.tab.readJson(KEY, isRecord)
const held = { owner: stored?.owner, texts: recordOf(stored?.texts) }

export const staffAtDevice = (): string => textOf(recordOf(safeStorage.local.readJson(ADMIN_USER_KEY, isRecord)).id)

/** Texts by their name. Another member of staff at the same device begins with none. */
function ownTexts(): Record<string, unknown> {
  // A late answer finds nobody, and leaves what is there for whoever signs in again.
  if (getAdminToken() === null) return {}
  const owner = staffAtDevice()
  if (held.owner !== owner) {
    Object.assign(held, { owner, texts: {} })
    safeStorage.tab.remove(KEY)
  }
  return held.texts
}

const keptText = (name: string): string => {
  const text = ownTexts()[name]
  return typeof text === 'string' ? text : ''
}

function keepText(name: string, text: string): void {
  const texts = ownTexts()
  if (text === '') delete texts[name]
  else texts[name] = text
  safeStorage.tab.writeJson(KEY, held)
  changed.raise()
}

/**
 * What somebody types in the console, by a name of its own: it outlives a hidden tab, the page and a reload. Whoever
 * sends it forgets it with the answer, `forgetText(name, sent)`, since the field may be gone by then.
 */
export function useKeptText(name: string): [text: string, change: (text: string) => void] {
  const text = useSyncExternalStore(changed.listen, () => keptText(name))
  return [text, (next) => keepText(name, next)]
}

/** What was typed since it was sent stays. */
export function forgetText(name: string, sent: string): void {
  if (keptText(name) === sent) keepText(name, '')
}
