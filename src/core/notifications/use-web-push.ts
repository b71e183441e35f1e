import { useEffect, useRef } from 'react'
import { cancelWebPush, registerWebPush } from '@/core/notifications/web-push'
import { onSessionUserChange } from '@/core/session/session-events'

const ASKS_AFTER = 2000

/** Keeps the device reachable for the signed-in player, and for nobody who has left. */
export function useWebPush(token: string | null): void {
  const attempt = useRef<Promise<unknown> | null>(null)

  useEffect(() => {
    if (token === null || attempt.current !== null) return
    const timer = setTimeout(() => {
      attempt.current = registerWebPush(token).finally(() => {
        attempt.current = null
      })
    }, ASKS_AFTER)
    return () => clearTimeout(timer)
  }, [token])

  useEffect(
    () =>
      onSessionUserChange(() => {
        void cancelWebPush()
        void attempt.current?.then(cancelWebPush)
      }),
    [],
  )
}
