import { queryOptions } from '@tanstack/react-query'
import { readSettings, storedSwitch, storedText } from '@/admin/shared/read-settings'
import { savedNotice } from '@/admin/shared/saved-notice'
import { askApi } from '@/core/api/send-api-request'
import { isRecord, numberOf, readList, readText, recordOf, textOf } from '@/core/records/read-values'

/** What trades are in until staff have chosen. */
export const usualCurrencies = ['USD', 'USDT', 'EUR', 'GBP', 'SAR', 'AED', 'EGP']

/** What holds where the record lacks a rule. */
const numbers = {
  platformFeePercentage: '0',
  platformFeeFixed: '0',
  minFee: '0',
  maxFee: '',
  minTradeAmount: '10',
  maxTradeAmount: '100000',
  escrowTimeoutHours: '24',
  paymentTimeoutMinutes: '15',
}
const switches = {
  autoExpireEnabled: true,
  isEnabled: true,
  requireIdentityVerification: false,
  requirePhoneVerification: false,
  requireEmailVerification: false,
}
const lists = {
  p2pBuyCurrencies: usualCurrencies,
  p2pSellCurrencies: usualCurrencies,
  depositEnabledCurrencies: usualCurrencies,
}

export type NumberRule = keyof typeof numbers
export type SwitchRule = keyof typeof switches
export type CurrencyRule = keyof typeof lists

export type TradingRules = Record<NumberRule, string> &
  Record<SwitchRule, boolean> &
  Record<CurrencyRule, string[]> & { feeType: string }

function readRules(answer: unknown): TradingRules {
  const record = recordOf(answer)
  return {
    feeType: textOf(record.feeType) || 'percentage',
    ...readSettings(record, numbers, storedText),
    ...readSettings(record, switches, storedSwitch),
    ...readSettings(record, lists, (stored, usual) => (Array.isArray(stored) ? readList(stored, readText) : usual)),
  }
}

const PATH = '/api/admin/p2p/settings'

export const tradingRulesQuery = queryOptions({ queryKey: [PATH], select: readRules })

export const saveRule = (rule: Record<string, unknown>): Promise<unknown> => askApi('PUT', PATH, rule)

export const ruleSaved = {
  refreshes: [tradingRulesQuery.queryKey],
  done: savedNotice({ title: 'Settings Updated', description: 'P2P settings have been saved' }),
  failed: { variant: 'destructive' as const, title: 'Error', description: 'Failed to update settings' },
}

export const feeAnalyticsQuery = queryOptions({
  queryKey: ['/api/admin/p2p/analytics'],
  select: (answer: unknown) => {
    const { allTime, last30Days, byStatus } = recordOf(answer)
    return {
      totalFees: numberOf(recordOf(allTime).totalFees),
      totalVolume: numberOf(recordOf(allTime).totalVolume),
      totalTrades: numberOf(recordOf(allTime).totalTrades),
      recentFees: numberOf(recordOf(last30Days).totalFees),
      byStatus: readList(byStatus, (entry) =>
        isRecord(entry) && readText(entry.status) ? { status: textOf(entry.status), count: numberOf(entry.count) } : undefined,
      ),
    }
  },
})

/** Codes between commas and blanks, each once. */
export const readCodes = (text: string): string[] => [
  ...new Set(
    text
      .split(/[\s,]+/)
      .filter((code) => code !== '')
      .map((code) => code.toUpperCase()),
  ),
]
