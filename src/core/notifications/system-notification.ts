import { openInternalLink, toSafeInternalPath } from '@/core/links/internal-links'
import type { Priority, UserNotification } from '@/core/notifications/user-notification'

const ICON = '/icons/jebo-gaming-logo-192x192.png'
const BADGE = '/icons/jebo-gaming-logo-96x96.png'
const SHOWN_FOR = 8000

const vibration: Record<Priority, number[]> = {
  low: [150, 80, 150],
  normal: [150, 80, 150],
  high: [200, 100, 200],
  urgent: [200, 80, 200, 80, 200],
}

/** The texts are Arabic or English, whatever the interface speaks. */
const textDirection = (language: string) => (language === 'ar' ? 'rtl' : 'ltr')

/** False where no worker controls the page. */
function showThroughWorker(title: string, options: object): boolean {
  const worker = 'serviceWorker' in navigator ? navigator.serviceWorker.controller : null
  worker?.postMessage({ type: 'SHOW_NOTIFICATION', title, options })
  return worker !== null
}

function showFromPage(title: string, options: NotificationOptions, link: string): void {
  const shown = new Notification(title, options)
  shown.onclick = () => {
    window.focus()
    openInternalLink(link)
    shown.close()
  }
  setTimeout(() => shown.close(), SHOWN_FOR)
}

type Shown = Omit<UserNotification, 'isRead' | 'createdAt' | 'metadata'>

/** Tells the player through the system as well, where that was allowed before. */
export function showSystemNotification(notification: Shown, language: string): void {
  const { id, type, priority, link } = notification
  const title = (language === 'ar' && notification.titleAr) || notification.title
  const body = (language === 'ar' && notification.messageAr) || notification.message
  const requireInteraction = priority === 'urgent'
  try {
    if (!('Notification' in window) || Notification.permission !== 'granted') return
    const isShown = showThroughWorker(title, {
      body,
      icon: ICON,
      badge: BADGE,
      tag: `jebo-${type}-${id}`,
      renotify: true,
      requireInteraction,
      vibrate: vibration[priority],
      data: { url: toSafeInternalPath(link) ?? '/', notificationType: type, soundType: type },
      dir: textDirection(language),
      lang: language || 'en',
      silent: false,
      timestamp: Date.now(),
    })
    if (!isShown) showFromPage(title, { body, icon: ICON, tag: `jebo-${id}`, requireInteraction }, link)
  } catch {
    // Some phones refuse notifications from a page; the popup has told the player.
  }
}

export function showSupportReply(title: string, body: string, language: string): void {
  showThroughWorker(title, {
    body,
    icon: ICON,
    badge: BADGE,
    tag: 'jebo-support-reply',
    vibrate: [200, 100, 200],
    data: { url: '/', notificationType: 'support' },
    dir: textDirection(language),
    lang: language || 'ar',
  })
}
