import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const competitionRoutes: readonly PageRoute[] = [
  {
    path: '/',
    page: lazyPage(() => import('@/competition/home/dashboard-page')),
    ahead: true,
    firstReads: [
      '/api/me/stats',
      '/api/challenges/my',
      '/api/challenges?status=pending',
      '/api/games/matchmaking/status',
      '/api/daily-rewards/status',
      '/api/platform/stats',
    ],
  },
  { path: '/lobby', page: lazyPage(() => import('@/competition/lobby/game-lobby-page')), ahead: true },
  {
    path: '/games',
    page: lazyPage(() => import('@/competition/games/games-catalog-page')),
    ahead: true,
    firstReads: ['/api/external-games', '/api/challenges/public', '/api/challenges/my'],
  },
  { path: '/arcade', page: lazyPage(() => import('@/competition/games/games-catalog-page')) },
  { path: '/games/history', page: lazyPage(() => import('@/competition/history/game-history-page')) },
  { path: '/multiplayer', page: lazyPage(() => import('@/competition/matchmaking/multiplayer-page')), ahead: true },
  { path: '/tournaments', page: lazyPage(() => import('@/competition/tournaments/tournaments-page')) },
  {
    path: '/tournaments/:id',
    page: lazyPage(() => import('@/competition/tournaments/tournaments-page')),
    example: '/tournaments/t-cup',
  },
  { path: '/leaderboard', page: lazyPage(() => import('@/competition/ranks/leaderboard-page')) },
  { path: '/seasons', page: lazyPage(() => import('@/competition/ranks/seasonal-leaderboard-page')) },
  { path: '/daily-rewards', page: lazyPage(() => import('@/competition/rewards/daily-rewards-page')) },
  { path: '/free', page: lazyPage(() => import('@/competition/rewards/free-rewards-page')), ahead: true },
  { path: '/referral', page: lazyPage(() => import('@/competition/rewards/referral-page')) },
  { path: '/profile', page: lazyPage(() => import('@/competition/profile/player-profile-page')) },
  {
    path: '/player/:userId',
    page: lazyPage(() => import('@/competition/profile/player-profile-page')),
    example: '/player/u-201',
  },
]
