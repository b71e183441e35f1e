import { useEffect, useRef, useState } from 'react'
import { onNotificationsAllowed } from '@/core/native/startup-permissions'
import { cancelWebPush } from '@/core/session/cancel-web-push'
import { registerWebPush } from '@/core/notifications/web-push'
import { onSessionUserChange } from '@/core/access/session-events'

const REGISTERS_AFTER = 2000

/** Keeps the device reachable for the signed-in player, and for nobody who has left. */
export function useWebPush(token: string | null): void {
  const attempt = useRef<Promise<unknown> | null>(null)
  const [permissions, setPermissions] = useState(0)

  useEffect(() => onNotificationsAllowed(() => setPermissions((before) => before + 1)), [])

  useEffect(() => {
    if (token === null || attempt.current !== null) return
    const timer = setTimeout(() => {
      attempt.current = registerWebPush(token).finally(() => {
        attempt.current = null
      })
    }, REGISTERS_AFTER)
    return () => clearTimeout(timer)
  }, [token, permissions])

  useEffect(
    () =>
      // What is registered by then is cancelled with the session.
      onSessionUserChange(() => void attempt.current?.then(cancelWebPush)),
    [],
  )
}
