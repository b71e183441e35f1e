/*
 * Lists the trading addresses with their pages. Each import stands inside a function, so a page's
 * code loads only once that function is called.
 */
import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const tradingRoutes: readonly PageRoute[] = [
  {
    path: '/p2p',
    page: lazyPage(() => import('@/trading/trading-page')),
    ahead: true,
    firstReads: ['/api/p2p/offers', '/api/p2p/offer-eligibility'],
  },
  { path: '/p2p/profile/:userId?', page: lazyPage(() => import('@/trading/profile/trader-profile-page')), example: '/p2p/profile/me' },
  { path: '/p2p/settings', page: lazyPage(() => import('@/trading/settings/trader-settings-page')) },
]
