import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const challengesRoutes: readonly PageRoute[] = [
  {
    path: '/challenges',
    page: lazyPage(() => import('@/challenges/challenges-page')),
    ahead: true,
    firstReads: [
      '/api/challenges/available',
      '/api/challenges/public',
      '/api/challenges/my',
      '/api/user/rating',
      '/api/multiplayer-games',
      '/api/project-currency/settings',
    ],
  },
]
