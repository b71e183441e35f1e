/*
 * Connects the signed-in player to live notifications and shares the state through
 * `NotificationCenterContext`. Socket frames go to `followFrame`, and the counts come from two
 * hooks that get a longer time while the socket is connected. Opening a section's page leads,
 * after a delay, to the same `markSectionRead` that the context offers. It has to be rendered
 * inside `PopupNotificationProvider`, since otherwise `useDismissPopups` gives a function that
 * does nothing.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import { sendApiRequest } from '@/core/api/send-api-request'
import { afterPage } from '@/core/loading/after-page'
import { NotificationCenterContext } from '@/core/notifications/notification-center-context'
import { followFrame } from '@/core/notifications/notification-frames'
import { sectionOfPath } from '@/core/notifications/notification-sections'
import { dropPopupsTo } from '@/core/notifications/popup-notification'
import { loadPopupRegion, useDismissPopups } from '@/core/notifications/popup-provider'
import { createRecentNotifications } from '@/core/notifications/recent-notifications'
import { refreshNotifications } from '@/core/notifications/refresh-notifications'
import { clearSectionCount, useSectionCounts, useUnreadCount } from '@/core/notifications/unread-counts'
import { useNotificationSocket } from '@/core/notifications/use-notification-socket'
import { useWebPush } from '@/core/notifications/use-web-push'
import { useAuth } from '@/core/session/auth-provider'
import { onSessionUserChange } from '@/core/access/session-events'
import { useI18n } from '@/core/translation/i18n-provider'

/**
 * Milliseconds for which the path must stay the same; going on sooner clears the timer, and the
 * section stays unread.
 */
const READ_AFTER = 500
const MINUTE = 60_000

/**
 * A section that the player opens counts as read soon after; the page that the client started on doesn't. Players' news
 * are read with their conversations.
 */
function useReadOnNavigation(path: string, sectionCounts: Record<string, number>, markRead: (section: string) => void) {
  // Holds the path of the first render, which makes the effect's first run return early.
  const lastPath = useRef(path)
  // Effect events see the latest counts without being dependencies. If the counts were one, a
  // change within the 500 ms would clear the timer, and the new run would stop at the unchanged
  // path without starting another.
  const hasUnread = useEffectEvent((section: string) => (sectionCounts[section] ?? 0) > 0)
  const markSection = useEffectEvent(markRead)

  useEffect(() => {
    if (path === lastPath.current) return
    lastPath.current = path
    const section = sectionOfPath(path)
    // Asked once, at the navigation: news that arrives later on the same page starts no timer.
    if (section === null || section === 'chat' || !hasUnread(section)) return
    const timer = setTimeout(() => markSection(section), READ_AFTER)
    return () => clearTimeout(timer)
  }, [path])
}

/** A player's cards are nobody else's business on a shared device. */
function usePopupsOfOnePlayer(): void {
  const dismissAll = useDismissPopups()
  const dismiss = useEffectEvent(dismissAll)
  // Fetches the cards' code ahead of the first popup. A failed load is ignored here.
  useEffect(() => afterPage('drawn', () => void loadPopupRegion().catch(() => undefined)), [])
  useEffect(() => onSessionUserChange(() => dismiss()), [])
}

/** What reaches the signed-in player while it happens: announcements, counts and the match that begins. */
export function NotificationProvider({ children }: { children: ReactNode }) {
  const { token, user, refreshUser } = useAuth()
  const { language, t, localized } = useI18n()
  const [path] = useLocation()
  const [recent] = useState(createRecentNotifications)
  // Frames that come while `user` is null are dropped, since `followFrame` needs the player's id.
  const isConnected = useNotificationSocket({ token, user, path }, (frame) => {
    if (user !== null) followFrame(frame, { userId: user.id, language, t, localized, recent, refreshUser })
  })
  const unreadCount = useUnreadCount(isConnected ? MINUTE : 20_000)
  const sectionCounts = useSectionCounts(isConnected ? MINUTE : 30_000)

  // Clears the count only after the server has accepted the request. A failure is silent and
  // leaves the count as it was, so the next visit to the section tries again.
  const markSectionRead = (section: string) => {
    if ((sectionCounts[section] ?? 0) <= 0) return
    const show = () => {
      clearSectionCount(section)
      refreshNotifications()
    }
    sendApiRequest('POST', '/api/notifications/read-section', { section }).then(show, () => undefined)
  }
  useReadOnNavigation(path, sectionCounts, markSectionRead)
  useWebPush(token)
  usePopupsOfOnePlayer()
  // A card goes once the player is on the page that it leads to.
  useEffect(() => dropPopupsTo(path), [path])

  return (
    <NotificationCenterContext value={{ isConnected, unreadCount, sectionCounts, markSectionRead }}>
      {children}
    </NotificationCenterContext>
  )
}
