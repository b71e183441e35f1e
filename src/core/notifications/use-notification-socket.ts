import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { reconnectDelay } from '@/core/notifications/reconnect-delay'
import { createRealtimeSocket, type Frame, type RealtimeSocket } from '@/core/realtime/create-realtime-socket'
import type { User } from '@/core/session/user'

interface Player {
  token: string | null
  user: User | null
  path: string
}

/** The connection that carries the player's notifications; answers whether it is open. */
export function useNotificationSocket({ token, user, path }: Player, onFrame: (frame: Frame) => void): boolean {
  const [isConnected, setConnected] = useState(false)
  const socket = useRef<RealtimeSocket | null>(null)
  /** Outlives a change of the token: only an open connection ends the count. */
  const failures = useRef(0)
  const receive = useEffectEvent(onFrame)
  const hasUser = user !== null

  useEffect(() => {
    if (token === null || !hasUser) return
    const connection = createRealtimeSocket({
      path: '/ws',
      onOpen: (opened) => {
        failures.current = 0
        opened.send({ type: 'auth', token })
      },
      onFrame: (frame) => receive(frame),
      retryDelay: () => {
        const delay = reconnectDelay(failures.current)
        failures.current += 1
        return delay
      },
      onStatus: (status) => setConnected(status === 'open'),
    })
    socket.current = connection
    connection.connect()
    return () => {
      socket.current = null
      connection.close()
    }
  }, [token, hasUser])

  // A sign of life from the player or the session is worth another try; an open connection stays as it is.
  useEffect(() => socket.current?.connect(), [user, path])
  return isConnected
}
