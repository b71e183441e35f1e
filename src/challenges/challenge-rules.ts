import type { Challenge } from '@/challenges/challenge-records'
import { CHESS_TIME_CONTROLS } from '@/challenges/chess-time-controls'
import type { I18n } from '@/core/translation/i18n-provider'
import { leftToRight } from '@/core/translation/isolated'

/** A language's name in the interface's own; its code where the device knows none. */
export function languageName(code: string, language: string): string {
  try {
    return new Intl.DisplayNames([language], { type: 'language' }).of(code) ?? code
  } catch {
    return code
  }
}

/** From which language to which a duel's players translate. */
export function languagePair(codes: readonly [native: string, target: string], { t, language }: Pick<I18n, 't' | 'language'>): string {
  const [from = '', to = ''] = codes.map((code) => languageName(code, language))
  return t('challenges.languagePair', { from, to })
}

type Texts = Pick<I18n, 't' | 'localized' | 'language'>

/** Seconds, after which the chess board moves by itself, whatever is left on the player's clock. */
export const CHESS_MOVE_LIMIT = 30

/** Seconds for one move: chess has its own limit, the other games that of a turn; 0 while it isn't known. */
export const secondsPerMove = (gameType: string, turnLimit: number | undefined): number =>
  gameType === 'chess' ? CHESS_MOVE_LIMIT : (turnLimit ?? 0)

export const moveLimitText = (seconds: number, { t }: Pick<I18n, 't'>) =>
  seconds > 0 ? t('challenges.secondsPerMove', { seconds }) : undefined

/** What was agreed for a match, one short text each: its clock, its points, its languages. */
export function challengeRules(
  { gameType, timeLimit, rules, requiredPlayers, currentPlayers }: Challenge,
  i18n: Texts,
): string[] {
  const { t, localized } = i18n
  const { chessSystem, dominoTargetScore, nativeLanguageCode, targetLanguageCode, languageDuelMode, languageDuelPointsToWin } =
    rules
  const control = CHESS_TIME_CONTROLS.find(({ key }) => key === chessSystem)
  const points = dominoTargetScore ?? languageDuelPointsToWin
  const moveLimit = moveLimitText(secondsPerMove(gameType, timeLimit), { t })
  const texts: string[] = []
  if (requiredPlayers > 2) texts.push(t('challenges.seatsTaken', { taken: currentPlayers, all: requiredPlayers }))
  if (control) texts.push(localized(`${control.name} ${control.time}`, `${control.nameAr} ${leftToRight(control.time)}`))
  if (moveLimit) texts.push(moveLimit)
  if (nativeLanguageCode && targetLanguageCode) texts.push(languagePair([nativeLanguageCode, targetLanguageCode], i18n))
  if (languageDuelMode) texts.push(t(`languageduel.mode.${languageDuelMode}`))
  if (points) texts.push(t('challenges.toPoints', { points }))
  return texts
}
