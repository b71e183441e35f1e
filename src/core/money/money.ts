/** How the player's balance is shown; held in US dollars all the while. */
export interface DepositConfig {
  balanceCurrency?: string
  /** Units of a currency for one US dollar. */
  usdRateByCurrency?: Record<string, number>
  currencySymbolByCode?: Record<string, string>
}

type SymbolMap = Record<string, string> | undefined
type Amount = number | string | null | undefined

const defaultCurrencySymbols: Record<string, string> = {
  USD: '$',
  EUR: 'EUR',
  GBP: 'GBP',
  AED: 'AED',
  SAR: 'SAR',
  EGP: 'EGP',
  USDT: 'USDT',
}

function toNumber(amount: Amount): number {
  const value = typeof amount === 'number' ? amount : Number(amount || 0)
  return Number.isFinite(value) ? value : 0
}

function round2(value: number): number {
  return Math.round(100 * (value + Number.EPSILON)) / 100
}

export function normalizeCurrencyCode(code: unknown): string {
  return (typeof code === 'string' && code.trim().toUpperCase()) || 'USD'
}

export function currencySymbolFor(code: unknown, symbols?: SymbolMap): string {
  const currency = normalizeCurrencyCode(code)
  const symbol = symbols?.[currency]
  return (typeof symbol === 'string' && symbol.trim()) || defaultCurrencySymbols[currency] || currency
}

function usableRate(config: DepositConfig | undefined): { currency: string; rate: number } {
  const currency = normalizeCurrencyCode(config?.balanceCurrency)
  const rate = Number(config?.usdRateByCurrency?.[currency])
  // Without a rate the amount stays in dollars, and has to say so.
  return Number.isFinite(rate) && rate > 0 ? { currency, rate } : { currency: 'USD', rate: 1 }
}

export function convertFromUsd(amount: Amount, config?: DepositConfig) {
  const { currency, rate } = usableRate(config)
  return {
    amount: round2(toNumber(amount) * rate),
    currency,
    symbol: currencySymbolFor(currency, config?.currencySymbolByCode),
  }
}

export function convertToUsd(amount: Amount, config?: DepositConfig): number {
  return round2(toNumber(amount) / usableRate(config).rate)
}

function written(symbol: string, amount: number, code: string, withCode = true): string {
  return `${symbol}${amount.toFixed(2)}${withCode ? ` ${code}` : ''}`
}

/** An amount held in dollars, in the player's balance currency. */
export function formatMoney(amount: Amount, config?: DepositConfig, options: { withCode?: boolean } = {}): string {
  const money = convertFromUsd(amount, config)
  return written(money.symbol, money.amount, money.currency, options.withCode)
}

/** An amount that is already in the given currency. */
export function formatCurrencyAmount(
  amount: Amount,
  code: unknown,
  symbols?: SymbolMap,
  options: { withCode?: boolean } = {},
): string {
  return written(currencySymbolFor(code, symbols), toNumber(amount), normalizeCurrencyCode(code), options.withCode)
}

/** An amount in US dollars as it stands: "$12.50". */
export function formatUsd(amount: Amount): string {
  return formatCurrencyAmount(amount, 'USD', undefined, { withCode: false })
}

/** A percentage with at most two decimals and none of the binary noise behind them: "7%", "2.5%". */
export function percentText(percent: Amount): string {
  return `${Number(toNumber(percent).toFixed(2))}%`
}
