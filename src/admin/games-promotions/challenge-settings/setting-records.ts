import { queryOptions } from '@tanstack/react-query'
import { readSettings, storedNumber, storedSwitch } from '@/admin/shared/read-settings'
import { isRecord, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export const SETTINGS = '/api/admin/challenge-settings'

/** The games with settings of their own, in the order of the page. */
export const settingGames: Readonly<Record<string, { name: string; symbol: string }>> = {
  chess: { name: 'شطرنج', symbol: '♟' },
  backgammon: { name: 'طاولة', symbol: '🎲' },
  domino: { name: 'دومينو', symbol: '🁡' },
  tarneeb: { name: 'طرنيب', symbol: '♠' },
  baloot: { name: 'بلوت', symbol: '♦' },
  languageduel: { name: 'تحدي اللغات', symbol: '🌍' },
}

/** Chess goes by the clocks that its players choose. */
export const hasTurnTime = (gameType: string): boolean => gameType !== 'chess'

export const gameName = (gameType: string): string =>
  Object.hasOwn(settingGames, gameType) ? settingGames[gameType]!.name : gameType

const decimals = {
  commissionPercent: '',
  withdrawPenaltyPercent: '',
  minStake: '',
  maxStake: '',
  surrenderWinnerPercent: '',
  surrenderLoserRefundPercent: '',
}

/** What an emptied field holds at once. */
export const wholes = {
  minMovesBeforeSurrender: 0,
  turnTimeoutSeconds: 120,
  reconnectGraceSeconds: 60,
  challengeExpiryMinutes: 30,
  maxConcurrentChallenges: 3,
  maxSpectators: 100,
}
const switches = { isEnabled: false, allowSurrender: false, allowDraw: false, allowSpectators: false }

export type DecimalSetting = keyof typeof decimals
export type WholeSetting = keyof typeof wholes
export type SwitchSetting = keyof typeof switches

export type SettingsForm = Record<DecimalSetting, string> & Record<WholeSetting, number> & Record<SwitchSetting, boolean>
export type ChallengeSettings = SettingsForm & { id: string; gameType: string }

function readGameSettings(value: unknown): ChallengeSettings | undefined {
  if (!isRecord(value) || !readText(value.gameType)) return undefined
  return {
    id: textOf(value.id) || textOf(value.gameType),
    gameType: textOf(value.gameType),
    ...readSettings(value, decimals, textOf),
    ...readSettings(value, wholes, storedNumber),
    ...readSettings(value, switches, storedSwitch),
  }
}

export const challengeSettingsQuery = queryOptions({
  queryKey: [SETTINGS],
  select: (answer: unknown) => readList(answer, readGameSettings),
})

/** What stands in the way of a save; the server judges the rest. */
export function settingsError(form: SettingsForm): string | undefined {
  const commission = form.commissionPercent.trim() === '' ? Number.NaN : Number(form.commissionPercent)
  if (!(commission >= 0 && commission <= 50)) return 'العمولة يجب أن تكون بين 0% و 50%'
  const shares = Number(form.surrenderWinnerPercent) + Number(form.surrenderLoserRefundPercent)
  return shares > 100 ? 'نسبة الفائز + الخاسر لا يمكن أن تتجاوز 100%' : undefined
}

export interface SoloConfig {
  mode: string
  fixedFee: string
}

export const soloQuery = queryOptions({
  queryKey: [`${SETTINGS}/zep9-solo`],
  select: (answer: unknown): SoloConfig => {
    const { mode, fixedFee } = recordOf(answer)
    return {
      mode: mode === 'friendly_fixed_fee' ? mode : 'competitive',
      fixedFee: Math.max(0, readNumber(fixedFee) ?? 0).toFixed(2),
    }
  },
})
