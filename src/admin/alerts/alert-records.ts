import { CircleAlert, Info, type LucideIcon, TriangleAlert } from 'lucide-react'
import type { ComponentProps } from 'react'
import { isRecord, type Read, readList, shownText, textOf } from '@/core/records/read-values'
import type { Badge } from '@/kit/badge'
import type { Tone } from '@/kit/tone-style'

/** The alert of a message to support links to the page alone; its ticket is named in `entityId`. */
const ticketLink = (id: string) => `/admin/chat-management?${new URLSearchParams({ tab: 'support', ticket: id })}`

export function readAlert(value: unknown) {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  const [type, entityId] = [textOf(value.type), textOf(value.entityId)]
  return {
    id: textOf(value.id),
    title: shownText(value.title),
    message: shownText(value.message),
    messageAr: shownText(value.messageAr),
    severity: textOf(value.severity),
    isRead: value.isRead === true,
    /** An address of the console, or empty. */
    deepLink: type === 'support_message' && entityId !== '' ? ticketLink(entityId) : textOf(value.deepLink),
    createdAt: textOf(value.createdAt),
    entityType: textOf(value.entityType),
    entityId,
    type,
  }
}

/** Something that needs a member of staff. */
export type AdminAlert = Read<typeof readAlert>

export const readAlerts = (value: unknown): AdminAlert[] => readList(value, readAlert)

const weight = ({ isRead, severity }: AdminAlert) => (isRead ? 0 : severityLook(severity) === info ? 1 : 2)

/** The `most` alerts to keep, in their order. Read ones go first, then plain news, so that none pushes out a warning. */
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
