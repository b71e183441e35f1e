import { queryOptions, useQuery } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'
import { askApi } from '@/core/api/send-api-request'
import { isRecord } from '@/core/records/read-values'
import { onSessionUserChange } from '@/core/access/session-events'
import { safeStorage } from '@/core/storage/safe-storage'

const TOKEN_KEY = 'chat_unlock_token'
const EXPIRY_KEY = 'chat_unlock_expiry'
const LASTS = 1_800_000

/** Whether this tab was unlocked less than half an hour ago. */
export function isUnlockedHere(now = Date.now()): boolean {
  const expiry = safeStorage.tab.get(EXPIRY_KEY)
  return safeStorage.tab.get(TOKEN_KEY) !== null && expiry !== null && now < Number(expiry)
}

export function rememberUnlock(token: string, now: number): void {
  safeStorage.tab.set(TOKEN_KEY, token)
  safeStorage.tab.set(EXPIRY_KEY, String(now + LASTS))
}

export function forgetUnlock(): void {
  safeStorage.tab.remove(TOKEN_KEY)
  safeStorage.tab.remove(EXPIRY_KEY)
}

/** The next player of this tab has a PIN of their own. Belongs to the start: the chat itself may not be loaded by then. */
export function guardUnlock(): void {
  onSessionUserChange(forgetUnlock)
}

/** Everything that depends on the PIN is read anew under this key. */
export const PIN_STATUS = ['/api/chat/pin/status']

const lockRead = queryOptions({
  queryKey: [...PIN_STATUS, 'notices'],
  queryFn: async () => {
    const status = await askApi('GET', '/api/chat/pin/status')
    return isRecord(status) && status.pinEnabled === true && !isUnlockedHere()
  },
  staleTime: 60_000,
})

/** Whether a PIN hides the messages from whoever looks at the screen; also while that isn't known. */
export function useLockedChats(): boolean {
  const { data: isLocked = true } = useQuery(lockRead)
  return isLocked
}

export const areChatsLocked = (): Promise<boolean> => queryClient.fetchQuery(lockRead).catch(() => true)
