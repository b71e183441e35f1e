import type { User } from '@/core/session/user'
import type { BoardTheme, ThemeUnlockRule } from '@/games/chess/board-themes'

/** What the unlock rules may read of the signed-in player; a missing number counts as 0. */
export type ThemeUnlockStats = Pick<
  User,
  'gamesPlayed' | 'gamesWon' | 'currentWinStreak' | 'longestWinStreak' | 'vipLevel' | 'chessWon' | 'chessPlayed'
>

const readings: Readonly<Record<Exclude<ThemeUnlockRule['type'], 'free'>, keyof ThemeUnlockStats>> = {
  gamesPlayed: 'gamesPlayed',
  gamesWon: 'gamesWon',
  winStreak: 'longestWinStreak',
  vipLevel: 'vipLevel',
  chessWon: 'chessWon',
}

/** 1 and more means unlocked. */
function shareReached({ unlock }: BoardTheme, stats: ThemeUnlockStats): number {
  return unlock.type === 'free' ? 1 : (stats[readings[unlock.type]] ?? 0) / unlock.value
}

export function isThemeUnlocked(theme: BoardTheme, stats: ThemeUnlockStats): boolean {
  return shareReached(theme, stats) >= 1
}

/** A whole number of per cent. */
export function themeUnlockProgress(theme: BoardTheme, stats: ThemeUnlockStats): number {
  return Math.min(Math.round(shareReached(theme, stats) * 100), 100)
}
