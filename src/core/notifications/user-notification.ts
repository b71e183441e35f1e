import { isRecord, recordOf, shownText } from '@/core/records/read-values'
import { shortened } from '@/core/helpers/shortened'
import type { I18n } from '@/core/translation/i18n-provider'
import { withoutOverrides } from '@/core/translation/isolated'

const PRIORITIES = ['low', 'normal', 'high', 'urgent'] as const

export type Priority = (typeof PRIORITIES)[number]

export interface UserNotification {
  id: string
  type: string
  priority: Priority
  title: string
  titleAr: string
  message: string
  messageAr: string
  /** As the server sent it: only a safe internal link is ever followed. */
  link: string
  isRead: boolean
  createdAt: string
  metadata: Record<string, unknown>
}

export function readPriority(value: unknown): Priority {
  return PRIORITIES.find((priority) => priority === value) ?? 'normal'
}

/** Metadata is a JSON object written as text. */
function readMetadata(text: unknown): Record<string, unknown> {
  if (typeof text !== 'string') return {}
  try {
    const metadata: unknown = JSON.parse(text)
    return recordOf(metadata)
  } catch {
    return {}
  }
}

export const isFromPlayer = ({ metadata }: Pick<UserNotification, 'metadata'>) => metadata.event === 'chat_message'

/**
 * With the texts to show. A player may be called "Support": a chat message says that a player has sent it. While a PIN
 * locks the chats, it says neither who nor what.
 */
export function shownNotification(notification: UserNotification, t: I18n['t'], areChatsLocked: boolean): UserNotification {
  if (!isFromPlayer(notification)) return notification
  const { title, titleAr } = notification
  if (areChatsLocked) return { ...notification, title: t('notifications.newFromPlayer'), titleAr: '', message: '', messageAr: '' }
  const signed = (name: string) => t('notifications.fromPlayer', { name })
  return { ...notification, title: signed(title), titleAr: signed(titleAr || title) }
}

/** The platform's sentences hold names that players chose. */
const lineOf = (text: unknown) => shortened(withoutOverrides(shownText(text)))

export function readNotification(record: Record<string, unknown>): UserNotification {
  return {
    id: shownText(record.id),
    type: shownText(record.type) || 'system',
    priority: readPriority(record.priority),
    title: lineOf(record.title),
    titleAr: lineOf(record.titleAr),
    message: lineOf(record.message),
    messageAr: lineOf(record.messageAr),
    link: shownText(record.link),
    isRead: record.isRead === true,
    createdAt: shownText(record.createdAt),
    metadata: readMetadata(record.metadata),
  }
}

export function readNotifications(answer: unknown): UserNotification[] {
  return Array.isArray(answer) ? answer.filter(isRecord).map(readNotification) : []
}
