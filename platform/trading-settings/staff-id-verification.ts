import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { decideIdCheck, idChecksOf } from './id-verification'

export function staffIdVerification(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context

  router.get('/api/admin/id-verifications', (request, response) => {
    requireStaff(request)
    const checks = [...idChecksOf(world)].toReversed()
    response.json(
      checks.flatMap(([id, { status, frontImage, backImage }]) => {
        const user = world.users.get(id)
        if (user === undefined) return []
        const { username, nickname, email, phone } = user
        return [
          {
            id,
            username,
            nickname,
            email,
            phone,
            idVerificationStatus: status,
            idFrontImage: frontImage,
            idBackImage: backImage,
          },
        ]
      }),
    )
  })

  router.post('/api/admin/id-verifications/:id/review', (request, response) => {
    requireStaff(request)
    const { id } = request.params
    const action = bodyText(request, 'action')
    if (action !== 'approve' && action !== 'reject') return refuse(400, 'Approve or reject this request.')
    const reason = bodyText(request, 'reason').trim()
    decideIdCheck(context, id, action === 'approve' ? 'approved' : 'rejected', reason)
    audit(context, request, `id_${action}`, { entityType: 'user', entityId: id, reason })
    response.json({ success: true })
  })
}
