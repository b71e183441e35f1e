/*
 * Gives staff the routes that list, add, change and delete advertisements, and one that takes in
 * the picture or video for them. The handlers work on the one array that advertisementsOf keeps
 * for the world, so an edit shows at once wherever that list is read. Each handler checks for
 * staff before it touches anything, and the edits to the list are audited after they are made.
 */
import { randomUUID } from 'node:crypto'
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { uploadsOf } from '../uploads/uploads'
import { advertisementsOf, findAdvertisement, readAdvertisement } from './advertisements'

/** One list, which two pages edit. */
const paths = ['/api/admin/advertisements', '/api/admin/free-play/ads/campaigns']

export function staffAdvertisements(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const all = advertisementsOf(world)

  router.get('/api/admin/advertisements', (request, response) => {
    requireStaff(request)
    // Sorting a copy leaves the shared array in the order in which adverts were added.
    response.json(all.toSorted((one, other) => one.sortOrder - other.sortOrder))
  })

  for (const path of paths) {
    router.post(path, (request, response) => {
      requireStaff(request)
      // The new id and the zero count come after the spread, so they win over fields of the same
      // name from the request.
      const added = { ...readAdvertisement(request), id: randomUUID(), clicks: 0 }
      all.push(added)
      audit(context, request, 'promo_create', { entityType: 'advertisement', entityId: added.id })
      response.json(added)
    })

    router.patch(`${path}/:id`, (request, response) => {
      requireStaff(request)
      // Both arguments are worked out before anything is assigned, so a refusal in either leaves
      // the stored advert as it was.
      const changed = Object.assign(findAdvertisement(all, String(request.params.id)), readAdvertisement(request))
      audit(context, request, 'advertisement_update', { entityType: 'advertisement', entityId: changed.id })
      response.json(changed)
    })

    router.delete(`${path}/:id`, (request, response) => {
      requireStaff(request)
      const gone = findAdvertisement(all, String(request.params.id))
      all.splice(all.indexOf(gone), 1)
      audit(context, request, 'advertisement_delete', { entityType: 'advertisement', entityId: gone.id })
      response.json({ success: true })
    })
  }

  router.post('/api/admin/free-play/ads/upload-asset', (request, response) => {
    requireStaff(request)
    const type = bodyText(request, 'mimeType')
    if (!/^(image|video)\/[\w.+-]+$/.test(type)) refuse(400, 'Choose a picture or a video.')
    const content = Buffer.from(bodyText(request, 'data'), 'base64')
    // Node's base64 decoder skips characters it does not know instead of throwing, so unreadable
    // data can show up as an empty buffer.
    if (content.length === 0) refuse(400, 'This file cannot be read.')
    const id = randomUUID()
    uploadsOf(world).set(id, { name: bodyText(request, 'fileName') || 'asset', type, content })
    response.json({ assetUrl: `/uploads/${id}` })
  })
}
