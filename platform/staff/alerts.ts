import { randomUUID } from 'node:crypto'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import type { World } from '../world'
import { worldPart } from '../world-part'

export interface AlertRecord {
  id: string
  title: string
  message: string
  messageAr?: string
  severity: 'urgent' | 'critical' | 'warning' | 'info'
  /** The console's page that it leads to. */
  deepLink: string
  /** Other pages that mark the record. */
  alsoAt: string[]
  entityType: string
  entityId: string
  /** Subject, such as "support_message". */
  type?: string
  createdAt: string
  /** By staff id. */
  readBy: Set<string>
}

type AlertDraft = Pick<AlertRecord, 'title' | 'message' | 'deepLink' | 'entityType' | 'entityId'> &
  Partial<Pick<AlertRecord, 'messageAr' | 'severity' | 'alsoAt' | 'type'>>

function alertRecord(now: number, draft: AlertDraft): AlertRecord {
  return { id: randomUUID(), severity: 'info', alsoAt: [], createdAt: isoTime(now), readBy: new Set(), ...draft }
}

/** Newest first. */
export const alertsOf = worldPart((world): AlertRecord[] => [
  alertRecord(world.clock.now() - 25 * 60_000, {
    title: 'Many failed sign-ins',
    message: 'Nine wrong passwords for mei_tanaka within ten minutes.',
    messageAr: 'تسع كلمات مرور خاطئة للحساب mei_tanaka خلال عشر دقائق.',
    severity: 'warning',
    deepLink: '/admin/users',
    entityType: 'user',
    entityId: 'u-107',
  }),
])

/** An alert as one member of staff sees it. */
export function alertView(record: AlertRecord, staffId: string) {
  const { readBy, alsoAt: _, ...alert } = record
  return { ...alert, isRead: readBy.has(staffId) }
}

/** Once a record is decided, its alerts on that page call nobody any more. */
export function endAlerts(world: World, deepLink: string, entityId: string): void {
  for (const alert of alertsOf(world)) {
    if (alert.entityId !== entityId || ![alert.deepLink, ...alert.alsoAt].includes(deepLink)) continue
    for (const staffId of world.staff.keys()) alert.readBy.add(staffId)
  }
}

/** Keeps an alert and rings in every open console. */
export function alertStaff({ world, hub }: Pick<PlatformContext, 'world' | 'hub'>, draft: AlertDraft): AlertRecord {
  const alert = alertRecord(world.clock.now(), draft)
  alertsOf(world).unshift(alert)
  hub.sendToStaff({ type: 'admin_alert', data: alertView(alert, '') })
  return alert
}
