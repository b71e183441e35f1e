/*
 * Lists the pages of the five games, each with its path pattern, its lazily imported component and
 * a sample address.
 */
import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

/**
 * `example` is the entry's own `path` with the session filled in, so the two have to change
 * together. The imports stay inside functions, which lets a bundler split the games into chunks.
 */
export const gamesRoutes: readonly PageRoute[] = [
  {
    path: '/game/chess/:sessionId',
    page: lazyPage(() => import('@/games/chess/chess-game')),
    isTable: true,
    example: '/game/chess/chess-demo',
  },
  {
    path: '/game/backgammon/:sessionId',
    page: lazyPage(() => import('@/games/backgammon/backgammon-game')),
    isTable: true,
    example: '/game/backgammon/backgammon-demo',
  },
  {
    path: '/game/domino/:sessionId',
    page: lazyPage(() => import('@/games/domino/domino-game')),
    isTable: true,
    example: '/game/domino/domino-demo',
  },
  {
    path: '/game/tarneeb/:sessionId',
    page: lazyPage(() => import('@/games/tarneeb/tarneeb-game')),
    isTable: true,
    example: '/game/tarneeb/tarneeb-demo',
  },
  {
    path: '/game/baloot/:sessionId',
    page: lazyPage(() => import('@/games/baloot/baloot-game')),
    isTable: true,
    example: '/game/baloot/baloot-demo',
  },
]
