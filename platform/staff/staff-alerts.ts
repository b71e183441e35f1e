/*
 * Lists, counts and marks alerts for the member of staff who asks. All routes work on the world's
 * one list of alerts; an alert is read for somebody once its `readBy` holds their id, so marking
 * it leaves it unread for colleagues. The counts follow from these sets at each request and are
 * stored nowhere.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText, queryText } from '../request-fields'
import { type AlertRecord, alertsOf, alertView } from './alerts'

const leadsTo = ({ deepLink, alsoAt }: AlertRecord) => [deepLink, ...alsoAt]

/** The console's bell, the marks on its links and on the rows of its pages. */
export function staffAlerts(router: Router, { world, requireStaff, refuse }: PlatformContext): void {
  const unreadOf = (staffId: string) => alertsOf(world).filter(({ readBy }) => !readBy.has(staffId))

  router.get('/api/admin/alerts', (request, response) => {
    const { id } = requireStaff(request)
    // Read alerts weigh 0, unread "info" 1, other unread ones 2.
    const weight = ({ readBy, severity }: AlertRecord) => (readBy.has(id) ? 0 : severity === 'info' ? 1 : 2)
    // A sorted copy, so the shared list keeps its order; equal weights stay newest first.
    const pressing = alertsOf(world).toSorted((one, other) => weight(other) - weight(one))
    // The weight decides which alerts make the cut, the list below in which order they appear.
    // With a limit of 1, an older unread warning displaces a newer read one. A missing or zero
    // limit means 20.
    const listed = new Set(pressing.slice(0, Number(queryText(request, 'limit')) || 20))
    const alerts = alertsOf(world).filter((alert) => listed.has(alert))
    response.json(alerts.map((alert) => alertView(alert, id)))
  })

  router.get('/api/admin/alerts/count', (request, response) => {
    response.json({ count: unreadOf(requireStaff(request).id).length })
  })

  router.get('/api/admin/alerts/unread-by-section', (request, response) => {
    const counts: Record<string, number> = {}
    // An alert counts on each page it marks, so the sum may exceed the bell's count.
    for (const path of unreadOf(requireStaff(request).id).flatMap(leadsTo)) counts[path] = (counts[path] ?? 0) + 1
    response.json(counts)
  })

  router.get('/api/admin/alerts/unread-entities', (request, response) => {
    const path = queryText(request, 'deepLink')
    const alerts = unreadOf(requireStaff(request).id).filter((alert) => leadsTo(alert).includes(path))
    // Two unread alerts about one record mark its row once.
    response.json({ entityIds: [...new Set(alerts.map(({ entityId }) => entityId))] })
  })

  router.post('/api/admin/alerts/read-all', (request, response) => {
    const { id } = requireStaff(request)
    for (const { readBy } of alertsOf(world)) readBy.add(id)
    response.json({ success: true })
  })

  router.post('/api/admin/alerts/read-by-entity', (request, response) => {
    const { id } = requireStaff(request)
    const [entityType, entityId] = [bodyText(request, 'entityType'), bodyText(request, 'entityId')]
    for (const alert of alertsOf(world)) {
      if (alert.entityType === entityType && alert.entityId === entityId) alert.readBy.add(id)
    }
    response.json({ success: true })
  })

  router.post('/api/admin/alerts/:id/read', (request, response) => {
    const staff = requireStaff(request)
    const alert = alertsOf(world).find(({ id }) => id === request.params.id) ?? refuse(404, 'This alert is gone.')
    alert.readBy.add(staff.id)
    response.json({ success: true })
  })
}
