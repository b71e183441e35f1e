import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const walletRoutes: readonly PageRoute[] = [
  { path: '/wallet', page: lazyPage(() => import('@/wallet/wallet-page')), ahead: true },
  { path: '/transactions', page: lazyPage(() => import('@/wallet/transactions-page')), ahead: true },
]
