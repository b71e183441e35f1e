import { lazyPage } from '@/core/shell/lazy-page'
import type { PageRoute } from '@/core/shell/page-route'

export const arcadeRoutes: readonly PageRoute[] = [
  {
    path: '/play/:slug',
    page: lazyPage(() => import('@/arcade/host/game-player-page')),
    isTable: true,
    example: '/play/kit-workshop',
  },
]
