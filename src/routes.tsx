import { accountRoutes, publicAccountRoutes } from '@/account/account-routes'
import { announcementRoutes } from '@/admin/announcement-routes'
import { arcadeRoutes } from '@/arcade/arcade-routes'
import { challengesRoutes } from '@/challenges/challenges-routes'
import { competitionRoutes } from '@/competition/competition-routes'
import type { PageRoute } from '@/core/loading/page-route'
import { gamesRoutes } from '@/games/games-routes'
import { matchesRoutes } from '@/matches/matches-routes'
import { messagingRoutes } from '@/messaging/messaging-routes'
import { tradingRoutes } from '@/trading/trading-routes'
import { walletRoutes } from '@/wallet/wallet-routes'

/** What a signed-in player can open; the first pattern that fits wins. */
export const playerRoutes: readonly PageRoute[] = [
  ...competitionRoutes,
  ...challengesRoutes,
  ...matchesRoutes,
  ...gamesRoutes,
  ...walletRoutes,
  ...tradingRoutes,
  ...messagingRoutes,
  ...arcadeRoutes,
  ...accountRoutes,
  ...announcementRoutes,
]

/** What a visitor can open without signing in and without a frame. */
export const publicRoutes: readonly PageRoute[] = publicAccountRoutes

/** What a visitor can look at inside the guest frame. */
export const guestRoutes: readonly PageRoute[] = challengesRoutes
