import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { getAdminToken } from '@/core/access/staff-token'
import { createRealtimeSocket, type Frame, type RealtimeSocket, type RealtimeSocketOptions } from '@/core/realtime/create-realtime-socket'
import { useAuth } from '@/core/session/auth-provider'
import { readStoredToken } from '@/core/access/stored-token'

const signInFrames = {
  player: () => ({ type: 'auth', token: readStoredToken() }),
  staff: () => ({ type: 'admin_auth', token: getAdminToken() }),
  nobody: () => null,
}

interface RealtimeSocketSettings {
  /** Who the first frame says is there. */
  signIn: keyof typeof signInFrames
  enabled: boolean
  /** The wait before the next try after a lost connection, in milliseconds; null gives up. */
  retry: RealtimeSocketOptions['retryDelay']
  onFrame: (frame: Frame) => void
  /** Runs after the sign-in frame of every connection. */
  onOpen?: (send: RealtimeSocket['send']) => void
  /** The connection begins anew when this changes. */
  renewedBy?: string | number | null
}

/**
 * A connection to "/ws" for as long as the page needs it. It lasts through renewed tokens and re-read users,
 * and begins anew for another player. `send` answers whether the frame went out.
 */
export function useRealtimeSocket({ signIn, enabled, retry, onFrame, onOpen, renewedBy }: RealtimeSocketSettings) {
  const { user } = useAuth()
  const playerId = signIn === 'player' ? user?.id : undefined
  const isWanted = enabled && (signIn !== 'player' || playerId !== undefined)
  const [isOpen, setOpen] = useState(false)
  const socket = useRef<RealtimeSocket | null>(null)
  const receive = useEffectEvent(onFrame)
  const delay = useEffectEvent(retry)
  const opened = useEffectEvent((send: RealtimeSocket['send']) => onOpen?.(send))

  useEffect(() => {
    if (!isWanted) return
    const connection = createRealtimeSocket({
      path: '/ws',
      onOpen: ({ send }) => {
        const first = signInFrames[signIn]()
        if (first !== null) send(first)
        opened(send)
      },
      onFrame: (frame) => receive(frame),
      retryDelay: (failures, closeCode) => delay(failures, closeCode),
      onStatus: (status) => setOpen(status === 'open'),
      question: signInFrames[signIn],
    })
    socket.current = connection
    connection.connect()
    return () => {
      socket.current = null
      connection.close()
    }
  }, [signIn, isWanted, playerId, renewedBy])

  return {
    isOpen,
    send: (frame: object) => socket.current?.send(frame) ?? false,
    /** Tries at once where a wait is running or the tries have ended; an open connection stays as it is. */
    connect: () => socket.current?.connect(),
  }
}
