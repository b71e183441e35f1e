import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'
import { askForNotices, showAlertNotice } from '@/admin/alerts/alert-notice'
import { alertMarkKeys, alertsQuery, changeAlertCount, MOST_LISTED, waitingLists } from '@/admin/alerts/alert-reads'
import { type AdminAlert, mostPressing, readAlert, readAlerts, severityLook } from '@/admin/alerts/alert-records'
import { type AlertTelling, wordsOfPage } from '@/admin/alerts/alert-telling'
import { readInTurn } from '@/admin/shared/read-in-turn'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { useRealtimeSocket } from '@/core/realtime/use-realtime-socket'
import { isRecord } from '@/core/records/read-values'
import { useStaff } from '@/core/session/staff-session'
import { playSound } from '@/core/sound/sound-settings'
import { dismissToast, toast } from '@/kit/toast-manager'

/** 1, 2, 4 and 8 seconds, then 10 for every later try. */
const retryDelay = (failures: number): number => Math.min(10_000, 500 * 2 ** Math.min(failures + 1, 8))

const refreshMarks = readInTurn(...alertMarkKeys.map((queryKey) => ({ queryKey })))

const refreshSupport = readInTurn(...['tickets', 'stats'].map((read) => ({ queryKey: [`/api/admin/support-chat/${read}`] })))

const usualWords = ({ id, title, message, severity, type }: AdminAlert): AlertTelling => ({
  title,
  message,
  sound: severityLook(severity).sound,
  noticeTitle: title,
  // When thirty players write to support, staff see one toast, with the newest message: thirty would cover the screen.
  tag: type === 'support_message' ? 'jebo-admin-support' : `jebo-admin-alert-${id}`,
})

/** Keeps the alerts and their count current, and announces each new one once; an open list needs no toast. */
export function useNewAlerts(isListOpen: boolean): void {
  const cache = useQueryClient()
  const { isSignedIn } = useStaff()
  const seen = useRef(new Set<string>())
  const { data: listed } = useQuery(alertsQuery)

  useEffect(() => {
    for (const { id } of listed ?? []) seen.current.add(id)
  }, [listed])
  useEffect(askForNotices, [])

  /** The last toasts: they go when the list opens, which they would cover on a phone. */
  const told = useRef<number[]>([])
  useEffect(() => {
    if (isListOpen) for (const id of told.current.splice(0)) dismissToast(id)
  }, [isListOpen])

  const announce = (data: unknown) => {
    const pushed = readAlert(data)
    if (pushed === undefined || seen.current.has(pushed.id)) return
    seen.current.add(pushed.id)
    const ownWords = wordsOfPage(pushed)
    const alert = ownWords === 'seen' ? { ...pushed, isRead: true } : pushed
    cache.setQueryData(alertsQuery.queryKey, (held: unknown) => {
      const others = readAlerts(held).filter(({ id }) => id !== alert.id)
      return [alert, ...mostPressing(others, MOST_LISTED - 1)]
    })
    if (!alert.isRead) changeAlertCount(cache, (count) => count + 1)
    refreshMarks()
    for (const queryKey of waitingLists.get(alert.entityType) ?? []) void cache.invalidateQueries({ queryKey })
    if (ownWords === 'seen') return
    const words = { ...usualWords(alert), ...ownWords }
    playSound(words.sound)
    const { title, message: description, variant, tag: of } = words
    if (!isListOpen) told.current = [...told.current.slice(-3), toast({ title, description, variant, of, isNews: true })]
    showAlertNotice(alert, words)
  }

  const follow = (frame: Record<string, unknown>) => {
    if (frame.type === 'admin_alert') announce(frame.data)
    // A colleague has answered a player, or closed the conversation.
    if (frame.type === 'support_message') refreshSupport()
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
