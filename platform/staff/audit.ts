import { randomUUID } from 'node:crypto'
import type { Request } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { worldPart } from '../world-part'

interface AuditEntry {
  id: string
  adminId: string
  action: string
  entityType?: string
  entityId?: string
  reason?: string
  /** A JSON object written as text. */
  metadata?: string
  ipAddress: string
  createdAt: string
}

interface AuditDetails {
  entityType?: string
  entityId?: string
  reason?: string
  metadata?: Record<string, unknown>
}

/** Newest first. */
export const auditLogOf = worldPart((): AuditEntry[] => [])

/** Keeps what a member of staff did, and why; each action of the console writes one entry. */
export function audit(
  { world, requireStaff }: PlatformContext,
  request: Request,
  action: string,
  { metadata, ...details }: AuditDetails = {},
  adminId = requireStaff(request).id,
): void {
  auditLogOf(world).unshift({
    id: randomUUID(),
    adminId,
    action,
    ...details,
    reason: details.reason || undefined,
    metadata: metadata && JSON.stringify(metadata),
    ipAddress: request.ip ?? '',
    createdAt: isoTime(world.clock.now()),
  })
}
