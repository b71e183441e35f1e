import { lazyPage } from '@/core/shell/lazy-page'
import type { PageRoute } from '@/core/shell/page-route'

export const tradingRoutes: readonly PageRoute[] = [
  { path: '/p2p', page: lazyPage(() => import('@/trading/trading-page')), ahead: true },
]
