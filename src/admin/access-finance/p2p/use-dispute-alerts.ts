import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { readAlert } from '@/admin/alerts/alert-records'
import { useAlertWords } from '@/admin/alerts/alert-telling'
import { disputeKeys } from '@/admin/disputes/dispute-reads'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { useStaff } from '@/core/session/staff-session'

const FLASHES_FOR = 5000
const MOST_CLOSES = 5

/** Counts from the first close; after the fifth in a row the page gives up. */
const retryDelay = (failures: number): number | null => {
  const closes = failures + 1
  return closes < MOST_CLOSES ? Math.min(3000 * 1.5 ** closes, 30_000) : null
}

/** Reads the disputes again when an alert names one, and answers which one it was for a few seconds. */
export function useDisputeAlerts(): string | null {
  const cache = useQueryClient()
  const { isSignedIn } = useStaff()
  const [isRefused, setRefused] = useState(false)
  const [flashedId, setFlashedId] = useState<string | null>(null)
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())

  useEffect(() => {
    const running = timers.current
    return () => running.forEach(clearTimeout)
  }, [])

  // The bell hears of it too, and tells it for both.
  useAlertWords(({ entityType, title, message, severity }) =>
    entityType === 'p2p_dispute'
      ? {
          title: title || 'Dispute Update',
          message: message || 'A dispute requires attention',
          variant: severity === 'critical' ? 'destructive' : undefined,
        }
      : undefined,
  )

  useRealtimeSocket({
    signIn: 'staff',
    enabled: isSignedIn && !isRefused,
    retry: retryDelay,
    onFrame: ({ type, data }) => {
      if (type === 'admin_auth_error') return setRefused(true)
      const alert = type === 'admin_alert' ? readAlert(data) : undefined
      if (alert?.entityType !== 'p2p_dispute') return
      for (const queryKey of [...disputeKeys, p2pStatsQuery.queryKey]) void cache.invalidateQueries({ queryKey })
      if (alert.entityId === '') return
      setFlashedId(alert.entityId)
      timers.current.add(setTimeout(() => setFlashedId(null), FLASHES_FOR))
    },
  })
  return flashedId
}
