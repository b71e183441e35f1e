/*
 * Answers three staff-only reads: totals for the whole platform, figures for the last 24 hours,
 * and a search over players, money requests and coin movements. The figures are computed afresh
 * from the world and the ledger on each request, and nothing is stored here. The totals borrow
 * their number of active players from the analytics, so both answers agree on who counts as
 * active.
 */
import type { Router } from 'express'
import { playersOf } from '../challenges/challenge'
import { challengesOf } from '../challenges/challenges'
import { openComplaintsOf } from '../complaints/complaints'
import type { PlatformContext } from '../context'
import { groupBy } from '../group-by'
import { centsText } from '../ledger'
import { queryText } from '../request-fields'
import { tradingOf } from '../trading/trading'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { standingOf } from '../users/standing'
import { moneyRequestsOf } from '../wallet/money-requests'
import { houseRevenue } from './statistics'

const DAY = 86_400_000
/**
 * Cuts each of the three result lists by itself, so one search answers with 24 entries at most.
 */
const MOST_FOUND = 8

/**
 * The window slides with the world's clock: it covers the last 24 hours, not the time since
 * midnight.
 */
function analyticsOf(world: World) {
  const since = world.clock.now() - DAY
  const played = [...challengesOf(world).all.values()].filter(({ createdAt }) => createdAt >= since)
  const users = [...world.users.values()]
  // A user's createdAt is ISO text and has to be parsed, whereas a challenge's is already in
  // milliseconds.
  const newcomers = users.filter(({ createdAt }) => Date.parse(createdAt) >= since)
  // A set, so somebody who played twice and is also online counts once.
  const active = new Set([
    ...played.flatMap((match) => playersOf(match)),
    ...users.filter(({ isOnline }) => isOnline).map(({ id }) => id),
  ])
  const games = groupBy(played, ({ gameType }) => gameType)
  // The age of each session up to now, in minutes: one created 90,000 ms ago counts as 1.5.
  const minutes = [...world.users.keys()]
    .flatMap((id) => world.sessions.of(id))
    .map(({ createdAt }) => (world.clock.now() - createdAt) / 60_000)
  // The mean divides by at least 1, so having no sessions gives "0m" and not NaN. A game's revenue
  // here is the sum of dollar stakes, unlike dailyRevenue, which is what the house kept: two
  // players at 1000 cents add 20, while a match for coins adds 0 but still counts as a play.
  // Returning users are the active ones outside the newcomers, so 10 active with 3 new among them
  // gives 7. With 50 of 200 users active, the churn rate is "75%".
  return {
    dailyActiveUsers: active.size,
    avgSessionDuration: `${Math.round(minutes.reduce((sum, each) => sum + each, 0) / Math.max(1, minutes.length))}m`,
    dailyRevenue: Number(centsText(houseRevenue(world, since))),
    gamesPlayedToday: played.length,
    popularGames: [...games]
      .map(([name, matches]) => ({
        name,
        plays: matches.length,
        revenue:
          matches.reduce((sum, match) => sum + (match.account === 'dollars' ? match.stake * playersOf(match).length : 0), 0) /
          100,
      }))
      .sort((one, other) => other.plays - one.plays),
    userBehavior: {
      newUsers: newcomers.length,
      returningUsers: [...active].filter((id) => !newcomers.some((user) => user.id === id)).length,
      churnRate: `${Math.round((1 - active.size / users.length) * 100)}%`,
      conversionRate: `${Math.round((users.filter(({ totalDeposited }) => totalDeposited > 0).length / users.length) * 100)}%`,
    },
  }
}

export function staffStatistics(router: Router, { world, ledger, requireStaff }: PlatformContext): void {
  router.get('/api/admin/stats', (request, response) => {
    requireStaff(request)
    const users = [...world.users.values()]
    // Adding decimals leaves remainders such as 0.30000000000000004, so the sum is rounded to two
    // places and turned back into a number.
    const total = (field: 'balance' | 'totalDeposited' | 'totalWithdrawn') =>
      Number(users.reduce((sum, user) => sum + user[field], 0).toFixed(2))
    response.json({
      totalUsers: users.length,
      activeToday: analyticsOf(world).dailyActiveUsers,
      totalBalance: total('balance'),
      totalGames: challengesOf(world).all.size,
      openComplaints: openComplaintsOf(world).length,
      pendingDisputes: [...tradingOf(world).disputes.values()].filter(
        ({ status }) => status === 'open' || status === 'investigating',
      ).length,
      totalDeposits: total('totalDeposited'),
      totalWithdrawals: total('totalWithdrawn'),
    })
  })

  router.get('/api/admin/analytics', (request, response) => {
    requireStaff(request)
    response.json(analyticsOf(world))
  })

  router.get('/api/admin/search', (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'q').trim().toLowerCase()
    const isMeant = ({ id, username }: UserRecord) => [id, username.toLowerCase()].includes(wanted)
    // Missing texts never match. An empty search matches any text that is there, so it fills the
    // lists up to their limit.
    const has = (...texts: (string | null | undefined)[]) => texts.some((text) => text?.toLowerCase().includes(wanted))
    // Exact hits on the id or username move to the front, since otherwise the cut to MOST_FOUND
    // could drop the very player who was asked for. The others keep their order, as the sort is
    // stable.
    const users = [...world.users.values()]
      .filter(({ id, username, nickname, email, accountId }) => id === wanted || has(username, nickname, email, accountId))
      .sort((one, other) => Number(isMeant(other)) - Number(isMeant(one)))
    const requests = [...moneyRequestsOf(world).values()].filter(({ id, publicReference, referenceId }) =>
      has(id, publicReference, referenceId),
    )
    // Reversed so that the cut keeps entries from the end of the ledger's list. The ledger's own
    // array stays as it is.
    const coins = ledger.movements
      .filter(({ account, reference, type }) => account === 'coins' && has(reference, type))
      .toReversed()
    response.json({
      users: users
        .slice(0, MOST_FOUND)
        .map(({ id, username, email }) => ({ id, username, email, status: standingOf(world, id).status })),
      transactions: requests.slice(0, MOST_FOUND).map(({ id, type, cents, publicReference, status }) => ({
        id,
        type,
        amount: centsText(cents),
        referenceId: publicReference,
        status,
      })),
      currencyLedger: coins.slice(0, MOST_FOUND).map(({ id, type, cents, reference, userId }) => ({
        id,
        type,
        amount: centsText(cents),
        description: `${type} of ${world.users.get(userId)?.username}`,
        referenceType: type,
        referenceId: reference,
      })),
    })
  })
}
