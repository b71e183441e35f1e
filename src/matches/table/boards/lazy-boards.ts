import { lazyPage } from '@/core/loading/lazy-page'
import type { BoardProps } from '@/matches/table/boards/board-props'

/** Each board is loaded with its first match. */
export const lazyBoards = {
  chess: lazyPage<BoardProps>(() => import('@/matches/table/boards/chess')),
  backgammon: lazyPage<BoardProps>(() => import('@/matches/table/boards/backgammon')),
  domino: lazyPage<BoardProps>(() => import('@/matches/table/boards/domino')),
  tarneeb: lazyPage<BoardProps>(() => import('@/matches/table/boards/tarneeb')),
  baloot: lazyPage<BoardProps>(() => import('@/matches/table/boards/baloot')),
  languageduel: lazyPage<BoardProps>(() => import('@/matches/table/boards/language-duel')),
}

export const hasBoard = (gameType: string): gameType is keyof typeof lazyBoards => Object.hasOwn(lazyBoards, gameType)
