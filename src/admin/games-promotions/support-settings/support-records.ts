import { queryOptions } from '@tanstack/react-query'
import { readSettings, storedNumber, storedSwitch, storedText } from '@/admin/shared/read-settings'
import { isRecord, readList, readText, textOf } from '@/core/records/read-values'

export const SUPPORT_SETTINGS = '/api/admin/support-settings'

const texts = {
  gameType: '',
  defaultOddsPlayer1: '1.80',
  defaultOddsPlayer2: '2.00',
  minSupportAmount: '10.00',
  maxSupportAmount: '1000.00',
  houseFeePercent: '5.00',
  instantMatchOdds: '1.90',
}
const weights = { winRateWeight: 0.5, experienceWeight: 0.3, streakWeight: 0.2 }
const switches = { isEnabled: true, allowInstantMatch: false }

export type TextSetting = keyof typeof texts
export type WeightSetting = keyof typeof weights

export type SupportForm = Record<TextSetting, string> &
  Record<WeightSetting, number> &
  Record<keyof typeof switches, boolean> & { oddsMode: 'automatic' | 'manual' }
export type SupportSettings = SupportForm & { id: string }

export const newSettings: SupportForm = { ...texts, ...weights, ...switches, oddsMode: 'automatic' }

function readGameSettings(value: unknown): SupportSettings | undefined {
  if (!isRecord(value) || !readText(value.gameType)) return undefined
  return {
    id: textOf(value.id) || textOf(value.gameType),
    ...readSettings(value, texts, storedText),
    ...readSettings(value, weights, storedNumber),
    ...readSettings(value, switches, storedSwitch),
    oddsMode: value.oddsMode === 'manual' ? 'manual' : 'automatic',
  }
}

export const supportSettingsQuery = queryOptions({
  queryKey: [SUPPORT_SETTINGS],
  select: (answer: unknown) => readList(answer, readGameSettings),
})

export const weightSum = (form: SupportForm): number => form.winRateWeight + form.experienceWeight + form.streakWeight

/** Binary digits make 0.05 steps add up to a little less or more. */
export const isWhole = (form: SupportForm): boolean => Math.abs(weightSum(form) - 1) < 0.01

/** Every rule that is broken, also by fields that aren't shown. */
export function supportErrors(form: SupportForm): Partial<Record<TextSetting | 'winRateWeight', string>> {
  return {
    ...(form.gameType === '' && { gameType: 'نوع اللعبة مطلوب' }),
    ...(form.defaultOddsPlayer1 === '' && { defaultOddsPlayer1: 'احتمالات اللاعب 1 مطلوبة' }),
    ...(form.defaultOddsPlayer2 === '' && { defaultOddsPlayer2: 'احتمالات اللاعب 2 مطلوبة' }),
    ...(form.minSupportAmount === '' && { minSupportAmount: 'الحد الأدنى للدعم مطلوب' }),
    ...(form.maxSupportAmount === '' && { maxSupportAmount: 'الحد الأقصى للدعم مطلوب' }),
    ...(form.houseFeePercent === '' && { houseFeePercent: 'نسبة رسوم المنصة مطلوبة' }),
    ...(!isWhole(form) && { winRateWeight: 'مجموع الأوزان يجب أن يساوي 1.0' }),
  }
}
