/*
 * Keeps the deposit and withdrawal requests of a world's players and settles them against the
 * ledger. Filing stores a request and holds the sum of a withdrawal. Deciding ends that hold or
 * credits a deposit, writes the outcome onto the same record and tells the player. The account
 * history then joins the requests with the other ledger movements. A request's id ties this
 * together: it is the map key, the ledger reference and the entity id of the staff alert, so it
 * has to stay the same throughout.
 */
import type { PlatformContext } from '../context'
import { centsText, ledgerOf } from '../ledger'
import { notify } from '../notifications/notifications'
import { refuse } from '../refusal'
import { alertStaff, endAlerts } from '../staff/alerts'
import { tradingOf } from '../trading/trading'
import type { UserRecord } from '../user-record'
import { standingOf } from '../users/standing'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { coinsOf } from './coins'
import { entryText } from './entry-text'
import { moneyRequest, type MoneyRequest, type NewMoneyRequest } from './money-request'
import { seedMoneyRequests } from './seeds'

/**
 * Seeding also writes past movements and a hold into the ledger, so running it twice for one world
 * would count them twice.
 */
export const moneyRequestsOf = worldPart((world) => {
  const requests = new Map<string, MoneyRequest>()
  for (const request of seedMoneyRequests(world)) requests.set(request.id, request)
  return requests
})

/** Keeps a request; the money of a withdrawal leaves the balance at once. */
export function fileRequest(context: PlatformContext, given: NewMoneyRequest): MoneyRequest {
  const { world, ledger } = context
  const request = moneyRequest(world, given)
  // The hold comes before the request is stored: if it throws, no request is kept and nobody is
  // alerted. A deposit moves no money until it is approved.
  if (request.type === 'withdrawal') ledger.hold(request.userId, request.cents, { type: 'withdrawal', reference: request.id })
  moneyRequestsOf(world).set(request.id, request)
  alertStaff(context, {
    title: `New ${request.type} request`,
    message: `${world.users.get(request.userId)?.username}: $${centsText(request.cents)} (${request.publicReference})`,
    severity: 'warning',
    deepLink: '/admin/transactions',
    entityType: 'transaction',
    entityId: request.id,
  })
  // For an account that isn't active the loop runs over an empty list, so just the staff alert
  // goes out. A player who may decide requests gets no notice of their own.
  for (const agent of isForAgents(world, request.userId) ? world.users.values() : []) {
    if (mayDecide(agent) && agent.id !== request.userId) {
      notify(context, agent.id, {
        type: 'transaction',
        title: request.type === 'deposit' ? 'A deposit waits for you' : 'A withdrawal waits for you',
        titleAr: request.type === 'deposit' ? 'إيداع بانتظارك' : 'سحب بانتظارك',
        message: `${request.publicReference}: $${centsText(request.cents)}`,
        link: '/transactions',
      })
    }
  }
  return request
}

/** Requests of accounts that aren't active are decided by staff alone. */
export const isForAgents = (world: World, userId: string): boolean => standingOf(world, userId).status === 'active'

export const mayDecide = ({ role }: UserRecord): boolean => role === 'agent' || role === 'admin'

interface DecisionDetails {
  /** Another sum than the player asked for: the rest of a withdrawal goes back. */
  approvedCents?: number
  /** The player reads it in the notification. */
  adminNote?: string
}

/**
 * Decides a pending request once: the status check refuses a second decision, so the money can't
 * move twice. The checks rely on refuse throwing, as nothing returns after them, and they all
 * stand before the first ledger call.
 */
export function decideRequest(
  context: PlatformContext,
  id: string,
  status: 'completed' | 'rejected',
  { approvedCents, adminNote = '' }: DecisionDetails = {},
): MoneyRequest {
  const { world, ledger } = context
  const request = moneyRequestsOf(world).get(id) ?? refuse(404, 'There is no such request.')
  if (request.status !== 'pending') refuse(409, 'This request has been decided already.')
  const isApproved = status === 'completed'
  // A rejection ignores approvedCents and works with the sum asked for. On approval, 10000 cents
  // asked and 6000 approved give 6000, and ?? lets an approved 0 stand instead of replacing it.
  const cents = (isApproved ? approvedCents : undefined) ?? request.cents
  if (request.type === 'withdrawal') {
    if (cents > request.cents) refuse(400, 'No more can be paid out than the player asked for.')
    // Approval in full lets the held money go for good. Otherwise the whole hold goes back first,
    // and a smaller approved sum is then taken as a movement of its own: of 10000 held with 6000
    // approved, 10000 return and 6000 leave, so the player keeps 4000. On a rejection cents equals
    // the sum asked for, so nothing is taken after the hold goes back.
    if (isApproved && cents === request.cents) ledger.release(id)
    else ledger.giveBack(id)
    if (cents < request.cents) ledger.move(request.userId, -cents, { type: 'withdrawal', reference: id })
  } else if (isApproved) {
    ledger.move(request.userId, cents, { type: 'deposit', reference: id })
  }
  // The link and the id must be the ones that fileRequest gave to alertStaff, since the alert is
  // found by them.
  endAlerts(world, '/admin/transactions', id)
  const processedAt = new Date(world.clock.now()).toISOString()
  // Changes the stored object in place, so the map needs no second set. approvedCents is filled
  // just when it differs from the sum asked for; transactionOf falls back to cents otherwise.
  Object.assign(request, {
    status,
    processedAt,
    approvedCents: cents === request.cents ? undefined : cents,
    adminNote: adminNote || undefined,
  })
  const sum = `$${centsText(cents)}`
  notify(context, request.userId, {
    type: 'transaction',
    title: `${request.type === 'deposit' ? 'Deposit' : 'Withdrawal'} ${isApproved ? 'approved' : 'refused'}`,
    titleAr: `${isApproved ? 'تمت الموافقة على' : 'تم رفض'} ${request.type === 'deposit' ? 'الإيداع' : 'السحب'}`,
    message: `${request.publicReference}: ${sum}${adminNote && `. ${adminNote}`}`,
    link: '/wallet',
  })
  return request
}

/** The first part of a record's id names it for people, as it does in the trade's room. */
const publicReference = (reference: string): string => reference.replace(/^([\da-f]{8})(-[\da-f]{4}){3}-[\da-f]{12}$/, '$1')

/** What others know as paying in and out: a trade isn't, and says so in its entry. */
const shownTypes: Readonly<Record<string, string>> = { sale: 'withdrawal', purchase: 'deposit' }

/** The dollar account of a player, newest first: requests, and what else has moved. */
export function transactionsOf(world: World, userId: string) {
  const requests = moneyRequestsOf(world)
  // A conversion's id is the reference of its movements, so a movement counts as pending while its
  // conversion waits for a decision.
  const waiting = new Set(coinsOf(world).conversions.flatMap(({ id, status }) => (status === 'pending' ? [id] : [])))
  const { trades } = tradingOf(world)
  // A trade is under way until it has an endedAt; a reference that names no trade is not.
  const isUnderWay = (reference: string) => {
    const trade = trades.get(reference)
    return trade !== undefined && trade.endedAt === undefined
  }
  // Movements that refer to a request are left out, because the request stands in the list itself
  // and would otherwise show up again. Amounts lose their sign here, so the type has to tell the
  // direction.
  const moved = ledgerOf(world)
    .movementsOf(userId)
    .filter(({ reference }) => !requests.has(reference))
    .map(({ id, type, cents, reference, at }) => ({
      id,
      userId,
      type: shownTypes[type] ?? type,
      status: waiting.has(reference) || isUnderWay(reference) ? 'pending' : 'completed',
      amount: centsText(Math.abs(cents)),
      createdAt: at,
      description: entryText(world, userId, reference),
      publicReference: `${trades.has(reference) ? 'P2P-' : ''}${publicReference(reference)}`,
    }))
  const requested = [...requests.values()].filter((request) => request.userId === userId).map(transactionOf)
  // Times are compared as text, which follows the order of time as long as both lists write them
  // in the same ISO form.
  return [...requested, ...moved].sort((one, other) => other.createdAt.localeCompare(one.createdAt))
}

/** A request as its player reads it. */
export function transactionOf(record: MoneyRequest) {
  // The default makes the amount the approved sum where one is set and the requested sum
  // otherwise. adminNote is taken out of the rest so that it isn't part of the result; the player
  // gets it in the notification of decideRequest.
  const { cents, approvedCents = cents, adminNote: _, ...request } = record
  return { ...request, amount: centsText(approvedCents) }
}
