import { type LazyPage, lazyPage } from '@/core/shell/lazy-page'

export interface PageRoute {
  path: string
  page: LazyPage
}

export const loginPage = lazyPage(() => import('@/account/sign-in/login-page'))

const legalRoutes: readonly PageRoute[] = [
  { path: '/terms', page: lazyPage(() => import('@/account/terms-page')) },
  { path: '/privacy', page: lazyPage(() => import('@/account/privacy-page')) },
]

/** What a signed-in player can open; the first pattern that fits wins. */
export const playerRoutes: readonly PageRoute[] = [
  ...legalRoutes,
  { path: '/game/chess/:sessionId', page: lazyPage(() => import('@/games/chess/chess-game')) },
  { path: '/game/backgammon/:sessionId', page: lazyPage(() => import('@/games/backgammon/backgammon-game')) },
  { path: '/game/domino/:sessionId', page: lazyPage(() => import('@/games/domino/domino-game')) },
  { path: '/game/tarneeb/:sessionId', page: lazyPage(() => import('@/games/tarneeb/tarneeb-game')) },
  { path: '/game/baloot/:sessionId', page: lazyPage(() => import('@/games/baloot/baloot-game')) },
]

/** What a visitor can open without signing in and without a frame. */
export const publicRoutes: readonly PageRoute[] = [
  ...legalRoutes,
  { path: '/auth/callback', page: lazyPage(() => import('@/account/auth-callback-page')) },
]

/** What a visitor can look at inside the guest frame. */
export const guestRoutes: readonly PageRoute[] = []

/** The staff console. */
export const staffRoutes: readonly PageRoute[] = []
