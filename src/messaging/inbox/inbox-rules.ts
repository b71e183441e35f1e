import type { UserNotification } from '@/core/notifications/user-notification'

export const TYPES = {
  announcement: ['Announcement', 'إعلان'],
  transaction: ['Transaction', 'معاملة'],
  security: ['Security', 'أمان'],
  promotion: ['Promotion', 'عرض'],
  system: ['System', 'نظام'],
  p2p: ['P2P', 'P2P'],
  id_verification: ['Verification', 'توثيق'],
  success: ['Success', 'نجاح'],
  warning: ['Warning', 'تنبيه'],
} as const

export type NotificationType = keyof typeof TYPES

export const isNotificationType = (type: string): type is NotificationType => Object.hasOwn(TYPES, type)

export interface InboxFilters {
  /** One type, or "all". */
  type: string
  /** "all", "unread" or "read". */
  status: string
  search: string
}

export const NO_FILTERS: InboxFilters = { type: 'all', status: 'all', search: '' }

export const isFiltered = ({ type, status, search }: InboxFilters) => type !== 'all' || status !== 'all' || search.trim() !== ''

/** The search looks at what is shown: `localized` answers the text of the interface's language. */
export function filterNotifications(
  notifications: readonly UserNotification[],
  { type, status, search }: InboxFilters,
  localized: (text: string, arabic: string) => string,
): UserNotification[] {
  const wanted = search.trim().toLowerCase()
  return notifications.filter((notification) => {
    if (type !== 'all' && notification.type !== type) return false
    if (status !== 'all' && notification.isRead !== (status === 'read')) return false
    const { title, titleAr, message, messageAr } = notification
    return [localized(title, titleAr), localized(message, messageAr)].some((text) => text.toLowerCase().includes(wanted))
  })
}

const DAYS = ['today', 'yesterday', 'older'] as const
type Day = (typeof DAYS)[number]

/** By the device's local days; a date that can't be read counts as an old one. */
export function groupByDay(notifications: readonly UserNotification[], now: number): [Day, UserNotification[]][] {
  const date = new Date(now)
  const today = new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime()
  const yesterday = new Date(date.getFullYear(), date.getMonth(), date.getDate() - 1).getTime()
  const dayOf = ({ createdAt }: UserNotification): Day => {
    const time = Date.parse(createdAt)
    if (time >= today) return 'today'
    return time >= yesterday ? 'yesterday' : 'older'
  }
  return DAYS.flatMap((day) => {
    const group = notifications.filter((notification) => dayOf(notification) === day)
    return group.length === 0 ? [] : [[day, group] satisfies [Day, UserNotification[]]]
  })
}
