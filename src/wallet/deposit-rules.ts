import { convertFromUsd, currencyRate, type DepositConfig, roundedDown, roundedUp } from '@/core/money/money'
import type { PaymentMethod } from '@/wallet/payment-method'

/** The choice stays while it is allowed. */
export function depositCurrency(chosen: string, config: DepositConfig | undefined): string {
  const allowed = config?.allowedDepositCurrencies ?? []
  if (allowed.includes(chosen)) return chosen
  return config?.defaultDepositCurrency || allowed[0] || 'USD'
}

/** A method's limits in the currency that is paid, where it is known how many units a dollar buys. */
export function limitsIn(rate: number | undefined, { minAmount, maxAmount }: Pick<PaymentMethod, 'minAmount' | 'maxAmount'>) {
  if (rate === undefined) return {}
  return {
    least: minAmount === undefined ? undefined : roundedUp(Number(minAmount) * rate),
    most: maxAmount === undefined ? undefined : roundedDown(Number(maxAmount) * rate),
  }
}

/** Whether one of the methods takes the sum. */
export const isTaken = (sum: number, rate: number | undefined, methods: readonly PaymentMethod[]): boolean =>
  methods.some((method) => {
    const { least = 0, most = Infinity } = limitsIn(rate, method)
    return sum >= least && sum <= most
  })

/** What a deposit will add to the balance, as far as the page can tell. */
export function expectedCredit(sum: number | undefined, currency: string, money: DepositConfig) {
  const rate = currencyRate(currency, money)
  if (sum === undefined || !(sum > 0) || rate === undefined) return undefined
  const credit = convertFromUsd(sum / rate, money)
  return credit.amount > 0 ? { rate, credit } : undefined
}
