import type { Request, Router } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { closeDispute, disputeDetail, disputeView, escalateDispute, outcomeText, requireRunning, settleDispute } from './disputes'
import { type DisputeRecord, tradingOf } from './trading'

const PATH = '/api/admin/p2p/disputes'

const urgency = ['open', 'investigating', 'resolved', 'closed']

export function staffDisputes(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff, refuse } = context

  const detailOf = (id: string) =>
    disputeDetail(world, tradingOf(world).disputes.get(id) ?? refuse(404, 'There is no such dispute.'))

  router.get(PATH, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'status')
    const byDate = (one: DisputeRecord, other: DisputeRecord) => other.createdAt.localeCompare(one.createdAt)
    const byUrgency = (one: DisputeRecord, other: DisputeRecord) => urgency.indexOf(one.status) - urgency.indexOf(other.status)
    const disputes = [...tradingOf(world).disputes.values()]
      .filter(({ status }) => wanted === '' || wanted === 'all' || status === wanted)
      .sort(byDate)
    if (queryText(request, 'sortBy') !== 'date') disputes.sort(byUrgency)
    response.json(disputes.map((dispute) => disputeView(world, dispute)))
  })

  router.get(`${PATH}/:id/details`, (request, response) => {
    requireStaff(request)
    response.json(detailOf(request.params.id))
  })

  router.get(`${PATH}/:id/logs`, (request, response) => {
    requireStaff(request)
    const { logs } = detailOf(request.params.id)
    response.json(logs.map((log) => ({ ...log, username: log.username ?? 'system' })).toReversed())
  })

  const rulingOf = (request: Request, field: string, isRequired = true) => {
    const notes = bodyText(request, field).trim()
    if (isRequired && notes === '') refuse(400, 'Say why.')
    return { notes, by: requireStaff(request).username }
  }
  const keep = (request: Request<{ id: string }>, action: string, reason: string) =>
    audit(context, request, action, { entityType: 'p2p_dispute', entityId: request.params.id, reason })

  router.post(`${PATH}/:id/resolve`, (request, response) => {
    const ruling = rulingOf(request, 'resolution')
    const dispute = settleDispute(context, request.params.id, bodyText(request, 'winnerId'), ruling)
    keep(request, 'dispute_resolve', `${outcomeText(world, dispute)}: ${ruling.notes}`)
    response.json({ success: true })
  })

  router.post(`${PATH}/:id/escalate`, (request, response) => {
    const ruling = rulingOf(request, 'reason', false)
    escalateDispute(context, request.params.id, ruling)
    keep(request, 'dispute_escalate', ruling.notes)
    response.json({ success: true })
  })

  router.post(`${PATH}/:id/close`, (request, response) => {
    const ruling = rulingOf(request, 'reason')
    closeDispute(context, request.params.id, ruling)
    keep(request, 'dispute_close', ruling.notes)
    response.json({ success: true })
  })

  router.post(`${PATH}/:id/evidence/:evidenceId/verify`, (request, response) => {
    const { username } = requireStaff(request)
    const file = requireRunning(world, request.params.id).evidence.find(({ id }) => id === request.params.evidenceId)
    if (file === undefined) return refuse(404, 'There is no such file.')
    const isVerified = bodyField(request, 'isVerified') === true
    Object.assign(file, {
      isVerified,
      verifiedAt: isVerified ? isoTime(clock.now()) : undefined,
      verifiedByName: isVerified ? username : undefined,
    })
    audit(context, request, 'evidence_verify', {
      entityType: 'p2p_dispute',
      entityId: request.params.id,
      metadata: { file: file.id, isVerified },
    })
    response.json({ success: true })
  })
}
