import { toSafeInternalPath } from '@/core/links/internal-links'
import { vibrate } from '@/core/native/vibrate'
import { areChatsLocked } from '@/core/notifications/chat-lock'
import { raisePopup } from '@/core/notifications/popup-notification'
import { popupDuration, soundOf, vibration } from '@/core/notifications/presentation-rules'
import { showSystemNotification } from '@/core/notifications/system-notification'
import { isFromPlayer, shownNotification, type UserNotification } from '@/core/notifications/user-notification'
import { playSound } from '@/core/sound/sound-settings'
import type { I18n } from '@/core/translation/i18n-provider'

const ANNOUNCED_FOR = 5000
let announcedAt = -Infinity

/** Whether the player has just heard of something new: the bell needn't say it again. */
export const wasJustAnnounced = () => Date.now() - announcedAt < ANNOUNCED_FOR

export function noteAnnouncement(): void {
  announcedAt = Date.now()
}

/** Lets the player hear, see and feel a new notification. */
export function presentNotification(notification: UserNotification, { language, t }: Pick<I18n, 'language' | 't'>): void {
  noteAnnouncement()
  playSound(soundOf(notification))
  vibrate(vibration[notification.priority])
  if (!isFromPlayer(notification)) show(notification, language)
  else void areChatsLocked().then((isLocked) => show(shownNotification(notification, t, isLocked), language))
}

function show(notification: UserNotification, language: string): void {
  const { type, priority, title, titleAr, message, messageAr, link } = notification
  raisePopup({
    type,
    priority,
    title,
    titleAr: titleAr || title,
    message,
    messageAr: messageAr || message,
    link: toSafeInternalPath(link) ?? undefined,
    duration: popupDuration[priority],
  })
  showSystemNotification(notification, language)
}
