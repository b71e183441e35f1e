/*
 * Lets staff list the gifts, upload a picture and add a gift. The upload comes first and answers
 * with an address, which the client can send back as the new gift's iconUrl. New gifts go into the
 * same catalogue that the shop reads, so they are on sale at once.
 */
import { randomUUID } from 'node:crypto'
import type { Router } from 'express'
import { numberOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { bodyCents, bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { uploadsOf } from '../uploads/uploads'
import { type Gift, giftsOf } from './gifts'

/**
 * The constant lists let find return the exact types that Gift requires, so they have to match its
 * unions.
 */
const categories = ['general', 'love', 'celebration', 'gaming'] as const
const animations = ['float', 'burst', 'rain', 'spin'] as const
const PICTURE = /^image\/(png|jpeg|gif|webp|avif)$/

export function staffGifts(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context

  router.get('/api/admin/gifts', (request, response) => {
    requireStaff(request)
    response.json(giftsOf(world).catalogue)
  })

  router.post('/api/admin/gifts/upload-icon', (request, response) => {
    requireStaff(request)
    const type = bodyText(request, 'mimeType')
    const content = Buffer.from(bodyText(request, 'data'), 'base64')
    // Data that decodes to nothing is refused along with other picture types.
    if (!PICTURE.test(type) || content.length === 0) return refuse(400, 'Upload a PNG, JPEG, GIF, WebP or AVIF picture.')
    const id = randomUUID()
    uploadsOf(world).set(id, { name: bodyText(request, 'fileName') || 'gift', type, content })
    response.json({ iconUrl: `/uploads/${id}` })
  })

  router.post('/api/admin/gifts', (request, response) => {
    requireStaff(request)
    // Trimming comes first, so a name of spaces counts as missing.
    const name = bodyText(request, 'name').trim() || refuse(400, 'Gift name is required')
    const category =
      categories.find((known) => known === bodyField(request, 'category')) ?? refuse(400, 'There is no such category.')
    const animationType =
      animations.find((known) => known === bodyField(request, 'animationType')) ?? refuse(400, 'There is no such animation.')
    // The price is rounded to cents and kept as text with two decimals: 1250 cents become 12.50.
    const gift: Gift = {
      id: randomUUID(),
      name,
      nameAr: bodyText(request, 'nameAr'),
      price: (bodyCents(request, 'price') / 100).toFixed(2),
      coinValue: numberOf(bodyField(request, 'coinValue')),
      iconUrl: bodyText(request, 'iconUrl').trim(),
      category,
      animationType,
      isActive: true,
    }
    giftsOf(world).catalogue.push(gift)
    audit(context, request, 'gift_create', { entityType: 'gift', entityId: gift.id, metadata: { name, price: gift.price } })
    response.json(gift)
  })
}
