import { convertFromUsd, currencyRate, type DepositConfig } from '@/core/money/money'

/** The choice stays while it is allowed. */
export function depositCurrency(chosen: string, config: DepositConfig | undefined): string {
  const allowed = config?.allowedDepositCurrencies ?? []
  if (allowed.includes(chosen)) return chosen
  return config?.defaultDepositCurrency || allowed[0] || 'USD'
}

/** What a deposit will add to the balance, as far as the page can tell. */
export function expectedCredit(sum: number | undefined, currency: string, money: DepositConfig) {
  const rate = currencyRate(currency, money)
  if (sum === undefined || !(sum > 0) || rate === undefined) return undefined
  const credit = convertFromUsd(sum / rate, money)
  return credit.amount > 0 ? { rate, credit } : undefined
}
