import { randomUUID } from 'node:crypto'
import type { Request } from 'express'
import { numberOf, readList, readText } from '../../src/core/records/read-values'
import { isoTime } from '../clock'
import { centsText } from '../ledger'
import { refuse } from '../refusal'
import { bodyCents, bodyField, bodyText } from '../request-fields'
import { traderName } from '../trading-settings/trader-settings'
import { requireWithdrawalPassword } from '../wallet/endpoints'
import type { World } from '../world'
import { methodsOf } from './own-methods'
import { traderOf, tradingRightsOf } from './traders'
import { dollarsFor, freeFunds, type OfferRecord, sellable, tradingOf } from './trading'
import { currenciesFor, limitsOf, requireTradeSize, tradingRulesOf, unmetRules } from './trading-rules'

const TIME_LIMITS = [15, 30, 45, 60]

const codesOf = (world: World): string[] => world.settings.currencies.filter(({ rate }) => rate > 0).map(({ code }) => code)

/** Whether somebody may publish offers, and what those may name. */
export function eligibilityOf(world: World, userId: string) {
  const { canCreateOffers } = tradingRightsOf(world, userId)
  const methods = methodsOf(world, userId)
  const reasons = [
    ...unmetRules(world, userId),
    canCreateOffers ? '' : 'Support has switched off offers for your account.',
    methods.length > 0 ? '' : 'Add a payment method.',
  ].filter((reason) => reason !== '')
  const { paymentTimeoutMinutes } = tradingRulesOf(world)
  const timeLimits = TIME_LIMITS.filter((minutes) => minutes <= paymentTimeoutMinutes)
  return {
    canCreateOffer: reasons.length === 0,
    reasons,
    allowedCurrencies: codesOf(world),
    allowedBuyCurrencies: codesOf(world).filter((code) => currenciesFor(world, 'buy').includes(code)),
    // Sales are paid from the balance, which is in one currency.
    allowedSellCurrencies: [world.users.get(userId)?.balanceCurrency ?? 'USD'].filter((code) =>
      currenciesFor(world, 'sell').includes(code),
    ),
    allowedPaymentTimeLimits: timeLimits.length > 0 ? timeLimits : [paymentTimeoutMinutes],
    paymentMethods: methods,
  }
}

/** A sum with more than two decimals would change on the way. */
export function bodySum(request: Request, name: string): number {
  const sum = bodyCents(request, name)
  return Math.abs(Number(bodyField(request, name)) * 100 - sum) > 1e-6 ? refuse(400, 'Sums have two decimals at most.') : sum
}

export function publishOffer(world: World, userId: string, request: Request): OfferRecord {
  const eligibility = eligibilityOf(world, userId)
  if (!eligibility.canCreateOffer) refuse(403, eligibility.reasons.join(' '))
  const type = bodyText(request, 'type')
  if (type !== 'buy' && type !== 'sell') return refuse(400, 'Choose whether you buy or sell.')
  const [amount, minLimit, maxLimit] = ['amount', 'minLimit', 'maxLimit'].map((name) => bodySum(request, name)) as [
    number,
    number,
    number,
  ]
  if (minLimit > maxLimit) refuse(400, 'The lower limit is above the upper one.')
  if (maxLimit > amount) refuse(400, 'The upper limit is above the amount of the offer.')

  const currency = bodyText(request, 'currency')
  const fiatCurrency = bodyText(request, 'fiatCurrency')
  const tradable = type === 'buy' ? eligibility.allowedBuyCurrencies : eligibility.allowedSellCurrencies
  if (!tradable.includes(currency) || !eligibility.allowedCurrencies.includes(fiatCurrency))
    refuse(400, 'This currency is not traded now.')
  requireTradeSize(world, dollarsFor(world, minLimit, currency), dollarsFor(world, maxLimit, currency))
  const price = numberOf(bodyField(request, 'price'))
  if (!(price > 0)) refuse(400, 'Enter a price.')
  const paymentTimeLimit = numberOf(bodyField(request, 'paymentTimeLimit'))
  if (!eligibility.allowedPaymentTimeLimits.includes(paymentTimeLimit)) refuse(400, 'Choose a time limit.')
  const ids = readList(bodyField(request, 'paymentMethodIds'), readText)
  const paymentMethods = ids.map(
    (id) => eligibility.paymentMethods.find((method) => method.id === id)?.name ?? refuse(400, 'This payment method is gone.'),
  )
  if (paymentMethods.length === 0) refuse(400, 'Choose a payment method.')

  if (type === 'sell') {
    requireWithdrawalPassword(world, userId, request)
    const most = sellable(world, userId, currency)
    if (amount > most) {
      const { frozenNote } = freeFunds(world, userId)
      refuse(400, `You can sell ${centsText(most)} ${currency} at most.${frozenNote}`, 'INSUFFICIENT_BALANCE')
    }
  }
  const offer: OfferRecord = {
    id: randomUUID(),
    userId,
    type,
    amount,
    currency,
    price,
    fiatCurrency,
    minLimit,
    maxLimit,
    paymentMethods: [...new Set(paymentMethods)],
    accountIds: ids,
    paymentTimeLimit,
    country: traderOf(world, userId).country,
    terms: requireText(request, 'terms', 1200),
    autoReply: requireText(request, 'autoReply', 500),
    status: 'active',
    createdAt: isoTime(world.clock.now()),
  }
  tradingOf(world).offers.set(offer.id, offer)
  return offer
}

function requireText(request: Request, name: 'terms' | 'autoReply', most: number): string {
  const text = bodyText(request, name).trim()
  const label = name === 'terms' ? 'terms' : 'automatic reply'
  return text.length > 0 && text.length <= most ? text : refuse(400, `Your ${label} need 1 to ${most} characters.`)
}

/** Trades of a deleted offer go on. */
export function deleteOffer(world: World, userId: string, id: string): void {
  const { offers } = tradingOf(world)
  if (offers.get(id)?.userId !== userId) refuse(404, 'This offer is gone.')
  offers.delete(id)
}

/** What others can take, with the limits that hold now. */
export function openOffers(world: World) {
  return [...tradingOf(world).offers.values()].flatMap((offer) => {
    const { least, most } = limitsOf(world, offer)
    if (offer.status !== 'active' || least > most) return []
    return [{ ...offerView(world, offer), minLimit: centsText(least), maxLimit: centsText(most) }]
  })
}

export function offerView(world: World, offer: OfferRecord) {
  const { rating, completedTrades } = traderOf(world, offer.userId)
  return {
    ...offer,
    accountIds: undefined,
    username: traderName(world, offer.userId),
    amount: centsText(offer.amount),
    price: String(offer.price),
    minLimit: centsText(offer.minLimit),
    maxLimit: centsText(Math.min(offer.maxLimit, offer.amount)),
    rating,
    completedTrades,
  }
}
