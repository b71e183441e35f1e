import { numberOf } from '@/core/records/read-values'

/** How the player's balance is shown; held in US dollars all the while. */
export interface DepositConfig {
  balanceCurrency?: string
  /** Units of a currency for one US dollar. */
  usdRateByCurrency?: Record<string, number>
  currencySymbolByCode?: Record<string, string>
  allowedDepositCurrencies?: string[]
  defaultDepositCurrency?: string
  isBalanceCurrencyLocked?: boolean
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

function round2(value: number): number {
  return Math.round(100 * (value + Number.EPSILON)) / 100
}

export function normalizeCurrencyCode(code: unknown): string {
  return (typeof code === 'string' && code.trim().toUpperCase()) || 'USD'
}

function currencySymbolFor(code: unknown, symbols?: SymbolMap): string {
  const currency = normalizeCurrencyCode(code)
  const symbol = symbols?.[currency]
  return (typeof symbol === 'string' && symbol.trim()) || defaultCurrencySymbols[currency] || currency
}

function usableRate(config: DepositConfig | undefined): { currency: string; rate: number } {
  const currency = normalizeCurrencyCode(config?.balanceCurrency)
  const rate = currencyRate(currency, config)
  // Without a rate the amount stays in dollars, and has to say so.
  return rate === undefined ? { currency: 'USD', rate: 1 } : { currency, rate }
}

export function convertFromUsd(amount: Amount, config?: DepositConfig) {
  const { currency, rate } = usableRate(config)
  return {
    amount: round2(numberOf(amount) * rate),
    currency,
    symbol: currencySymbolFor(currency, config?.currencySymbolByCode),
  }
}

export function convertToUsd(amount: Amount, config?: DepositConfig): number {
  return round2(numberOf(amount) / usableRate(config).rate)
}

/** Units of a currency for one dollar, where there is a usable rate. */
export function currencyRate(code: unknown, config?: DepositConfig): number | undefined {
  const rate = Number(config?.usdRateByCurrency?.[normalizeCurrencyCode(code)])
  return Number.isFinite(rate) && rate > 0 ? rate : undefined
}

// Sums carry binary noise behind their cents.
const NOISE = 1e-6

export const roundedUp = (amount: number): number => Math.ceil(amount * 100 - NOISE) / 100
/** The nearest cent, halves upwards. */
export const wholeCents = (amount: number): number => Math.round(amount * 100 + NOISE) / 100
export const roundedDown = (amount: number): number => Math.floor(amount * 100 + NOISE) / 100

/**
 * The dollars that a request names for a sum typed in the balance currency. The sum has kept its limits there;
 * rounded into dollars it could step over them, so it is held within them.
 */
export function dollarsToSend(
  typed: string,
  config: DepositConfig | undefined,
  limits: { least?: number; most: number },
): string {
  const isInDollars = convertFromUsd(0, config).currency === 'USD'
  const dollars = isInDollars ? numberOf(typed) : convertToUsd(typed, config)
  const held = Math.min(Math.max(dollars, roundedUp(limits.least ?? dollars)), roundedDown(limits.most))
  return isInDollars && held === dollars ? typed.trim() : held.toFixed(2)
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
  return written(currencySymbolFor(code, symbols), numberOf(amount), normalizeCurrencyCode(code), options.withCode)
}

/** On buttons and where there is room for the sign alone: "$1,240.00", "SAR 45.00". Never for a field. */
export function briefAmount(amount: number, code: unknown, symbols?: SymbolMap): string {
  const symbol = currencySymbolFor(code, symbols)
  const grouped = amount.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',')
  return `${symbol}${/\p{L}$/u.test(symbol) ? '\u00a0' : ''}${grouped}`
}

/** An amount in US dollars as it stands: "$12.50". */
export function formatUsd(amount: Amount): string {
  return formatCurrencyAmount(amount, 'USD', undefined, { withCode: false })
}

/** A percentage with at most two decimals and none of the binary noise behind them: "7%", "2.5%". */
export function percentText(percent: Amount): string {
  return `${Number(numberOf(percent).toFixed(2))}%`
}
