import { CircleAlert, Info, type LucideIcon, TriangleAlert } from 'lucide-react'
import type { ComponentProps } from 'react'
import { isRecord, readList, shownText, textOf } from '@/core/records/read-values'
import type { Badge } from '@/kit/badge'
import type { Tone } from '@/kit/tone-style'

/** Something that needs a member of staff. */
export interface AdminAlert {
  id: string
  title: string
  message: string
  messageAr: string
  severity: string
  isRead: boolean
  /** An address of the console, or empty. */
  deepLink: string
  createdAt: string
  entityType: string
  entityId: string
  type: string
}

/** Many servers name the page alone, and the ticket beside it. */
const ticketLink = (id: string) => `/admin/chat-management?${new URLSearchParams({ tab: 'support', ticket: id })}`

export function readAlert(value: unknown): AdminAlert | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  const [type, entityId] = [textOf(value.type), textOf(value.entityId)]
  return {
    id: textOf(value.id),
    title: shownText(value.title),
    message: shownText(value.message),
    messageAr: shownText(value.messageAr),
    severity: textOf(value.severity),
    isRead: value.isRead === true,
    deepLink: type === 'support_message' && entityId !== '' ? ticketLink(entityId) : textOf(value.deepLink),
    createdAt: textOf(value.createdAt),
    entityType: textOf(value.entityType),
    entityId,
    type,
  }
}

export const readAlerts = (value: unknown): AdminAlert[] => readList(value, readAlert)

const weight = ({ isRead, severity }: AdminAlert) => (isRead ? 0 : severityLook(severity) === info ? 1 : 2)

/** So many of them, in their order. What was read makes room first, then plain news: no chatter pushes a warning out. */
export function mostPressing(alerts: readonly AdminAlert[], most: number): AdminAlert[] {
  const kept = new Set(alerts.toSorted((one, other) => weight(other) - weight(one)).slice(0, most))
  return alerts.filter((alert) => kept.has(alert))
}

interface SeverityLook {
  icon: LucideIcon
  tone: Tone
  tag: ComponentProps<typeof Badge>['variant']
  sound: string
}

const info: SeverityLook = { icon: Info, tone: 'info', tag: 'outline', sound: 'notification' }

const severityLooks: Readonly<Record<string, SeverityLook>> = {
  urgent: { icon: CircleAlert, tone: 'destructive', tag: 'destructive', sound: 'urgent_alarm' },
  critical: { icon: TriangleAlert, tone: 'warning', tag: 'destructive', sound: 'security_alert' },
  warning: { icon: TriangleAlert, tone: 'warning', tag: 'secondary', sound: 'support' },
  info,
}

export const severityLook = (severity: string): SeverityLook =>
  (Object.hasOwn(severityLooks, severity) && severityLooks[severity]) || info
