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

type Texts = Pick<I18n, 't' | 'localized' | 'language'>

/** Whoever takes longer is moved for by the board. A language duel has no such limit. */
export const SECONDS_PER_MOVE = 30

export const moveLimitText = (gameType: string | null, { t }: Pick<I18n, 't'>) =>
  gameType === null || gameType === 'languageduel' ? undefined : t('challenges.secondsPerMove', { seconds: SECONDS_PER_MOVE })

/** What somebody agrees to who takes a seat, beside the stake. */
export function challengeTerms(
  { gameType, rules, requiredPlayers, currentPlayers }: Challenge,
  { t, localized, language }: Texts,
): string[] {
  const { chessSystem, dominoTargetScore, nativeLanguageCode, targetLanguageCode, languageDuelMode, languageDuelPointsToWin } =
    rules
  const control = CHESS_TIME_CONTROLS.find(({ key }) => key === chessSystem)
  const points = dominoTargetScore ?? languageDuelPointsToWin
  const moveLimit = moveLimitText(gameType, { t })
  const terms: string[] = []
  if (requiredPlayers > 2) terms.push(t('challenges.seatsTaken', { taken: currentPlayers, all: requiredPlayers }))
  if (control) terms.push(localized(`${control.name} ${control.time}`, `${control.nameAr} ${leftToRight(control.time)}`))
  if (moveLimit) terms.push(moveLimit)
  if (nativeLanguageCode && targetLanguageCode) {
    const [from = '', to = ''] = [nativeLanguageCode, targetLanguageCode].map((code) => languageName(code, language))
    terms.push(t('challenges.languagePair', { from, to }))
  }
  if (languageDuelMode) terms.push(t(`languageduel.mode.${languageDuelMode}`))
  if (points) terms.push(t('challenges.toPoints', { points }))
  return terms
}
