/*
 * Answers questions about players and the platform as a whole. The routes hold little logic: they
 * find the player, pass the record to the statistics functions or sum over the users, and return
 * JSON. Nothing is cached here, so figures follow the world's present state.
 */
import type { Request, Router } from 'express'
import { openComplaintsOf } from '../complaints/complaints'
import type { PlatformContext } from '../context'
import { queryText } from '../request-fields'
import { referrerCount } from '../rewards/referrals'
import type { UserRecord } from '../user-record'
import { moneyRequestsOf } from '../wallet/money-requests'
import { houseRevenue, playerMatches, playerStats, rankOf, runningMatches } from './statistics'

export function players(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  // A new array on each call, because a Map's values offer no length and the routes need to filter
  // and reduce.
  const everybody = () => [...world.users.values()]
  // The caller is checked before the id is looked up, so someone who is not signed in does not
  // learn which ids exist. An unknown id ends in a 404, which lets the routes use the result
  // without a check of their own.
  const playerOf = (request: Request<{ id: string }>): UserRecord => {
    requireUser(request)
    return world.users.get(request.params.id) ?? refuse(404, 'There is no such player.')
  }

  router.get('/api/me/stats', (request, response) => {
    response.json(playerStats(world, requireUser(request)))
  })

  router.get('/api/me/rank', (request, response) => {
    response.json({ rank: rankOf(world, requireUser(request), queryText(request, 'sortBy')) })
  })

  router.get('/api/player/:id/stats', (request, response) => {
    response.json(playerStats(world, playerOf(request)))
  })

  router.get('/api/player/:id/matches', (request, response) => {
    response.json(playerMatches(world, playerOf(request).id))
  })

  // Asks for no user, so visitors get these figures too.
  router.get('/api/platform/stats', (_request, response) => {
    response.json({
      onlinePlayers: everybody().filter(({ isOnline }) => isOnline).length,
      activeGames: runningMatches(world).length,
      totalGamesPlayed: everybody().reduce((sum, { gamesPlayed }) => sum + gamesPlayed, 0),
      totalUsers: world.users.size,
    })
  })

  /** For players of role "admin". */
  router.get('/api/dashboard/stats', (request, response) => {
    // Being signed in is not enough; the role is compared before any figure is computed.
    if (requireUser(request).role !== 'admin') return refuse(403, 'These figures are for staff.')
    // The field type allows just the two money totals, which keeps the sum to numbers.
    const total = (field: 'totalDeposited' | 'totalWithdrawn') => everybody().reduce((sum, user) => sum + user[field], 0)
    response.json({
      totalUsers: world.users.size,
      totalGames: runningMatches(world).length,
      totalAgents: everybody().filter(({ role }) => role === 'agent').length,
      totalAffiliates: referrerCount(world),
      totalDeposits: total('totalDeposited'),
      totalWithdrawals: total('totalWithdrawn'),
      pendingTransactions: [...moneyRequestsOf(world).values()].filter(({ status }) => status === 'pending').length,
      openComplaints: openComplaintsOf(world).length,
      netRevenue: houseRevenue(world) / 100,
    })
  })
}
