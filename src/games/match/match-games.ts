import { ChessKnight, type LucideIcon } from 'lucide-react'
import type { TranslationKey } from '@/core/translation/english'

/** How the five match screens differ, their boards aside. */
export interface MatchGame {
  key: 'chess' | 'backgammon' | 'domino' | 'tarneeb' | 'baloot'
  back: '/games' | '/challenges'
  icon?: LucideIcon
  title: TranslationKey
  connecting: TranslationKey
  reconnecting: TranslationKey
  loading: TranslationKey
  invalidSession: TranslationKey
  shareText: TranslationKey
  linkCopied: TranslationKey
  /** Written beside the share icon, which then needs a wide screen. */
  shareLabel?: TranslationKey
  /** Written beside the connection's icon. */
  connectionTexts?: { on: TranslationKey; off: TranslationKey; onlyWide?: boolean }
  /** Names the spectators, also when there are none. */
  namesSpectators?: boolean
  /** Stands above the outcome when the match has ended. */
  gameOver?: TranslationKey
  won: TranslationKey
  lost: TranslationKey
  draw: TranslationKey
}

export const chessMatch: MatchGame = {
  key: 'chess',
  back: '/games',
  icon: ChessKnight,
  title: 'chess.title',
  connecting: 'chess.connecting',
  reconnecting: 'chess.reconnecting',
  loading: 'chess.connecting',
  invalidSession: 'chess.invalidSession',
  shareText: 'chess.title',
  linkCopied: 'chess.share',
  shareLabel: 'chess.share',
  connectionTexts: { on: 'common.live', off: 'common.offline', onlyWide: true },
  won: 'chess.youWon',
  lost: 'chess.youLost',
  draw: 'chess.draw',
}

export const backgammonMatch: MatchGame = {
  key: 'backgammon',
  back: '/challenges',
  title: 'backgammon.title',
  connecting: 'backgammon.connecting',
  reconnecting: 'backgammon.reconnecting',
  loading: 'backgammon.loadingGame',
  invalidSession: 'backgammon.invalidSession',
  shareText: 'backgammon.shareText',
  linkCopied: 'backgammon.linkCopied',
  connectionTexts: { on: 'common.connected', off: 'common.disconnected' },
  namesSpectators: true,
  gameOver: 'backgammon.gameOver',
  won: 'backgammon.youWon',
  lost: 'backgammon.youLost',
  draw: 'profile.draw',
}

export const dominoMatch: MatchGame = {
  key: 'domino',
  back: '/challenges',
  title: 'domino.title',
  connecting: 'domino.connecting',
  reconnecting: 'common.reconnecting',
  loading: 'domino.loadingGame',
  invalidSession: 'domino.invalidSession',
  shareText: 'domino.shareText',
  linkCopied: 'domino.linkCopied',
  gameOver: 'domino.gameOver',
  won: 'domino.youWon',
  lost: 'domino.youLost',
  draw: 'domino.itsADraw',
}

export const tarneebMatch: MatchGame = {
  key: 'tarneeb',
  back: '/challenges',
  title: 'tarneeb.title',
  connecting: 'tarneeb.connecting',
  reconnecting: 'common.reconnecting',
  loading: 'tarneeb.loadingGame',
  invalidSession: 'tarneeb.invalidSession',
  shareText: 'tarneeb.shareText',
  linkCopied: 'tarneeb.linkCopied',
  gameOver: 'tarneeb.gameOver',
  won: 'tarneeb.youWon',
  lost: 'tarneeb.youLost',
  draw: 'profile.draw',
}

export const balootMatch: MatchGame = {
  key: 'baloot',
  back: '/challenges',
  title: 'baloot.title',
  connecting: 'baloot.connecting',
  reconnecting: 'common.reconnecting',
  loading: 'baloot.loadingGame',
  invalidSession: 'baloot.invalidSession',
  shareText: 'baloot.shareText',
  linkCopied: 'baloot.linkCopied',
  gameOver: 'baloot.gameOver',
  won: 'baloot.youWon',
  lost: 'baloot.youLost',
  draw: 'profile.draw',
}
