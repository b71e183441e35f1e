import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const matchesRoutes: readonly PageRoute[] = [
  {
    path: '/challenge/:id/play',
    page: lazyPage(() => import('@/matches/play/challenge-game-page')),
    isTable: true,
    example: '/challenge/c-play/play',
  },
  {
    path: '/challenge/:id/watch',
    page: lazyPage(() => import('@/matches/watch/challenge-watch-page')),
    example: '/challenge/c-watch/watch',
  },
]
