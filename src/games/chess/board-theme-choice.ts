import { safeStorage } from '@/core/storage/safe-storage'
import { BOARD_THEMES, type BoardTheme, defaultBoardTheme } from '@/games/chess/board-themes'

const THEME_KEY = 'jebo-chess-board-theme'

/** A theme once chosen stays in use, also when its unlock rule no longer holds. */
export function storedBoardTheme(): BoardTheme {
  const id = safeStorage.local.get(THEME_KEY)
  return BOARD_THEMES.find((theme) => theme.id === id) ?? defaultBoardTheme()
}

export function storeBoardTheme(theme: BoardTheme): void {
  safeStorage.local.set(THEME_KEY, theme.id)
}
