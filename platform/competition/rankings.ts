/*
 * Answers the leaderboard and the seasons, with their boards and a player's own figures. No period
 * or season has results of its own: the lifetime statistics are multiplied by a share, such as
 * 0.06 for a week, and rank filters, sorts and numbers what comes out. Seasons are made per world
 * with dates counted from its clock, and each carries the share used for its board. The general
 * board can be sorted by wins, earnings or streak, a season's goes by wins.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { playerStats } from '../players/statistics'
import { queryText } from '../request-fields'
import type { World } from '../world'
import { worldPart } from '../world-part'

const DAY = 86_400_000
const LISTED = 50
/** A period's share of what a player has done so far, by the player's place in the list of all. */
const SHARES: Readonly<Record<string, number>> = { weekly: 0.06, monthly: 0.2 }

interface RankedPlayer {
  id: string
  username: string
  nickname: string | null
  profilePicture: string | null
  vipLevel: number
  gamesPlayed: number
  gamesWon: number
  gameWon: number
  winRate: number
  totalEarnings: string
  longestWinStreak: number
}

const measures: Readonly<Record<string, (player: RankedPlayer) => number>> = {
  wins: ({ gameWon }) => gameWon,
  earnings: ({ totalEarnings }) => Number(totalEarnings),
  streak: ({ longestWinStreak }) => longestWinStreak,
}

function rank(world: World, sortBy: string, { gameType = '', share = 1 }: { gameType?: string; share?: number }) {
  const measure = measures[sortBy] ?? (({ gameWon }: RankedPlayer) => gameWon)
  const players = [...world.users.values()]
    .filter(({ role }) => role !== 'ai')
    .map((user): RankedPlayer => {
      // Only what is taken apart here is scaled below; winRate and longestWinStreak stay in stats
      // as they are, whatever the period.
      const { gameStats, totalEarnings, gamesWon, gamesPlayed, ...stats } = playerStats(world, user)
      const game = gameStats.find((entry) => entry.game === gameType)
      // Rounded down, so 17 wins give 1 for the week and 16 give 0, which leaves the player out of
      // a board by wins.
      const part = (figure: number) => Math.floor(figure * share)
      return {
        ...stats,
        gamesPlayed: part(gamesPlayed),
        gamesWon: part(gamesWon),
        gameWon: part(gameType ? (game?.won ?? 0) : gamesWon),
        totalEarnings: (Number(totalEarnings) * share).toFixed(2),
      }
    })
  // Equal players keep the order of world.users and still get different ranks. A figure of zero or
  // less isn't listed.
  return players
    .filter((player) => measure(player) > 0)
    .toSorted((one, other) => measure(other) - measure(one))
    .slice(0, LISTED)
    .map((player, index) => ({ ...player, rank: index + 1 }))
}

const seasonsOf = worldPart(({ clock }) => {
  // Days may be negative or broken: -20 lies in the past, and 40.5 ends the running season half a
  // day before the next begins at 41.
  const date = (days: number) => new Date(clock.now() + days * DAY).toISOString()
  return [
    {
      id: 's-winter',
      name: 'Winter Season',
      nameAr: 'موسم الشتاء',
      status: 'active',
      startDate: date(-20),
      endDate: date(40.5),
      share: 0.35,
    },
    {
      id: 's-spring',
      name: 'Spring Season',
      nameAr: 'موسم الربيع',
      status: 'upcoming',
      startDate: date(41),
      endDate: date(130),
      share: 0,
    },
    {
      id: 's-autumn',
      name: 'Autumn Season',
      nameAr: 'موسم الخريف',
      status: 'ended',
      startDate: date(-110),
      endDate: date(-21),
      share: 0.5,
    },
  ]
})

export function rankings(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  const seasonNamed = (id: string) =>
    seasonsOf(world).find((season) => season.id === id) ?? refuse(404, 'There is no such season.')

  router.get('/api/leaderboard', (request, response) => {
    requireUser(request)
    // A period without an entry, such as 'yearly', ranks the whole figures.
    const share = SHARES[queryText(request, 'period')] ?? 1
    response.json(rank(world, queryText(request, 'sortBy'), { gameType: queryText(request, 'gameType'), share }))
  })

  router.get('/api/seasons', (request, response) => {
    requireUser(request)
    response.json(seasonsOf(world).map(({ share: _share, ...season }) => season))
  })

  router.get('/api/seasons/active', (request, response) => {
    requireUser(request)
    response.json(seasonsOf(world).find(({ status }) => status === 'active') ?? null)
  })

  router.get('/api/seasons/:id/leaderboard', (request, response) => {
    requireUser(request)
    // A season with share 0 has an empty board, as every win count scales to 0.
    const { share, ...season } = seasonNamed(request.params.id)
    const leaderboard = rank(world, 'wins', { share }).map(({ id, username, nickname, profilePicture, ...figures }) => ({
      ...figures,
      userId: id,
      user: { id, username, nickname, profilePicture },
    }))
    response.json({ season, leaderboard })
  })

  router.get('/api/me/seasons/:id/stats', (request, response) => {
    const user = requireUser(request)
    const { share } = seasonNamed(request.params.id)
    const own = rank(world, 'wins', { share }).find(({ id }) => id === user.id)
    // Without a place in the ranking the answer has no rank field.
    response.json(own ?? { gamesPlayed: 0, gamesWon: 0, longestWinStreak: 0, totalEarnings: '0.00' })
  })
}
