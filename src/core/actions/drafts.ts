import { useEffect, useState, useSyncExternalStore } from 'react'
import { isRecord, readText, recordOf, textOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { onPlayerLeft } from '@/core/access/session-events'
import { ADMIN_USER_KEY, getAdminToken, hasAdminAccessEnded, staffSignInChanged } from '@/core/access/staff-token'
import { currentSignIn } from '@/core/access/stored-token'
import { isPageLeft } from '@/core/storage/page-left'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

export type Draft<T> = [draft: T, change: (next: T | ((before: T) => T)) => void]

/** A form's older draft may lack a new field: the first values stand in. */
const completed = <T>(draft: unknown, initial: T): T =>
  (isRecord(initial) ? { ...initial, ...recordOf(draft) } : (draft ?? initial)) as T

/** What one person writes in this tab, by name. Whoever comes next begins with nothing. */
function draftsIn(key: string) {
  const changed = createSignal()
  const stored = safeStorage.tab.readJson(key, isRecord)
  let held = { owner: readText(stored?.owner), drafts: recordOf(stored?.drafts) }
  const unstored = new Set(['file', 'files'])

  function of(owner: string | undefined) {
    if (owner !== undefined && owner !== held.owner) held = { owner, drafts: {} }
    return held
  }

  function drop() {
    held = { owner: undefined, drafts: {} }
    safeStorage.tab.remove(key)
    changed.raise()
  }

  function keep(name: string, draft: unknown) {
    held.drafts = { ...held.drafts, [name]: draft }
    safeStorage.tab.set(key, JSON.stringify(held, (field, value) => (unstored.has(field) ? undefined : value)))
    changed.raise()
  }

  function useDrafts<T>(owner: string | undefined, name: string, initial: T, isStored = true): Draft<T> {
    const mine = useSyncExternalStore(changed.listen, () => of(owner))
    const draft = useSyncExternalStore(changed.listen, () => held.drafts[name])
    const change: Draft<T>[1] = (next) => {
      // A late answer to a player who has signed out: the next one's drafts stay as they are.
      if (mine !== held) return
      if (!isStored) unstored.add(name)
      keep(name, next instanceof Function ? next(completed(held.drafts[name], initial)) : next)
    }
    return [completed(draft, initial), change]
  }

  return { drop, of, keep, useDrafts, forget: (name: string) => keep(name, undefined) }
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
 * A state like `useState`'s for what a player writes: a whole form, or a text that stands alone. It outlives the page, a
 * reload and an ended session, until `forgetDraft(name)` after sending, or until that player signs out. Each `file` and
 * all `files` in it stay in memory, and so does all of a secret: `{ isStored: false }`.
 */
export const useDraft = <T = string>(name: string, initial: T, { isStored = true } = {}): Draft<T> =>
  players.useDrafts(useAuth().user?.id, name, initial, isStored)
export const forgetDraft = players.forget

/** The address at which a reload has found the player, until something of what stood open there is gone. A link begins anew. */
let reloadedPath = performance
  .getEntriesByType('navigation')
  .some((entry) => entry instanceof PerformanceNavigationTiming && entry.type !== 'navigate')
  ? location.pathname
  : undefined

/** For a dialog that a press opens: only what a reload has found open comes back as it was. */
export const beginAnew = (): void => void (reloadedPath = undefined)

/** `useState` that outlives a reload: phones reload the page while somebody pays in the bank's app or looks for a picture. */
export function useReloadedState<T>(field: string, initial: T) {
  // Another sign-in doesn't know of a payment on its way, and would pay it once more.
  const name = `${field} ${currentSignIn()}`
  const [kept, keep] = useDraft(name, initial)
  const [state, setState] = useState(() => (location.pathname === reloadedPath ? kept : initial))
  useEffect(() => {
    if (!isPageLeft()) keep(state)
  }, [state])
  useEffect(
    () => () => {
      reloadedPath = undefined
      forgetDraft(name)
    },
    [name],
  )
  return [state, setState] as const
}

/** The same for what staff write in the console. */
export const useStaffDraft = <T = string>(name: string, initial: T): Draft<T> =>
  staff.useDrafts(staffAtDevice(), name, initial)
export const forgetStaffDraft = staff.forget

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
