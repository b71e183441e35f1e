import { refuse } from '../refusal'
import { raisedLimit } from '../players/badges'
import { standingOf } from '../users/standing'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { traderOf, tradingRightsOf } from './traders'
import { dollarsFor, type OfferRecord, tradesOf } from './trading'

const codesOf = (world: World): string[] => world.settings.currencies.map(({ code }) => code)

/** The rules of trading, as staff set them; sums are decimal texts in dollars. */
export const tradingRulesOf = worldPart((world) => ({
  feeType: 'percentage',
  platformFeePercentage: '0.0000',
  platformFeeFixed: '0',
  minFee: '0',
  maxFee: null as string | null,
  minTradeAmount: '0',
  maxTradeAmount: '100000',
  escrowTimeoutHours: 24,
  paymentTimeoutMinutes: 60,
  autoExpireEnabled: true,
  isEnabled: true,
  requireIdentityVerification: true,
  requirePhoneVerification: false,
  requireEmailVerification: false,
  p2pBuyCurrencies: codesOf(world),
  p2pSellCurrencies: codesOf(world),
  depositEnabledCurrencies: codesOf(world),
}))

/** What offers to buy or to sell may name. */
export function currenciesFor(world: World, type: OfferRecord['type']): string[] {
  const { p2pBuyCurrencies, p2pSellCurrencies } = tradingRulesOf(world)
  return type === 'buy' ? p2pBuyCurrencies : p2pSellCurrencies
}

const cents = (text: string | null): number => Math.round(Number(text ?? 0) * 100)

/** In cents, for a trade of so many cents; never more than the trade itself. */
export function feeFor(world: World, amount: number): number {
  const { feeType, platformFeePercentage, platformFeeFixed, minFee, maxFee } = tradingRulesOf(world)
  const share = feeType === 'fixed' ? 0 : Math.round(amount * Number(platformFeePercentage))
  const fixed = feeType === 'percentage' ? 0 : cents(platformFeeFixed)
  const most = cents(maxFee) || Infinity
  return Math.min(amount, most, Math.max(cents(minFee), share + fixed))
}

/** Why somebody can't trade or publish offers now. Staff can free a trader from the checks, not from closed trading. */
export function unmetRules(world: World, userId: string): string[] {
  const rules = tradingRulesOf(world)
  const { isIdVerified, isFreeOfChecks } = traderOf(world, userId)
  const { tradingBan } = standingOf(world, userId)
  const user = world.users.get(userId)
  const isMissing = (isRequired: boolean, isDone: boolean | undefined) => isRequired && isDone !== true && !isFreeOfChecks
  return [
    rules.isEnabled ? '' : 'P2P trading is closed at the moment.',
    tradingBan ? `Support has banned your account from trading: ${tradingBan.reason}` : '',
    isMissing(rules.requireIdentityVerification, isIdVerified) ? 'Verify your identity in the P2P settings.' : '',
    isMissing(rules.requirePhoneVerification, user?.phoneVerified) ? 'Verify your phone number.' : '',
    isMissing(rules.requireEmailVerification, user?.emailVerified) ? 'Verify your email address.' : '',
  ].filter((reason) => reason !== '')
}

/** In cents: what somebody has traded since the first of the month. */
export function tradedThisMonth(world: World, userId: string): number {
  const month = new Date(world.clock.now()).toISOString().slice(0, 7)
  return tradesOf(world, userId)
    .filter((trade) => trade.status !== 'cancelled' && trade.createdAt.startsWith(month))
    .reduce((sum, { amount, currency }) => sum + dollarsFor(world, amount, currency), 0)
}

/** In dollars, raised by trust badges; null for none. */
export function monthlyLimitOf(world: World, userId: string): number | null {
  const { monthlyLimit } = traderOf(world, userId)
  return monthlyLimit === null ? null : raisedLimit(world, userId, monthlyLimit, 'p2pMonthlyLimit')
}

/** Refuses an offer whose trades would all lie outside the limits for everybody, in cents. */
export function requireTradeSize(world: World, least: number, most: number): void {
  const { minTradeAmount, maxTradeAmount } = tradingRulesOf(world)
  if (most < cents(minTradeAmount)) refuse(400, `Trades start at $${minTradeAmount}.`)
  if (least > cents(maxTradeAmount)) refuse(400, `Trades end at $${maxTradeAmount}.`)
}

/** In hundredths of the currency: the smallest and the largest trade that the maker, staff and what is left of the offer allow. */
export function limitsOf(world: World, { currency, minLimit, maxLimit, amount }: OfferRecord): { least: number; most: number } {
  const { minTradeAmount, maxTradeAmount } = tradingRulesOf(world)
  const units = (dollars: string) => Number((cents(dollars) * world.rateOf(currency)).toFixed(6))
  return {
    least: Math.max(minLimit, Math.ceil(units(minTradeAmount))),
    most: Math.min(maxLimit, amount, Math.floor(units(maxTradeAmount))),
  }
}

/** Refuses a trade that the rules of its moment forbid one of its sides. */
export function requireRules(world: World, userId: string, amount: number, isOwn: boolean): void {
  const [reason] = unmetRules(world, userId)
  if (reason !== undefined) refuse(403, isOwn ? reason : 'The other trader cannot trade now.')
  if (!tradingRightsOf(world, userId).canTrade) {
    refuse(403, isOwn ? 'Support has switched off trading for your account.' : 'The other trader cannot trade now.')
  }
  const limit = monthlyLimitOf(world, userId)
  if (limit !== null && tradedThisMonth(world, userId) + amount > limit * 100) {
    refuse(
      403,
      isOwn ? `This trade is above your monthly limit of $${limit}.` : 'The other trader cannot take this amount this month.',
    )
  }
}
