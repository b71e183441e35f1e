import { readNumber } from '@/core/records/read-values'
import { numberIn } from '@/core/helpers/typed-number'
import type { P2POffer, TradeSide } from '@/trading/trading-records'
import { normalizeP2PCode } from '@/trading/trading-texts'

export const ALL = 'all'

export interface OfferFilters {
  /** What the player wants to do: one buys from an offer to sell. */
  type: typeof ALL | TradeSide
  /** In lower case. */
  country: string
  /** In upper case. */
  currency: string
  method: string
  price: 'none' | 'asc' | 'desc'
  /** As typed. */
  amount: string
  isTopRated: boolean
}

export const noFilters: OfferFilters = {
  type: ALL,
  country: ALL,
  currency: ALL,
  method: ALL,
  price: 'none',
  amount: '',
  isTopRated: false,
}

const TOP_RATING = 4.8

const sorted = (texts: Iterable<string>): string[] => [...new Set(texts)].filter(Boolean).sort((one, other) => one.localeCompare(other))
const countryKey = ({ country }: P2POffer): string => country.trim().toLowerCase()

/** Countries differ in spelling; the first one that comes is shown. */
function countriesOf(offers: readonly P2POffer[]): { key: string; label: string }[] {
  const labels = new Map<string, string>()
  for (const offer of offers) {
    const key = countryKey(offer)
    if (key !== '' && !labels.has(key)) labels.set(key, offer.country.trim())
  }
  return Array.from(labels, ([key, label]) => ({ key, label })).sort((one, other) => one.label.localeCompare(other.label))
}

/** Each filter offers what the ones before it leave. A choice that is no longer offered becomes "all" in `filters`. */
export function narrowOffers(
  offers: readonly P2POffer[],
  filters: OfferFilters,
  { userId, allowedCurrencies = [] }: { userId?: string; allowedCurrencies?: readonly string[] },
) {
  const ofType = offers.filter(({ type }) => type !== filters.type)

  const countries = countriesOf(ofType)
  const country = countries.some(({ key }) => key === filters.country) ? filters.country : ALL
  const ofCountry = ofType.filter((offer) => country === ALL || countryKey(offer) === country)

  const currencies = sorted([...ofCountry.map((offer) => offer.currency), ...allowedCurrencies].map(normalizeP2PCode))
  const currency = currencies.includes(filters.currency) ? filters.currency : ALL
  const ofCurrency = ofCountry.filter((offer) => currency === ALL || normalizeP2PCode(offer.currency) === currency)

  const methods = sorted(ofCurrency.flatMap(({ paymentMethods }) => paymentMethods.map((name) => name.trim())))
  const method = methods.includes(filters.method) ? filters.method : ALL

  const amount = numberIn(filters.amount) ?? 0
  const visible = ofCurrency.filter(
    (offer) =>
      offer.userId !== userId &&
      (method === ALL || offer.paymentMethods.includes(method)) &&
      (!filters.isTopRated || offer.rating >= TOP_RATING) &&
      (amount === 0 || isWithinLimits(amount, offer)),
  )
  return {
    filters: { ...filters, country, currency, method },
    countries,
    currencies,
    methods,
    visible: byPrice(visible, filters.price),
  }
}

/** Both limits belong to the range; one that is no number excludes nothing. */
export function isWithinLimits(amount: number, { minLimit, maxLimit }: P2POffer): boolean {
  return amount >= (readNumber(minLimit) ?? 0) && amount <= (readNumber(maxLimit) ?? Infinity)
}

function byPrice(offers: P2POffer[], order: OfferFilters['price']): P2POffer[] {
  if (order === 'none') return offers
  const direction = order === 'asc' ? 1 : -1
  const price = (offer: P2POffer) => readNumber(offer.price) ?? 0
  // Prices compare within their currency only.
  const currencies = [...new Set(offers.map(({ fiatCurrency }) => normalizeP2PCode(fiatCurrency)))]
  const place = ({ fiatCurrency }: P2POffer) => currencies.indexOf(normalizeP2PCode(fiatCurrency))
  return [...offers].sort((one, other) => place(one) - place(other) || direction * (price(one) - price(other)))
}
