import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { readStoredToken } from '@/core/access/stored-token'
import { createMatchConnection } from '@/games/match/match-connection'
import type { MatchClient } from '@/games/match/match-records'

/** The session of one match: connected while the screen shows, and again after every gap. */
export function useGameWebSocket(sessionId: string | null): MatchClient {
  const { user, token } = useAuth()
  const playerId = user?.id
  const [connection] = useState(createMatchConnection)
  const state = useSyncExternalStore(connection.subscribe, connection.snapshot)

  // A layout effect: otherwise a table without a match would show for a moment.
  useLayoutEffect(() => connection.open(sessionId, readStoredToken()), [connection, sessionId, playerId])
  useEffect(() => connection.renewToken(token), [connection, token])

  useEffect(() => {
    const onVisible = () => {
      if (document.visibilityState === 'visible') connection.tell({ type: 'page-visible' })
    }
    const onOnline = () => connection.tell({ type: 'network-back' })
    document.addEventListener('visibilitychange', onVisible)
    window.addEventListener('online', onOnline)
    return () => {
      document.removeEventListener('visibilitychange', onVisible)
      window.removeEventListener('online', onOnline)
    }
  }, [connection])

  return { ...state, ...connection.actions }
}
