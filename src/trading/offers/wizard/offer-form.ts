import { currencyRate, type DepositConfig, wholeCents } from '@/core/money/money'
import { numberIn } from '@/core/helpers/typed-number'
import type { OfferEligibility, TradeSide } from '@/trading/trading-records'
import { normalizeP2PCode } from '@/trading/trading-texts'

/** An offer as it is typed. */
export interface OfferForm {
  type: TradeSide
  amount: string
  price: string
  currency: string
  fiatCurrency: string
  minLimit: string
  maxLimit: string
  /** In the order in which they were ticked. */
  paymentMethodIds: string[]
  /** In minutes. */
  paymentTimeLimit: string
  terms: string
  autoReply: string
}

export const emptyOffer: OfferForm = {
  type: 'sell',
  amount: '',
  price: '',
  currency: 'USD',
  fiatCurrency: 'USD',
  minLimit: '',
  maxLimit: '',
  paymentMethodIds: [],
  paymentTimeLimit: '15',
  terms: '',
  autoReply: '',
}

export type Fault = 'missing' | 'unreadable' | 'tooLong' | 'belowMinimum' | 'aboveAmount'

const present = (value: string | readonly string[]): Fault | undefined => (value.length === 0 ? 'missing' : undefined)

const sum = (value: string): Fault | undefined =>
  value.trim() === '' ? 'missing' : numberIn(value) === undefined ? 'unreadable' : Number(value) > 0 ? undefined : 'belowMinimum'

const upTo = (most: number) => (value: string) =>
  value.trim() === '' ? 'missing' : value.trim().length > most ? 'tooLong' : undefined

/** What each field needs by itself. */
const offerFormSchema: { [Field in keyof OfferForm]: (value: OfferForm[Field]) => Fault | undefined } = {
  type: present,
  amount: sum,
  price: sum,
  currency: present,
  fiatCurrency: present,
  minLimit: sum,
  maxLimit: sum,
  paymentMethodIds: present,
  paymentTimeLimit: present,
  terms: upTo(1200),
  autoReply: upTo(500),
}

export const stepFields: readonly (readonly (keyof OfferForm)[])[] = [
  ['type', 'currency', 'amount'],
  ['fiatCurrency', 'price', 'minLimit', 'maxLimit', 'paymentTimeLimit', 'paymentMethodIds'],
  ['terms', 'autoReply'],
]

/** The largest trade lies between the smallest one and the whole offer. */
function limitFault({ amount, minLimit, maxLimit }: OfferForm): Fault | undefined {
  const most = numberIn(maxLimit) ?? 0
  if (most < (numberIn(minLimit) ?? 0)) return 'belowMinimum'
  return most > (numberIn(amount) ?? Infinity) ? 'aboveAmount' : undefined
}

const faultOf = <Field extends keyof OfferForm>(form: OfferForm, field: Field) =>
  offerFormSchema[field](form[field]) ?? (field === 'maxLimit' ? limitFault(form) : undefined)

export function faultsOf(form: OfferForm, fields: readonly (keyof OfferForm)[]): Partial<Record<keyof OfferForm, Fault>> {
  return Object.fromEntries(fields.map((field) => [field, faultOf(form, field)]).filter(([, fault]) => fault))
}

const defaultCurrencies = ['USD', 'USDT', 'EUR', 'GBP', 'SAR', 'AED', 'EGP']
const defaultTimeLimits = [15, 30, 45, 60]

/** What an offer of that side may name; an empty list of the server stays empty. */
export function choicesOf(eligibility: OfferEligibility | undefined, type: TradeSide) {
  const forSide = type === 'buy' ? eligibility?.allowedBuyCurrencies : eligibility?.allowedSellCurrencies
  const allowed = eligibility?.allowedCurrencies ?? defaultCurrencies
  return {
    currencies: forSide ?? allowed,
    fiatCurrencies: allowed,
    timeLimits: eligibility?.allowedPaymentTimeLimits ?? defaultTimeLimits,
    /** Unknown before the first answer. */
    methods: eligibility?.paymentMethods,
  }
}

/**
 * A currency that is no longer among the choices gives way to the first one, without the sums that were meant in the old
 * one; a payment method that is gone isn't ticked. Choices that nobody has read yet change nothing.
 */
export function corrected(form: OfferForm, { currencies, fiatCurrencies, methods }: ReturnType<typeof choicesOf>): OfferForm {
  if (methods === undefined) return form
  const held = (code: string, choices: readonly string[]) => (choices.includes(code) ? code : (choices[0] ?? code))
  const currency = held(form.currency, currencies)
  const fiatCurrency = held(form.fiatCurrency, fiatCurrencies)
  return {
    ...form,
    ...(fiatCurrency !== form.fiatCurrency && { fiatCurrency, price: '' }),
    ...(currency !== form.currency && { currency, amount: '', price: '', minLimit: '', maxLimit: '' }),
    paymentMethodIds: form.paymentMethodIds.filter((id) => methods.some((method) => method.id === id)),
  }
}

interface Holdings {
  /** In the balance currency. */
  balance: number
  balanceCode: string
  /** What of it can't be sold yet. */
  frozen: number
}

/** Sales are paid from the balance, so they can only be in its currency. */
export function sellableBalance({ type, currency }: OfferForm, { balance, balanceCode, frozen }: Holdings): number {
  if (type !== 'sell' || normalizeP2PCode(currency) !== balanceCode) return 0
  // Differences of decimals carry binary noise.
  return Math.max(0, Number((balance - frozen).toFixed(8)))
}

/** Where it isn't known what can be sold, the server judges. */
export const isOverBalance = ({ type, amount }: OfferForm, sellable = Infinity): boolean =>
  type === 'sell' && (numberIn(amount) ?? 0) > sellable

/** What the whole offer costs, in its price's currency. */
export const offerTotal = ({ amount, price }: OfferForm): number =>
  wholeCents((numberIn(amount) ?? 0) * (numberIn(price) ?? 0))

/** What one unit costs at the platform's own rates, where it has them: the height of a price. */
export function usualPrice({ currency, fiatCurrency }: OfferForm, money: DepositConfig): number | undefined {
  const rateOf = (code: string) => currencyRate(normalizeP2PCode(code).replace('USDT', 'USD'), money)
  const [paid, traded] = [rateOf(fiatCurrency), rateOf(currency)]
  return paid && traded && paid / traded
}

/** The request; texts as typed, but for blanks around them. */
export function offerBody({ paymentTimeLimit, ...form }: OfferForm) {
  const trimmed = Object.fromEntries(
    (['amount', 'price', 'minLimit', 'maxLimit', 'terms', 'autoReply'] as const).map((field) => [field, form[field].trim()]),
  )
  return { ...form, ...trimmed, paymentTimeLimit: Number(paymentTimeLimit) }
}
