import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'
import { askForNotices, showAlertNotice } from '@/admin/alerts/alert-notice'
import { alertMarkKeys, alertsQuery, changeAlertCount, MOST_LISTED } from '@/admin/alerts/alert-reads'
import { readAlert, readAlerts, severityLook } from '@/admin/alerts/alert-records'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { isRecord } from '@/core/records/read-values'
import { useStaff } from '@/core/session/staff-session'
import { playSound } from '@/core/sound/sound-settings'
import { toast } from '@/kit/toast-manager'

/** 1, 2, 4 and 8 seconds, then 10 for every later try. */
const retryDelay = (failures: number): number => Math.min(10_000, 500 * 2 ** Math.min(failures + 1, 8))

/** Keeps the list and the count of alerts current, and announces each new alert once. */
export function useNewAlerts(): void {
  const cache = useQueryClient()
  const { isSignedIn } = useStaff()
  const seen = useRef(new Set<string>())
  const { data: listed } = useQuery(alertsQuery)

  useEffect(() => {
    for (const { id } of listed ?? []) seen.current.add(id)
  }, [listed])
  useEffect(askForNotices, [])

  const announce = (data: unknown) => {
    const alert = readAlert(data)
    if (alert === undefined || seen.current.has(alert.id)) return
    seen.current.add(alert.id)
    cache.setQueryData(alertsQuery.queryKey, (held: unknown) =>
      [alert, ...readAlerts(held).filter(({ id }) => id !== alert.id)].slice(0, MOST_LISTED),
    )
    if (!alert.isRead) changeAlertCount(cache, (count) => count + 1)
    for (const queryKey of alertMarkKeys) void cache.invalidateQueries({ queryKey })
    playSound(severityLook(alert.severity).sound)
    toast({ title: alert.title, description: alert.message })
    showAlertNotice(alert)
  }

  const follow = (frame: Record<string, unknown>) => {
    if (frame.type === 'admin_alert') announce(frame.data)
    const { count } = frame
    if (frame.type === 'admin_alert_count' && typeof count === 'number') changeAlertCount(cache, () => count)
  }

  useRealtimeSocket({
    signIn: 'staff',
    enabled: isSignedIn,
    retry: retryDelay,
    onFrame: (frame: Frame) => {
      const frames = frame.type === 'batch' && Array.isArray(frame.messages) ? frame.messages : [frame]
      for (const each of frames.filter(isRecord)) follow(each)
    },
  })
}
