/*
 * Serves the disputes of the signed-in user: listing, reading, opening, adding evidence and
 * answering. The handlers only collect fields from the request and shape the response, while the
 * rules and changes of state are in the dispute functions they call. The acting user comes from
 * requireUser and never from the body.
 */
import type { Router } from 'express'
import { numberOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { awaitDisputeAnswer } from './company'
import { addEvidence, answerDispute, disputeDetail, disputeView, openDispute, requireDispute } from './disputes'
import { tradingOf } from './trading'

export function disputes(router: Router, context: PlatformContext): void {
  const { world, requireUser } = context

  router.get('/api/p2p/disputes', (request, response) => {
    const { id } = requireUser(request)
    // A user sees disputes from both sides, those they opened and those opened against them.
    const own = [...tradingOf(world).disputes.values()].filter(({ initiatorId, respondentId }) =>
      [initiatorId, respondentId].includes(id),
    )
    response.json(own.map((dispute) => disputeView(world, dispute)))
  })

  router.get('/api/p2p/disputes/:id', (request, response) => {
    // Somebody who is not a side of the dispute gets the same 404 as for an unknown id.
    response.json(disputeDetail(world, requireDispute(world, requireUser(request).id, request.params.id)))
  })

  router.post('/api/p2p/disputes', (request, response) => {
    const wish = {
      tradeId: bodyText(request, 'tradeId'),
      reason: bodyText(request, 'reason'),
      description: bodyText(request, 'description'),
    }
    const dispute = openDispute(context, requireUser(request).id, wish)
    // Sets a timer only if the other side is seeded; the response still shows the dispute as open.
    awaitDisputeAnswer(context, dispute)
    response.json(disputeView(world, dispute))
  })

  router.post('/api/p2p/disputes/:id/evidence', (request, response) => {
    const file = {
      fileName: bodyText(request, 'fileName'),
      fileUrl: bodyText(request, 'fileUrl'),
      fileType: bodyText(request, 'fileType'),
      fileSize: numberOf(bodyField(request, 'fileSize')),
      description: bodyText(request, 'description'),
      evidenceType: bodyText(request, 'evidenceType'),
    }
    response.json(addEvidence(world, requireUser(request).id, request.params.id, file))
  })

  router.post('/api/p2p/disputes/:id/respond', (request, response) => {
    // Only the respondent gets through, and only while the dispute is open.
    const dispute = answerDispute(context, requireUser(request).id, request.params.id, bodyText(request, 'action'))
    response.json(disputeView(world, dispute))
  })
}
