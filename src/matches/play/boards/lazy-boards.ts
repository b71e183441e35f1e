/*
 * Maps each game type to a board component whose module is imported on demand, with a guard to
 * check a type before looking it up.
 */
import { lazyPage } from '@/core/shell/lazy-page'
import type { BoardProps } from '@/matches/play/boards/board-props'

/** Whoever follows one game doesn't load the others. */
export const lazyBoards = {
  chess: lazyPage<BoardProps>(() => import('@/matches/play/boards/chess')),
  backgammon: lazyPage<BoardProps>(() => import('@/matches/play/boards/backgammon')),
  domino: lazyPage<BoardProps>(() => import('@/matches/play/boards/domino')),
  tarneeb: lazyPage<BoardProps>(() => import('@/matches/play/boards/tarneeb')),
  baloot: lazyPage<BoardProps>(() => import('@/matches/play/boards/baloot')),
  languageduel: lazyPage<BoardProps>(() => import('@/matches/play/boards/language-duel')),
}

/**
 * Narrows a plain string to a key of the map. `Object.hasOwn` ignores inherited names, so
 * 'toString' has no board, whereas `in` would accept it.
 */
export const hasBoard = (gameType: string): gameType is keyof typeof lazyBoards => Object.hasOwn(lazyBoards, gameType)
