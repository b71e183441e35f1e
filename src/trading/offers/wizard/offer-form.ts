import { wholeCents } from '@/core/money/money'
import type { OfferEligibility, TradeSide } from '@/trading/trading-records'
import { normalizeP2PCode } from '@/trading/trading-texts'
import { typedAmount } from '@/trading/typed-amount'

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

export type Fault = 'missing' | 'unreadable' | 'tooLong'

const present = (value: string | readonly string[]): Fault | undefined => (value.length === 0 ? 'missing' : undefined)

const sum = (value: string): Fault | undefined =>
  value.trim() === '' ? 'missing' : typedAmount(value) === undefined ? 'unreadable' : undefined

const upTo = (most: number) => (value: string) =>
  value.trim() === '' ? 'missing' : value.trim().length > most ? 'tooLong' : undefined

/** What each field needs. How the sums relate to each other is for the server to judge. */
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

const faultOf = <Field extends keyof OfferForm>(form: OfferForm, field: Field) => offerFormSchema[field](form[field])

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

/** A currency that is no longer among the choices gives way to the first one; a payment method that is gone isn't ticked. */
export function corrected(form: OfferForm, { currencies, fiatCurrencies, methods }: ReturnType<typeof choicesOf>): OfferForm {
  const held = (code: string, choices: readonly string[]) => (choices.includes(code) ? code : (choices[0] ?? code))
  const currency = held(form.currency, currencies)
  const fiatCurrency = held(form.fiatCurrency, fiatCurrencies)
  const isThere = (id: string) => methods === undefined || methods.some((method) => method.id === id)
  const isRight = currency === form.currency && fiatCurrency === form.fiatCurrency && form.paymentMethodIds.every(isThere)
  return isRight ? form : { ...form, currency, fiatCurrency, paymentMethodIds: form.paymentMethodIds.filter(isThere) }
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

export const isOverBalance = ({ type, amount }: OfferForm, sellable: number): boolean =>
  type === 'sell' && (typedAmount(amount) ?? 0) > sellable

/** What the whole offer costs, in its price's currency. */
export const offerTotal = ({ amount, price }: OfferForm): number =>
  wholeCents((typedAmount(amount) ?? 0) * (typedAmount(price) ?? 0))

/** The request; texts as typed, but for blanks around them. */
export function offerBody({ paymentTimeLimit, ...form }: OfferForm) {
  const trimmed = Object.fromEntries(
    (['amount', 'price', 'minLimit', 'maxLimit', 'terms', 'autoReply'] as const).map((field) => [field, form[field].trim()]),
  )
  return { ...form, ...trimmed, paymentTimeLimit: Number(paymentTimeLimit) }
}
