import { isRecord, shownText } from '@/core/records/read-values'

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
    return isRecord(metadata) ? metadata : {}
  } catch {
    return {}
  }
}

export function readNotification(record: Record<string, unknown>): UserNotification {
  return {
    id: shownText(record.id),
    type: shownText(record.type) || 'system',
    priority: readPriority(record.priority),
    title: shownText(record.title),
    titleAr: shownText(record.titleAr),
    message: shownText(record.message),
    messageAr: shownText(record.messageAr),
    link: shownText(record.link),
    isRead: record.isRead === true,
    createdAt: shownText(record.createdAt),
    metadata: readMetadata(record.metadata),
  }
}

export function readNotifications(answer: unknown): UserNotification[] {
  return Array.isArray(answer) ? answer.filter(isRecord).map(readNotification) : []
}
