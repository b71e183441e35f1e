import type { Challenge } from '@/challenges/challenge-records'
import { CHESS_TIME_CONTROLS } from '@/challenges/create/create-form'
import type { I18n } from '@/core/translation/i18n-provider'

/** A language's name in the interface's own; its code where the device knows none. */
export function languageName(code: string, language: string): string {
  try {
    return new Intl.DisplayNames([language], { type: 'language' }).of(code) ?? code
  } catch {
    return code
  }
}

type Texts = Pick<I18n, 't' | 'localized' | 'language'>

/** What somebody agrees to who takes a seat, beside the stake. */
export function challengeTerms(
  { rules, requiredPlayers, currentPlayers }: Challenge,
  { t, localized, language }: Texts,
): string[] {
  const { chessSystem, dominoTargetScore, nativeLanguageCode, targetLanguageCode, languageDuelMode, languageDuelPointsToWin } =
    rules
  const control = CHESS_TIME_CONTROLS.find(({ key }) => key === chessSystem)
  const points = dominoTargetScore ?? languageDuelPointsToWin
  const terms: string[] = []
  if (requiredPlayers > 2) {
    terms.push(
      localized(`${currentPlayers} of ${requiredPlayers} seats taken`, `${currentPlayers} من ${requiredPlayers} مقاعد مشغولة`),
    )
  }
  if (control) terms.push(localized(`${control.name} ${control.time}`, `${control.nameAr} \u2066${control.time}\u2069`))
  if (nativeLanguageCode && targetLanguageCode) {
    const [from, to] = [nativeLanguageCode, targetLanguageCode].map((code) => languageName(code, language))
    terms.push(localized(`From ${from} to ${to}`, `من ${from} إلى ${to}`))
  }
  if (languageDuelMode) terms.push(t(`languageduel.mode.${languageDuelMode}`))
  if (points) terms.push(localized(`To ${points} points`, `حتى ${points} نقطة`))
  return terms
}
