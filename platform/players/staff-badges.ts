/*
 * Registers the staff routes for the catalogue of trust badges and for the badges players hold.
 * Each handler first calls requireStaff, and those that change something also leave an audit
 * entry. Bodies for creating and updating go through one reader, which returns a complete badge or
 * refuses with 400. The catalogue maps an id to a badge, while the holdings map a user id to a
 * list of badge ids, so a holding has to be looked up in the catalogue before it can be shown.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { numberOf, readNumber, recordOf, textOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { refuse } from '../refusal'
import { bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { addDefaultBadges, type TrustBadge, trustBadgesOf } from './badges'

/**
 * The comparison with this list is exact, so "VIP" is refused while "vip" passes.
 */
const CATEGORIES = ['achievement', 'vip', 'special', 'event', 'trust']

/**
 * Null, a missing value and empty text all become null, which keeps them apart from a real limit
 * of 0, stored as "0.00". Anything else must read as a number of 0 or more: 250 is stored as
 * "250.00", and -1 is refused.
 */
function limitOf(value: unknown): string | null {
  if (value === null || value === undefined || value === '') return null
  const limit = readNumber(value)
  return limit !== undefined && limit >= 0 ? limit.toFixed(2) : refuse(400, 'A limit is 0 or more.')
}

/**
 * Takes the id from the caller and never from the body. The result is a whole badge, not a patch:
 * on an update, a flag that is left out becomes false instead of keeping its old value.
 */
function badgeFrom({ body }: Request, id: string): TrustBadge {
  const sent = recordOf(body)
  // Blank text becomes null, so a name of spaces is not stored as a translation.
  const optional = (name: string) => textOf(sent[name]).trim() || null
  const level = numberOf(sent.level)
  if (textOf(sent.name).trim() === '') refuse(400, 'Name is required')
  // Whole numbers only: 1 and 100 pass, 0, 101 and 2.5 do not.
  if (!Number.isInteger(level) || level < 1 || level > 100) refuse(400, 'Level must be from 1 to 100.')
  // Needs all six digits, in either case; the short form "#fff" is refused.
  if (!/^#[0-9a-f]{6}$/i.test(textOf(sent.color))) refuse(400, 'Must be a valid hex color')
  if (!CATEGORIES.includes(textOf(sent.category))) refuse(400, 'There is no such category.')
  return {
    id,
    name: textOf(sent.name),
    nameAr: optional('nameAr'),
    description: optional('description'),
    descriptionAr: optional('descriptionAr'),
    iconUrl: optional('iconUrl'),
    iconName: textOf(sent.iconName) || 'Award',
    color: textOf(sent.color),
    category: textOf(sent.category),
    level,
    points: numberOf(sent.points),
    p2pMonthlyLimit: limitOf(sent.p2pMonthlyLimit),
    challengeMaxAmount: limitOf(sent.challengeMaxAmount),
    grantsP2pPrivileges: sent.grantsP2pPrivileges === true,
    showOnProfile: sent.showOnProfile === true,
    sortOrder: numberOf(sent.sortOrder),
    isActive: sent.isActive === true,
  }
}

export function staffBadges(router: Router, context: PlatformContext): void {
  const { world, requireStaff } = context
  const badges = () => trustBadgesOf(world)
  // refuse throws, so callers get a badge and never undefined.
  const requireBadge = (id: string) => badges().catalogue.get(id) ?? refuse(404, 'There is no such badge.')
  const note = (request: Request, action: string, entityId: string, metadata?: Record<string, unknown>) =>
    audit(context, request, action, { entityType: 'badge', entityId, metadata })

  router.get('/api/admin/badges', (request, response) => {
    requireStaff(request)
    response.json([...badges().catalogue.values()].sort((one, other) => one.sortOrder - other.sortOrder))
  })

  router.post('/api/admin/badges', (request, response) => {
    requireStaff(request)
    const badge = badgeFrom(request, randomUUID())
    badges().catalogue.set(badge.id, badge)
    note(request, 'badge_create', badge.id, { name: badge.name })
    response.json(badge)
  })

  router.post('/api/admin/badges/initialize', (request, response) => {
    requireStaff(request)
    const counts = addDefaultBadges(world)
    // No single badge is meant here, so the entry has "defaults" for its entity id and the counts
    // as its metadata.
    note(request, 'badge_create', 'defaults', counts)
    response.json(counts)
  })

  router.get('/api/admin/badges/users', (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'q').trim().toLowerCase()
    // An empty search finds everyone, because every text includes the empty string. A missing
    // nickname is passed over.
    const found = [...world.users.values()].filter(({ username, nickname, accountId }) =>
      [username, nickname, accountId].some((text) => text?.toLowerCase().includes(wanted)),
    )
    // A missing, zero or non-numeric limit turns into 0 or NaN, and both fall back to 30.
    const limit = Number(queryText(request, 'limit')) || 30
    response.json(found.slice(0, limit).map(({ id, username, nickname, accountId }) => ({ id, username, nickname, accountId })))
  })

  router.get('/api/admin/badges/users/:userId/assigned', (request, response) => {
    requireStaff(request)
    const { catalogue, held } = badges()
    // An id whose badge is no longer in the catalogue adds an empty array, which flatMap drops.
    const assigned = (held.get(request.params.userId) ?? []).flatMap((id) => catalogue.get(id) ?? [])
    response.json({ assignedBadges: assigned.map(({ id, level, name, nameAr }) => ({ badgeId: id, level, name, nameAr })) })
  })

  router.post('/api/admin/badges/assign', (request, response) => {
    requireStaff(request)
    const badge = requireBadge(bodyText(request, 'badgeId'))
    const user = world.users.get(bodyText(request, 'userId')) ?? refuse(404, 'There is no such player.')
    // Stops new assignments only; players who already hold the badge keep it.
    if (!badge.isActive) refuse(409, 'This badge is switched off.')
    const kept = bodyField(request, 'replaceExisting') === true ? [] : (badges().held.get(user.id) ?? [])
    // The set prevents a badge from being held twice: a holder of A and B who is given A again
    // still has A, B in that order.
    badges().held.set(user.id, [...new Set([...kept, badge.id])])
    note(request, 'badge_assign', badge.id, { user: user.username })
    notify(context, user.id, {
      type: 'success',
      title: 'You have received a badge',
      titleAr: 'لقد حصلت على شارة',
      message: badge.name,
      messageAr: badge.nameAr ?? badge.name,
      link: '/profile',
      metadata: { event: 'badge_assigned' },
    })
    response.json({ success: true })
  })

  router.delete('/api/admin/badges/users/:userId/:badgeId', (request, response) => {
    requireStaff(request)
    const { userId, badgeId } = request.params
    badges().held.set(
      userId,
      (badges().held.get(userId) ?? []).filter((id) => id !== badgeId),
    )
    note(request, 'badge_remove', badgeId, { user: world.users.get(userId)?.username })
    response.json({ success: true })
  })

  router.put('/api/admin/badges/:id', (request, response) => {
    requireStaff(request)
    // The lookup comes before the body is read, so an unknown badge answers 404 even when the body
    // is invalid too. Keeping the id lets existing holdings point to the new values.
    const { id } = requireBadge(request.params.id)
    const badge = badgeFrom(request, id)
    badges().catalogue.set(id, badge)
    note(request, 'badge_update', id, { name: badge.name })
    response.json(badge)
  })

  router.delete('/api/admin/badges/:id', (request, response) => {
    requireStaff(request)
    // The name is taken before the deletion so that the audit entry can still tell which badge it
    // was.
    const { id, name } = requireBadge(request.params.id)
    badges().catalogue.delete(id)
    note(request, 'badge_delete', id, { name })
    response.json({ success: true })
  })
}
