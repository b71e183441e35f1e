/*
 * Gives a world its starting notifications: two unread ones for player u-101, an announcement and
 * an approved deposit. The list is built from the world's clock, so the ages stay the same
 * whatever time that clock shows. Ids are random and differ from one run to the next.
 */
import { randomUUID } from 'node:crypto'
import { worldPart } from './world-part'

export interface UserNotification {
  id: string
  userId: string
  type: string
  priority: 'low' | 'normal' | 'high' | 'urgent'
  title: string
  titleAr?: string
  message: string
  messageAr?: string
  link?: string
  isRead: boolean
  createdAt: string
  /** A JSON object written as text. */
  metadata?: string
}

/** Newest first. */
export const notificationsOf = worldPart((world): UserNotification[] => {
  // An hour is 3,600,000 milliseconds. The entries below are 3 and 26 hours old and are written in
  // that order, since nothing here sorts them.
  const hoursAgo = (hours: number) => new Date(world.clock.now() - hours * 3_600_000).toISOString()
  return [
    {
      id: randomUUID(),
      userId: 'u-101',
      type: 'announcement',
      priority: 'normal',
      title: 'Weekend tournament',
      titleAr: 'بطولة نهاية الأسبوع',
      message: 'The backgammon cup starts on Friday at 20:00.',
      messageAr: 'تبدأ كأس الطاولة يوم الجمعة الساعة 20:00.',
      link: '/tournaments',
      isRead: false,
      createdAt: hoursAgo(3),
    },
    {
      id: randomUUID(),
      userId: 'u-101',
      type: 'transaction',
      priority: 'normal',
      title: 'Deposit approved',
      titleAr: 'تمت الموافقة على الإيداع',
      message: 'Your deposit of $50.00 is on your balance.',
      messageAr: 'أضيف إيداعك بقيمة 50.00 دولارًا إلى رصيدك.',
      link: '/wallet',
      isRead: false,
      createdAt: hoursAgo(26),
    },
  ]
})
