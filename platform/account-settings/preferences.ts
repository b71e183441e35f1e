/*
 * Reads and changes a user's language, place, notification switches and balance currency. The
 * first three live in a map by user id, the currency is part of the user record, and the answer
 * also tells from the credentials whether there is a withdrawal password. Changes are partial: a
 * field that is missing or of the wrong type leaves the stored value alone.
 */
import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import type { World } from '../world'
import { worldPart } from '../world-part'

/**
 * This list shapes the Preferences type and drives the loop in the patch route, so a name added
 * here is accepted and stored without further code.
 */
const placeFields = ['countryCode', 'regionCode', 'regionName', 'city', 'addressLine'] as const
/**
 * A switch that was never touched is undefined and counts as on, since wants looks only for false.
 */
const notificationFields = ['notifyAnnouncements', 'notifyTransactions', 'notifyPromotions', 'notifyP2P'] as const

export type NotificationSwitch = (typeof notificationFields)[number]

/**
 * A place field may be null, which is how a client clears it; the language and the switches can
 * only be replaced.
 */
type Preferences = { language?: string } & { [Field in (typeof placeFields)[number]]?: string | null } & {
  [Field in (typeof notificationFields)[number]]?: boolean
}

/** By user; a currency and a withdrawal password stand with the account. */
export const preferencesOf = worldPart(
  () => new Map<string, Preferences>([['u-101', { countryCode: 'JO', regionCode: 'JO-2', regionName: 'Amman', city: 'Amman' }]]),
)

/** Whether the user has left that switch on. */
export const wants = (world: World, userId: string, field: NotificationSwitch | undefined): boolean =>
  field === undefined || preferencesOf(world).get(userId)?.[field] !== false

/**
 * A longer text counts as no text, so the patch route keeps the old value.
 */
const isText = (value: unknown): value is string => typeof value === 'string' && value.length <= 200

export function preferences(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  router.get('/api/user/preferences', (request, response) => {
    const { id, balanceCurrency } = requireUser(request)
    const withdrawalPasswordEnabled = world.credentials.get(id)?.withdrawalPasswordHash !== undefined
    response.json({ ...preferencesOf(world).get(id), currency: balanceCurrency, withdrawalPasswordEnabled })
  })

  router.patch('/api/user/preferences', (request, response) => {
    const user = requireUser(request)
    const change: unknown = request.body
    if (!isRecord(change)) return refuse(400, 'Nothing to change.')
    // The currency is handled first because it is the only field that can be refused. A 403 or 400
    // here leaves the other preferences as they were, too.
    if (change.currency !== undefined) {
      if (world.settings.isBalanceCurrencyLocked) return refuse(403, 'The currency of balances is set for everybody.')
      const currency = world.settings.currencies.find(({ code }) => code === change.currency)
      user.balanceCurrency = currency?.code ?? refuse(400, 'Balances are not kept in this currency yet.')
    }
    // Works on a copy, which also covers a user who has no entry yet; the set below puts it in
    // place.
    const kept = { ...preferencesOf(world).get(user.id) }
    if (isText(change.language)) kept.language = change.language
    for (const field of placeFields) {
      const value = change[field]
      if (value === null || isText(value)) kept[field] = value
    }
    for (const field of notificationFields) {
      const value = change[field]
      if (typeof value === 'boolean') kept[field] = value
    }
    preferencesOf(world).set(user.id, kept)
    response.json({ success: true })
  })
}
