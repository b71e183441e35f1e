import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const adminLoginPage = lazyPage(() => import('@/admin/access-finance/sign-in/admin-login-page'))

/** The pages of the staff console. */
export const adminRoutes: readonly PageRoute[] = [
  { path: '/admin/dashboard', page: lazyPage(() => import('@/admin/access-finance/dashboard/admin-dashboard-page')) },
  { path: '/admin/users', page: lazyPage(() => import('@/admin/access-finance/users/user-management-page')) },
  {
    path: '/admin/transactions',
    page: lazyPage(() => import('@/admin/access-finance/transactions/deposit-withdrawal-requests-page')),
  },
  { path: '/admin/id-verification', page: lazyPage(() => import('@/admin/access-finance/id-verification/id-verification-page')) },
  { path: '/admin/anti-cheat', page: lazyPage(() => import('@/admin/access-finance/anti-cheat/anti-cheat-monitor-page')) },
  {
    path: '/admin/payment-security',
    page: lazyPage(() => import('@/admin/access-finance/payment-security/payment-security-page')),
  },
  { path: '/admin/analytics', page: lazyPage(() => import('@/admin/access-finance/analytics/analytics-page')) },
  { path: '/admin/disputes', page: lazyPage(() => import('@/admin/access-finance/disputes/disputes-page')) },
  { path: '/admin/p2p', page: lazyPage(() => import('@/admin/access-finance/p2p/p2p-management-page')) },
  { path: '/admin/gifts', page: lazyPage(() => import('@/admin/access-finance/gifts/gift-catalog-page')) },
  { path: '/admin/audit-logs', page: lazyPage(() => import('@/admin/access-finance/audit-logs/audit-logs-page')) },
  { path: '/admin/currency', page: lazyPage(() => import('@/admin/access-finance/currency/project-currency-page')) },
  { path: '/admin/badges', page: lazyPage(() => import('@/admin/access-finance/badges/badge-management-page')) },
  { path: '/admin/payment-methods', page: lazyPage(() => import('@/admin/access-finance/payment-methods/payment-methods-page')) },
  { path: '/admin/games', page: lazyPage(() => import('@/admin/games-promotions/games/unified-games-page')) },
  { path: '/admin/game-sections', page: lazyPage(() => import('@/admin/games-promotions/game-sections/game-sections-page')) },
  { path: '/admin/challenges', page: lazyPage(() => import('@/admin/games-promotions/challenges/challenge-management-page')) },
  {
    path: '/admin/challenge-settings',
    page: lazyPage(() => import('@/admin/games-promotions/challenge-settings/challenge-settings-page')),
  },
  {
    path: '/admin/support-settings',
    page: lazyPage(() => import('@/admin/games-promotions/support-settings/support-settings-page')),
  },
  { path: '/admin/free-play', page: lazyPage(() => import('@/admin/games-promotions/free-play/free-play-management-page')) },
  { path: '/admin/tournaments', page: lazyPage(() => import('@/admin/games-promotions/tournaments/tournament-management-page')) },
  { path: '/admin/external-games', page: lazyPage(() => import('@/admin/games-promotions/external-games/external-games-page')) },
  { path: '/admin/advertisements', page: lazyPage(() => import('@/admin/games-promotions/advertisements/advertisements-page')) },
  { path: '/admin/support', page: lazyPage(() => import('@/admin/platform/support-contacts/support-contacts-page')) },
  { path: '/admin/chat-management', page: lazyPage(() => import('@/admin/platform/chat-management/chat-management-page')) },
  { path: '/admin/zep9', page: lazyPage(() => import('@/admin/platform/zep9/agent-control-center-page')) },
  { path: '/admin/app-settings', page: lazyPage(() => import('@/admin/platform/app-settings/app-settings-page')) },
  { path: '/admin/seo', page: lazyPage(() => import('@/admin/platform/seo/seo-management-page')) },
  { path: '/admin/sections', page: lazyPage(() => import('@/admin/platform/sections/section-controls-page')) },
  { path: '/admin/social-platforms', page: lazyPage(() => import('@/admin/platform/social-platforms/social-platforms-page')) },
  { path: '/admin/languages', page: lazyPage(() => import('@/admin/platform/languages/languages-page')) },
  { path: '/admin/notifications', page: lazyPage(() => import('@/admin/platform/notifications/broadcast-notifications-page')) },
  { path: '/admin/integrations', page: lazyPage(() => import('@/admin/platform/integrations/integrations-page')) },
]
