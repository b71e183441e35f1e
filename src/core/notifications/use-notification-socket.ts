import { useEffect, useEffectEvent, useRef } from 'react'
import { reconnectDelay } from '@/core/notifications/reconnect-delay'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import type { User } from '@/core/session/user'

interface Player {
  token: string | null
  user: User | null
  path: string
}

/** The connection that carries the player's notifications; answers whether it is open. */
export function useNotificationSocket({ token, user, path }: Player, onFrame: (frame: Frame) => void): boolean {
  /** Outlives a change of the token: only an open connection ends the count. */
  const failures = useRef(0)
  const { isOpen, connect } = useRealtimeSocket({
    signIn: 'player',
    enabled: token !== null,
    renewedBy: token,
    retry: () => {
      const delay = reconnectDelay(failures.current)
      failures.current += 1
      return delay
    },
    onOpen: () => {
      failures.current = 0
    },
    onFrame,
  })
  const tryAgain = useEffectEvent(connect)

  // A sign of life from the player or the session is worth another try.
  useEffect(() => tryAgain(), [user, path])
  return isOpen
}
