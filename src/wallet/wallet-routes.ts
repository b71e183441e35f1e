import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const walletRoutes: readonly PageRoute[] = [
  {
    path: '/wallet',
    page: lazyPage(() => import('@/wallet/wallet-page')),
    ahead: true,
    firstReads: [
      '/api/p2p/wallet-balances',
      '/api/project-currency/settings',
      '/api/project-currency/wallet',
      '/api/transactions?pageSize=10',
    ],
  },
  { path: '/transactions', page: lazyPage(() => import('@/wallet/transactions-page')), ahead: true },
]
