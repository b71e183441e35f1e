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

/** Which way somebody translates in a language duel. */
export function languagePair(codes: readonly [native: string, target: string], { t, language }: Pick<I18n, 't' | 'language'>): string {
  const [from = '', to = ''] = codes.map((code) => languageName(code, language))
  return t('challenges.languagePair', { from, to })
}

type Texts = Pick<I18n, 't' | 'localized' | 'language'>

/** The board moves for whoever takes longer, whatever is left on their clock. */
const CHESS_MOVE = 30

/** Seconds for one move: what the server gives for a turn, or less where the game's own rule ends it. 0 while nobody tells. */
export const secondsPerMove = (gameType: string, turnLimit: number | undefined): number =>
  gameType === 'chess' ? CHESS_MOVE : (turnLimit ?? 0)

export const moveLimitText = (seconds: number, { t }: Pick<I18n, 't'>) =>
  seconds > 0 ? t('challenges.secondsPerMove', { seconds }) : undefined

/** What somebody agrees to who takes a seat, beside the stake. */
export function challengeTerms(
  { gameType, timeLimit, rules, requiredPlayers, currentPlayers }: Challenge,
  i18n: Texts,
): string[] {
  const { t, localized } = i18n
  const { chessSystem, dominoTargetScore, nativeLanguageCode, targetLanguageCode, languageDuelMode, languageDuelPointsToWin } =
    rules
  const control = CHESS_TIME_CONTROLS.find(({ key }) => key === chessSystem)
  const points = dominoTargetScore ?? languageDuelPointsToWin
  const moveLimit = moveLimitText(secondsPerMove(gameType, timeLimit), { t })
  const terms: string[] = []
  if (requiredPlayers > 2) terms.push(t('challenges.seatsTaken', { taken: currentPlayers, all: requiredPlayers }))
  if (control) terms.push(localized(`${control.name} ${control.time}`, `${control.nameAr} ${leftToRight(control.time)}`))
  if (moveLimit) terms.push(moveLimit)
  if (nativeLanguageCode && targetLanguageCode) terms.push(languagePair([nativeLanguageCode, targetLanguageCode], i18n))
  if (languageDuelMode) terms.push(t(`languageduel.mode.${languageDuelMode}`))
  if (points) terms.push(t('challenges.toPoints', { points }))
  return terms
}
