/*
 * Maps addresses of the account area to their pages and hands lazyPage an import function for each
 * page instead of the page itself. The two legal pages are written down once and spread into both
 * lists, so a change to them reaches both.
 */
import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

export const loginPage = lazyPage(() => import('@/account/sign-in/login-page'))

const legalRoutes: readonly PageRoute[] = [
  { path: '/terms', page: lazyPage(() => import('@/account/terms-page')) },
  { path: '/privacy', page: lazyPage(() => import('@/account/privacy-page')) },
]

/** What a visitor can open without signing in and without a frame. */
export const publicAccountRoutes: readonly PageRoute[] = [
  ...legalRoutes,
  { path: '/auth/callback', page: lazyPage(() => import('@/account/auth-callback-page')) },
]

export const accountRoutes: readonly PageRoute[] = [
  { path: '/settings', page: lazyPage(() => import('@/account/settings/settings-page')), ahead: true },
  { path: '/install-app', page: lazyPage(() => import('@/account/install/install-app-page')) },
  ...legalRoutes,
]
