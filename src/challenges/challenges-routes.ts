import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const challengesRoutes: readonly PageRoute[] = [
  { path: '/challenges', page: lazyPage(() => import('@/challenges/challenges-page')), ahead: true },
]
