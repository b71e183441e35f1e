import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const arcadeRoutes: readonly PageRoute[] = [
  {
    path: '/play/:slug',
    page: lazyPage(() => import('@/arcade/host/game-player-page')),
    isTable: true,
    example: '/play/kit-workshop',
  },
]
