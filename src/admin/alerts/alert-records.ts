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
  /** A path of the console, or empty. */
  deepLink: string
  createdAt: string
  entityType: string
  entityId: string
  type: string
}

export function readAlert(value: unknown): AdminAlert | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  return {
    id: textOf(value.id),
    title: shownText(value.title),
    message: shownText(value.message),
    messageAr: shownText(value.messageAr),
    severity: textOf(value.severity),
    isRead: value.isRead === true,
    deepLink: textOf(value.deepLink),
    createdAt: textOf(value.createdAt),
    entityType: textOf(value.entityType),
    entityId: textOf(value.entityId),
    type: textOf(value.type),
  }
}

export const readAlerts = (value: unknown): AdminAlert[] => readList(value, readAlert)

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
