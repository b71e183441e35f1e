import { useReducer, useSyncExternalStore } from 'react'
import { isRecord, readText, recordOf, textOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { onPlayerLeft } from '@/core/session/session-events'
import { ADMIN_USER_KEY, getAdminToken, hasAdminAccessEnded, staffSignInChanged } from '@/core/session/staff-token'
import { withoutSent } from '@/core/shared/without-sent'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

type Change<T> = (next: T | ((before: T) => T)) => void

/** One person's drafts in this tab, by name. Whoever comes next begins with none. */
function draftsIn(key: string) {
  const changed = createSignal()
  const stored = safeStorage.tab.readJson(key, isRecord)
  let held = { owner: readText(stored?.owner), drafts: recordOf(stored?.drafts) }
  /** Secrets, and files that would fill the storage. */
  const unstored = new Set<string>()

  function drop() {
    held = { owner: undefined, drafts: {} }
    safeStorage.tab.remove(key)
    changed.raise()
  }

  function of(owner: string | undefined) {
    if (owner !== undefined && held.owner !== owner) {
      if (held.owner !== undefined) safeStorage.tab.remove(key)
      held = { owner, drafts: held.owner === undefined ? held.drafts : {} }
    }
    return held
  }

  function keep(name: string, draft: unknown) {
    const { [name]: _, ...others } = held.drafts
    held.drafts = draft === undefined ? others : { ...others, [name]: draft }
    const drafts = Object.fromEntries(Object.entries(held.drafts).filter(([each]) => !unstored.has(each)))
    safeStorage.tab.writeJson(key, { owner: held.owner, drafts })
    // Later: a page may put its form right while it is drawn, and what follows an answer still reads what was sent.
    setTimeout(changed.raise)
  }

  function useDrafts<T>(owner: string | undefined, name: string, initial: T, isStored: boolean): [T, Change<T>] {
    const mine = useSyncExternalStore(changed.listen, () => of(owner))
    const read = () => (held.drafts[name] ?? initial) as T
    const draft = useSyncExternalStore(changed.listen, () => held.drafts[name]) ?? initial
    const [, draw] = useReducer((times: number) => times + 1, 0)
    const change: Change<T> = (next) => {
      // What comes late from somebody who has left isn't for the next one.
      if (mine !== held) return
      if (!isStored) unstored.add(name)
      const value = next instanceof Function ? next(read()) : next
      keep(name, value === initial ? undefined : value)
      draw()
    }
    return [draft as T, change]
  }

  /** Once it has been sent, wherever its field is by then. What was typed meanwhile stays. */
  function forget(name: string, sent?: unknown) {
    const draft = held.drafts[name]
    if (typeof draft === 'string' && typeof sent === 'string') keep(name, withoutSent(draft, sent) || undefined)
    else if (sent === undefined || draft === sent) keep(name, undefined)
  }

  return { drop, of, keep, useDrafts, forget }
}

const players = draftsIn('jebo_drafts')
const staff = draftsIn('jebo_console_inputs')

onPlayerLeft(players.drop)

function followStaff() {
  if (getAdminToken() === null && !hasAdminAccessEnded()) staff.drop()
}
staffSignInChanged.listen(followStaff)
// Other tabs share the sign-in, and its end.
globalThis.addEventListener?.('storage', followStaff)

export const staffAtDevice = (): string => textOf(recordOf(safeStorage.local.readJson(ADMIN_USER_KEY, isRecord)).id)

/**
 * A state like `useState`'s for what a player types: by a name that tells its record, it outlives the page, a reload and
 * an ended session, until that player signs out. Whoever sends it calls `forgetDraft(name, sent)` with the answer.
 * Passwords, codes, account numbers and files stay in memory: `{ isStored: false }`.
 */
export function useDraft<T = string>(name: string, initial: T, { isStored = true } = {}): [T, Change<T>] {
  return players.useDrafts(useAuth().user?.id, name, initial, isStored)
}
export const forgetDraft = players.forget

/** The messages that a player has begun, by whom they are for: the chat outlives its components. */
export const begunMessages = {
  of: (playerId: string) =>
    (playerId === '' ? {} : recordOf(players.of(playerId).drafts['messages'])) as Readonly<Record<string, string>>,
  keep: (playerId: string, texts: Readonly<Record<string, string>>) => {
    if (playerId === '') return
    players.of(playerId)
    players.keep('messages', texts)
  },
}

/** The same for what staff type in the console. */
export function useStaffDraft<T = string>(name: string, initial: T): [T, Change<T>] {
  return staff.useDrafts(staffAtDevice(), name, initial, true)
}
export const forgetStaffDraft = staff.forget
