import { queryOptions } from '@tanstack/react-query'
import { readSettings, storedText } from '@/admin/shared/read-settings'
import { isRecord, numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'

const PATH = '/api/admin/project-currency'

/** What stands in for a setting that the record lacks. */
const fallbacks = {
  currencyName: 'JEBO Coin',
  currencySymbol: 'j',
  exchangeRate: '1.00',
  approvalMode: 'automatic',
  minConversionAmount: '1.00',
  maxConversionAmount: '10000.00',
  dailyConversionLimitPerUser: '5000.00',
  dailyConversionLimitPlatform: '100000.00',
  conversionCommissionRate: '0',
}

export type TextSetting = keyof typeof fallbacks
export type SwitchSetting = 'isActive' | 'useInGames' | 'useInP2P' | 'allowEarnedBalance'
export type ProjectCurrencySettings = Record<TextSetting, string> & Record<SwitchSetting, boolean>

function readCurrencySettings(answer: unknown): ProjectCurrencySettings {
  const record = recordOf(answer)
  return {
    ...readSettings(record, fallbacks, storedText),
    isActive: record.isActive === true,
    useInGames: record.useInGames === true,
    useInP2P: record.useInP2P === true,
    allowEarnedBalance: record.allowEarnedBalance === true,
  }
}

export const currencySettingsQuery = queryOptions({ queryKey: [`${PATH}/settings`], select: readCurrencySettings })

export const currencyStatsQuery = queryOptions({
  queryKey: [`${PATH}/stats`],
  select: (answer: unknown) => {
    const stats = recordOf(answer)
    return {
      totalWallets: numberOf(stats.totalWallets),
      baseCurrencyConverted: numberOf(stats.baseCurrencyConverted),
      totalConversionsCount: numberOf(stats.totalConversionsCount),
      totalConverted: numberOf(stats.totalConverted),
      totalCommissions: numberOf(stats.totalCommissions),
      pendingConversions: numberOf(stats.pendingConversions),
      totalCirculating: numberOf(stats.totalCirculating),
      dailyConversionTotal: numberOf(stats.dailyConversionTotal),
    }
  },
})

export const playGiftPolicyQuery = queryOptions({
  queryKey: [`${PATH}/play-gift-policy`],
  select: (answer: unknown) => recordOf(answer).locked === true,
})

function readCurrency(value: unknown) {
  if (!isRecord(value) || !readText(value.code)) return undefined
  const rate = textOf(value.exchangeRate)
  return {
    code: textOf(value.code),
    name: textOf(value.name),
    exchangeRate: Number(rate) === 0 ? '' : rate,
    isActive: value.isActive === true,
    isOperational: value.isOperational === true,
  }
}

export type DepositFxCurrency = Read<typeof readCurrency>

export const depositCurrenciesQuery = queryOptions({
  queryKey: [`${PATH}/deposit-fx-currencies`],
  select: (answer: unknown) => readList(recordOf(answer).currencies, readCurrency),
})

function readConversion(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const user = recordOf(value.user)
  return {
    id: textOf(value.id),
    status: textOf(value.status),
    displayName: textOf(user.displayName) || textOf(user.username),
    username: textOf(user.username),
    baseCurrencyAmount: numberOf(value.baseCurrencyAmount),
    netAmount: numberOf(value.netAmount),
    commissionAmount: numberOf(value.commissionAmount),
    createdAt: textOf(value.createdAt),
    /** Who decided it; empty for nobody. */
    approver: isRecord(value.approver) ? textOf(value.approver.username) : '',
  }
}

export type ProjectCurrencyConversion = Read<typeof readConversion>

export const conversionsQuery = queryOptions({
  queryKey: [`${PATH}/conversions`, { limit: 100 }],
  select: (answer: unknown) => readList(answer, readConversion),
  refetchInterval: 15_000,
})

export const currencyKeys = [
  currencySettingsQuery.queryKey,
  conversionsQuery.queryKey,
  currencyStatsQuery.queryKey,
  playGiftPolicyQuery.queryKey,
  depositCurrenciesQuery.queryKey,
]
