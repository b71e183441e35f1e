/*
 * Serves the audit log to staff, newest first. The action filter runs before the cut, so the
 * limit, 50 when missing or zero, counts matching entries only.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { queryText } from '../request-fields'
import { auditLogOf } from './audit'

export function staffAuditLog(router: Router, { world, requireStaff }: PlatformContext): void {
  router.get('/api/admin/audit-logs', (request, response) => {
    requireStaff(request)
    const action = queryText(request, 'action')
    const entries = auditLogOf(world).filter((entry) => action === '' || entry.action === action)
    response.json(entries.slice(0, Number(queryText(request, 'limit')) || 50))
  })
}
