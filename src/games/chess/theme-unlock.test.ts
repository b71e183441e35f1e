/*
 * Checks for several themes that the unlocked state and the rounded percentage agree, mostly with
 * stats that lack some numbers.
 */
import { expect, test } from 'vitest'
import { BOARD_THEMES } from '@/games/chess/board-themes'
import { isThemeUnlocked, themeUnlockProgress } from '@/games/chess/theme-unlock'

// The obsidian row proves that the longest streak counts and not the current one: 6 gives 60 per
// cent despite a current streak of 9.
test.each([
  ['ocean', {}, true, 100],
  ['golden', {}, false, 0],
  ['ice', { longestWinStreak: 6, currentWinStreak: 0 }, true, 100],
  ['obsidian', { longestWinStreak: 6, currentWinStreak: 9 }, false, 60],
  ['walnut', { gamesPlayed: 7 }, false, 47],
  ['midnight', { gamesPlayed: 7 }, false, 23],
  ['cherry', { chessWon: 50, gamesWon: 0 }, true, 100],
])('%s with %o: unlocked %s, %i per cent', (id, stats, isUnlocked, progress) => {
  const theme = BOARD_THEMES.find((entry) => entry.id === id)
  // Names a missing theme in the failure, and narrows the type for the checks below.
  if (theme === undefined) throw new Error(`no theme ${id}`)
  expect(isThemeUnlocked(theme, stats)).toBe(isUnlocked)
  expect(themeUnlockProgress(theme, stats)).toBe(progress)
})
