import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { bodyText } from '../request-fields'
import { alertStaff } from '../staff/alerts'
import { traderOf } from '../trading/traders'
import type { World } from '../world'
import { worldPart } from '../world-part'

interface IdCheck {
  status: 'pending' | 'approved' | 'rejected'
  decidedAt?: string
  reason?: string
  frontImage?: string
  backImage?: string
}

const PICTURE = /^data:image\/[\w.+-]+[^,]*;base64,./
const REVIEW_TIME = 20_000

/** Checks that were asked for here, by user. */
const idChecksOf = worldPart(
  () =>
    new Map<string, IdCheck>([
      ['u-101', { status: 'approved', decidedAt: '2026-03-14T10:20:00.000Z' }],
      ['u-103', { status: 'rejected', reason: 'The back of the card is blurred. Please take the photo in daylight.' }],
    ]),
)

export function idStatusOf(world: World, userId: string): string | null {
  return idChecksOf(world).get(userId)?.status ?? (traderOf(world, userId).isIdVerified ? 'approved' : null)
}

export function idVerification(router: Router, context: PlatformContext): void {
  const { world, clock, requireUser, refuse } = context

  router.get('/api/user/id-verification', (request, response) => {
    const { id } = requireUser(request)
    const check = idChecksOf(world).get(id)
    response.json({
      idVerificationStatus: idStatusOf(world, id),
      idVerifiedAt: check?.status === 'approved' ? check.decidedAt : null,
      idVerificationRejectionReason: check?.reason ?? null,
    })
  })

  router.post('/api/user/id-verification', (request, response) => {
    const { id, username } = requireUser(request)
    if (['pending', 'approved'].includes(idStatusOf(world, id) ?? '')) refuse(409, 'Your documents are already here.')
    const [frontImage, backImage] = [bodyText(request, 'frontImage'), bodyText(request, 'backImage')]
    if (!PICTURE.test(frontImage) || !PICTURE.test(backImage)) refuse(400, 'Send a photo of both sides.')
    const check: IdCheck = { status: 'pending', frontImage, backImage }
    idChecksOf(world).set(id, check)
    alertStaff(context, {
      title: 'New ID verification request',
      message: `${username} has sent both sides of a document.`,
      severity: 'warning',
      deepLink: '/admin/id-verification',
      entityType: 'user',
      entityId: id,
    })
    clock.after(REVIEW_TIME, () => {
      if (check.status === 'pending' && !context.isStaffHere()) approve(context, id, check)
    })
    response.json({ success: true })
  })
}

function approve(context: PlatformContext, userId: string, check: IdCheck): void {
  const { world, clock } = context
  Object.assign(check, { status: 'approved', decidedAt: new Date(clock.now()).toISOString() })
  traderOf(world, userId).isIdVerified = true
  notify(context, userId, {
    title: 'Your identity is verified',
    titleAr: 'تم التحقق من هويتك',
    message: 'You can publish offers now.',
    messageAr: 'يمكنك الآن نشر العروض.',
    link: '/p2p/settings',
  })
}
