/*
 * Gives staff figures on unusual gift traffic. Gift movements in the coin ledger are turned into
 * events in dollars and joined with a few prepared ones, then cut to a time window. One route
 * counts suspicious patterns among them, and the other counts credits that have no matching sent
 * gift.
 */
import type { Router } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { groupBy } from '../group-by'
import { ledgerOf } from '../ledger'
import { queryText } from '../request-fields'
import { coinsOf } from '../wallet/coins'
import type { World } from '../world'
import { worldPart } from '../world-part'

const HOUR = 3_600_000
/** Gifts of one sender within the window. */
const MANY = 5
/** In dollars. */
const LARGE = 5

interface GiftEvent {
  type: 'gift_sent' | 'gift_received'
  user_id: string
  /** Dollars. */
  amount: number
  reference_id: string | null
  created_at: string
}

/** What can't happen here: a burst of gifts, a reference used twice, and a credit that nobody has sent. */
const oldEventsOf = worldPart((world): GiftEvent[] => {
  // Times are set relative to the world's clock.
  const at = (hoursAgo: number) => isoTime(world.clock.now() - hoursAgo * HOUR)
  // Six gifts exceed MANY by one. Math.max gives indexes 0 and 1 the same reference, gift-burst-1,
  // which makes the duplicate.
  const burst = Array.from({ length: 6 }, (_, index): GiftEvent => ({
    type: 'gift_sent',
    user_id: 'u-205',
    amount: 5 + index,
    reference_id: `gift-burst-${Math.max(1, index)}`,
    created_at: at(2 + index / 60),
  }))
  // No sent gift carries this reference, so the integrity route counts it.
  const credit: GiftEvent = {
    type: 'gift_received',
    user_id: 'u-206',
    amount: 50,
    reference_id: 'gift-credit-90417',
    created_at: at(3),
  }
  return [...burst, credit]
})

function eventsOf(world: World, hours: number): GiftEvent[] {
  // The rate is coins per dollar. A missing or zero rate falls back to 1, which avoids dividing by
  // zero.
  const rate = Number(coinsOf(world).settings.exchangeRate) || 1
  // A negative movement is a gift sent. At a rate of 10, -5000 cents are 50 coins, or 5 dollars,
  // which just counts as large.
  const moved = ledgerOf(world)
    .movements.filter(({ type, account }) => type === 'gift' && account === 'coins')
    .map(({ id, userId, cents, at }): GiftEvent => ({
      type: cents < 0 ? 'gift_sent' : 'gift_received',
      user_id: userId,
      amount: Math.abs(cents) / 100 / rate,
      // The reference is the match, which has many gifts.
      reference_id: id,
      created_at: at,
    }))
  // Times are compared as text, which follows time order as long as they share one ISO format.
  const since = isoTime(world.clock.now() - hours * HOUR)
  return [...oldEventsOf(world), ...moved]
    .filter((event) => event.created_at >= since)
    .sort((one, other) => other.created_at.localeCompare(one.created_at))
}

/** How many groups are larger than that. */
const groupsAbove = (events: readonly GiftEvent[], key: (event: GiftEvent) => string | null, most: number): number =>
  [...groupBy(events, key).values()].filter(({ length }) => length > most).length

export function staffGiftMonitor(router: Router, { world, requireStaff }: PlatformContext): void {
  const sentOf = (events: readonly GiftEvent[]) => events.filter(({ type }) => type === 'gift_sent')
  const orphansOf = (events: readonly GiftEvent[]) => {
    const sent = new Set(sentOf(events).map(({ reference_id }) => reference_id))
    return events.filter(({ type, reference_id }) => type === 'gift_received' && !sent.has(reference_id))
  }

  router.get('/api/admin/project-currency/gifts/anti-cheat', (request, response) => {
    requireStaff(request)
    // A window that is missing, zero or not a number becomes 24 hours.
    const events = eventsOf(world, Number(queryText(request, 'windowHours')) || 24)
    const sent = sentOf(events)
    // Large credits are listed too, but the sender count below takes just the sent ones.
    const large = events.filter(({ amount }) => amount >= LARGE)
    const metrics = {
      highVelocitySenderCount: groupsAbove(sent, ({ user_id }) => user_id, MANY),
      highValueSenderCount: new Set(sentOf(large).map(({ user_id }) => user_id)).size,
      duplicateReferenceCount: groupsAbove(sent, ({ reference_id }) => reference_id, 1),
    }
    // The prepared events alone give one fast sender, one repeated reference and one sender of
    // large gifts: 3 + 3 + 1 = 7.
    const riskScore = metrics.highVelocitySenderCount * 3 + metrics.duplicateReferenceCount * 3 + metrics.highValueSenderCount
    response.json({ metrics, riskScore, recentLargeGiftEvents: large })
  })

  router.get('/api/admin/project-currency/gifts/integrity', (request, response) => {
    requireStaff(request)
    const orphans = orphansOf(eventsOf(world, Number(queryText(request, 'windowHours')) || 24))
    response.json({ orphanReceivedCount: orphans.length, hasAnomaly: orphans.length > 0 })
  })
}
