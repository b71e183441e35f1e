import type { AdminAlert } from '@/admin/alerts/alert-records'
import type { AlertTelling } from '@/admin/alerts/alert-telling'
import { openAlertDeepLink } from '@/admin/alerts/open-alert-deep-link'

const SHOWN_FOR = 15_000

/** What closes each notice, by its tag: a newer notice with the same tag mustn't be closed by the older one's timer. */
const ends = new Map<string, ReturnType<typeof setTimeout>>()

export function askForNotices(): void {
  if (!('Notification' in window) || Notification.permission !== 'default') return
  const ask = () => void Notification.requestPermission().catch(() => undefined)
  // Firefox and Safari show the question after a press only.
  if (navigator.userActivation?.isActive === false) addEventListener('click', ask, { once: true })
  else ask()
}

/** Tells through the system, where that is allowed. */
export function showAlertNotice({ deepLink }: AdminAlert, { noticeTitle, tag, message }: AlertTelling): void {
  if (!('Notification' in window) || Notification.permission !== 'granted' || noticeTitle === '') return
  try {
    const notice = new Notification(noticeTitle, {
      body: message,
      icon: '/icons/jebo-gaming-logo-192x192.png',
      tag,
      requireInteraction: true,
    })
    notice.onclick = () => {
      window.focus()
      openAlertDeepLink(deepLink)
      notice.close()
    }
    clearTimeout(ends.get(tag))
    ends.set(
      tag,
      setTimeout(() => notice.close(), SHOWN_FOR),
    )
  } catch {
    // Some phones refuse notices from a page; the toast has told.
  }
}
