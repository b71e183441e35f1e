import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { refuse } from '../refusal'
import { bodyText } from '../request-fields'
import { alertStaff, endAlerts } from '../staff/alerts'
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
export const idChecksOf = worldPart(
  () =>
    new Map<string, IdCheck>([
      ['u-101', { status: 'approved', decidedAt: '2026-03-14T10:20:00.000Z', ...sampleCard('Omar Nasser', '#1d4ed8') }],
      [
        'u-103',
        {
          status: 'rejected',
          reason: 'The back of the card is blurred. Please take the photo in daylight.',
          ...sampleCard('Karim Benali', '#b45309'),
        },
      ],
      ['u-205', { status: 'pending', ...sampleCard('Samir Haddad', '#15803d') }],
    ]),
)

/** Both sides of a card that nobody holds. */
function sampleCard(name: string, colour: string) {
  const side = (text: string) => {
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200"><rect width="320" height="200" rx="14" fill="${colour}"/><rect x="20" y="50" width="70" height="90" rx="6" fill="#fff" opacity=".8"/><text x="20" y="34" fill="#fff" font-family="sans-serif" font-size="16">SPECIMEN</text><text x="108" y="84" fill="#fff" font-family="sans-serif" font-size="18">${text}</text></svg>`
    return `data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`
  }
  return { frontImage: side(name), backImage: side('0000 0000 0000') }
}

export function idStatusOf(world: World, userId: string): string | null {
  return idChecksOf(world).get(userId)?.status ?? (traderOf(world, userId).isIdVerified ? 'approved' : null)
}

export function idVerification(router: Router, context: PlatformContext): void {
  const { world, clock, requireUser } = context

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
      if (idChecksOf(world).get(id) === check && check.status === 'pending' && !context.isStaffHere())
        decideIdCheck(context, id, 'approved')
    })
    response.json({ success: true })
  })
}

/** Only approved players may publish offers; who is refused reads why. */
export function decideIdCheck(context: PlatformContext, userId: string, status: 'approved' | 'rejected', reason = ''): void {
  const { world, clock } = context
  const check = idChecksOf(world).get(userId) ?? refuse(404, 'There is no such request.')
  if (check.status !== 'pending') refuse(409, 'This request has been decided already.')
  endAlerts(world, '/admin/id-verification', userId)
  const isApproved = status === 'approved'
  Object.assign(check, { status, decidedAt: new Date(clock.now()).toISOString(), reason: reason || undefined })
  traderOf(world, userId).isIdVerified = isApproved
  notify(context, userId, {
    title: isApproved ? 'Your identity is verified' : 'Your documents were refused',
    titleAr: isApproved ? 'تم التحقق من هويتك' : 'رُفضت مستنداتك',
    message: isApproved ? 'You can publish offers now.' : reason || 'Please send new photos.',
    messageAr: isApproved ? 'يمكنك الآن نشر العروض.' : reason || 'يرجى إرسال صور جديدة.',
    link: '/p2p/settings',
  })
}
