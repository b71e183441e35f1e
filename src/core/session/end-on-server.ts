import { nativeAwareFetch } from '@/core/api/native-aware-fetch'

const PAUSE = 30_000

/** Until the network is back, or until it is worth another try. */
function nextChance(): Promise<void> {
  return new Promise((resolve) => {
    const go = () => {
      clearTimeout(timer)
      window.removeEventListener('online', go)
      resolve()
    }
    const timer = setTimeout(go, PAUSE)
    window.addEventListener('online', go)
  })
}

/**
 * Ends a session that this device has left, repeated until the server has heard it. The token stays in memory only.
 * Where somebody else is signed in by then, that player's cookie stays out of it.
 */
export async function endOnServer(token: string, isSomebodyHere: () => boolean): Promise<void> {
  const isHeard = await nativeAwareFetch('/api/auth/logout', {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
    credentials: isSomebodyHere() ? 'omit' : 'same-origin',
    keepalive: true,
  }).then(
    ({ status }) => status < 500,
    () => false,
  )
  if (isHeard) return
  await nextChance()
  return endOnServer(token, isSomebodyHere)
}
