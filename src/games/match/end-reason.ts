import type { I18n } from '@/core/translation/i18n-provider'

type Localized = I18n['localized']

const reasonTexts: Readonly<Record<string, readonly [string, string]>> = {
  checkmate: ['Checkmate!', 'كش مات!'],
  timeout: ['Time out', 'انتهى الوقت'],
  resignation: ['Resignation', 'استسلام'],
  domino_blocked: ['Game blocked', 'اللعبة محظورة'],
  blocked: ['Game blocked', 'اللعبة محظورة'],
  stalemate: ['Stalemate', 'طريق مسدود'],
  gammon: ['Gammon!', 'غامون!'],
  backgammon: ['Backgammon!', 'باكغامون!'],
  double_declined: ['Double declined', 'رفض المضاعفة'],
  target_reached: ['Target score reached', 'وصل للهدف'],
  normal: ['Normal win', 'فوز عادي'],
  draw_agreement: ['Draw by agreement', 'تعادل بالاتفاق'],
  draw: ['Draw', 'تعادل'],
}

/** Why the match ended, in words; nothing for a reason without any. */
export function reasonText(reason: string | null, localized: Localized): string | undefined {
  const texts = reason !== null && Object.hasOwn(reasonTexts, reason) ? reasonTexts[reason] : undefined
  return texts && localized(...texts)
}

const reasonsUnderOutcome: Readonly<Record<string, readonly [string, string]>> = {
  agreement: ['Draw by agreement', 'تعادل بالاتفاق'],
  // "Normal win" under "You lost", or "Draw" under "Draw", says nothing.
  normal: ['', ''],
  draw: ['', ''],
}

/** Why the match ended, below a heading that already says who won. */
export function endingText(reason: string, { t, localized }: Pick<I18n, 't' | 'localized'>): string | undefined {
  if (reason === 'disconnect') return t('challenge.playerLeft')
  const texts = Object.hasOwn(reasonsUnderOutcome, reason) ? reasonsUnderOutcome[reason] : undefined
  return texts === undefined ? reasonText(reason, localized) : localized(...texts) || undefined
}
