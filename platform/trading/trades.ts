import { randomUUID } from 'node:crypto'
import { wants } from '../account-settings/preferences'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { centsText, wholeCents } from '../ledger'
import { notify } from '../notifications/notifications'
import { refuse } from '../refusal'
import { alertStaff } from '../staff/alerts'
import { traderName, traderSettingsOf } from '../trading-settings/trader-settings'
import type { World } from '../world'
import { methodsOf } from './own-methods'
import { traderOf } from './traders'
import {
  addLog,
  addMessage,
  dollarsFor,
  freeFunds,
  type OfferRecord,
  partnerOf,
  sellable,
  type TradeRecord,
  tradingOf,
} from './trading'
import { currenciesFor, limitsOf, requireRules, tradingRulesOf } from './trading-rules'

export type Side = 'buyer' | 'seller'

interface TradeWish {
  offerId: string
  /** Hundredths of the offer's currency. */
  amount: number
  paymentMethod: string
}

/** The seller's money waits in the ledger from here on. */
export function openTrade(context: PlatformContext, takerId: string, wish: TradeWish): TradeRecord {
  const { world, ledger, clock } = context
  const { offers, trades } = tradingOf(world)
  const offer = offers.get(wish.offerId)
  if (offer?.status !== 'active') return refuse(404, 'This offer is gone.')
  if (offer.userId === takerId) refuse(400, 'This is your own offer.')
  if (!offer.paymentMethods.includes(wish.paymentMethod)) refuse(400, 'Choose one of the payment methods of the offer.')
  const { amount } = wish
  const { currency, fiatCurrency } = offer
  if (!currenciesFor(world, offer.type).includes(currency)) refuse(403, `${currency} is not traded now.`)
  const { least, most } = limitsOf(world, offer)
  if (amount < least || amount > most) {
    refuse(400, `This offer takes ${centsText(least)} to ${centsText(most)} ${currency}.`)
  }

  const [buyerId, sellerId] = offer.type === 'sell' ? [takerId, offer.userId] : [offer.userId, takerId]
  const total = wholeCents(amount * offer.price)
  const escrow = dollarsFor(world, amount, currency)
  if (escrow === 0 || total === 0) refuse(400, 'This amount is too small.')
  requireRules(world, takerId, escrow, true)
  requireRules(world, offer.userId, escrow, false)
  if (amount > sellable(world, sellerId, currency)) {
    refuse(
      400,
      sellerId === takerId
        ? `Your balance is too low.${freeFunds(world, sellerId).frozenNote}`
        : 'The seller cannot cover this amount now.',
      'INSUFFICIENT_BALANCE',
    )
  }
  const now = clock.now()
  const trade: TradeRecord = {
    id: randomUUID(),
    offerId: offer.id,
    buyerId,
    sellerId,
    status: 'pending',
    amount,
    currency,
    total,
    fiatCurrency,
    paymentMethod: wish.paymentMethod,
    createdAt: isoTime(now),
    messages: [],
    logs: [],
  }
  ledger.hold(sellerId, escrow, { type: 'sale', reference: trade.id })
  trades.set(trade.id, trade)
  offer.amount -= amount
  if (offer.amount < offer.minLimit) offer.status = 'completed'
  addMessage(world, trade, { message: accountText(world, trade) })
  addMessage(world, trade, { senderId: offer.userId, message: offer.autoReply })
  addLog(world, trade, 'trade_created', `Trade over ${amountText(trade)} opened.`, `فُتحت صفقة بقيمة ${amountText(trade)}.`)
  addLog(
    world,
    trade,
    'escrow_held',
    `${amountText(trade)} of the seller are in escrow.`,
    `مبلغ البائع ${amountText(trade)} محجوز في الضمان.`,
  )
  giveTimeToPay(context, trade)
  tell(context, trade, offer.userId, 'A new trade on your offer', 'صفقة جديدة على عرضك', 'notifyOnTrade')
  alertStaff(context, {
    title: 'New P2P trade',
    message: `${amountText(trade)}, #${trade.id.slice(0, 8)}`,
    deepLink: '/admin/p2p',
    entityType: 'p2p_trade',
    entityId: trade.id,
  })
  return trade
}

/** Where the buyer pays: the agreed method as it stands in the seller's own list. */
function accountText(world: World, { offerId, sellerId, paymentMethod }: TradeRecord): string {
  const accounts = methodsOf(world, sellerId).filter(({ name }) => name === paymentMethod)
  const offered = tradingOf(world).offers.get(offerId)?.accountIds ?? []
  const account = accounts.find(({ id }) => offered.includes(id)) ?? accounts[0]
  if (account === undefined) {
    return `${paymentMethod}: the seller names the account here.\n${paymentMethod}: يذكر البائع الحساب هنا.`
  }
  const { accountNumber, bankName, holderName, details } = account
  return [paymentMethod, bankName, accountNumber, holderName, details].filter(Boolean).join(' · ')
}

export function payTrade(context: PlatformContext, userId: string, id: string, paymentReference = ''): TradeRecord {
  const trade = requireTrade(context.world, userId, id, 'buyer', 'pending')
  Object.assign(trade, { status: 'paid', expiresAt: undefined, paymentReference })
  context.clock.after(tradingRulesOf(context.world).escrowTimeoutHours * 3_600_000, () => remindStaff(context, trade))
  const reference = paymentReference && ` (${paymentReference})`
  addLog(context.world, trade, 'payment_marked', `The buyer has paid${reference}.`, `أكد المشتري الدفع${reference}.`)
  tell(context, trade, trade.sellerId, 'The buyer has paid', 'أكد المشتري الدفع')
  return trade
}

export function confirmTrade(context: PlatformContext, userId: string, id: string): TradeRecord {
  const trade = requireTrade(context.world, userId, id, 'seller', 'paid')
  trade.status = 'confirmed'
  addLog(context.world, trade, 'payment_confirmed', 'The seller has received the payment.', 'استلم البائع الدفعة.')
  tell(context, trade, trade.buyerId, 'The seller has received your payment', 'استلم البائع دفعتك')
  return trade
}

export function completeTrade(context: PlatformContext, userId: string, id: string): TradeRecord {
  const trade = requireTrade(context.world, userId, id, 'seller', 'confirmed')
  releaseEscrow(context, trade)
  tell(context, trade, trade.buyerId, 'Your trade is completed', 'اكتملت صفقتك')
  return trade
}

export function cancelTrade(context: PlatformContext, userId: string, id: string, reason = ''): TradeRecord {
  const trade = requireTrade(context.world, userId, id)
  if (trade.status === 'paid' || trade.status === 'confirmed') {
    refuse(409, 'The buyer has marked this trade as paid. Open a dispute if something is wrong.', 'DISPUTE_INSTEAD')
  }
  if (trade.status !== 'pending') refuse(409, 'This trade can no longer be cancelled.')
  const isBuyer = trade.buyerId === userId
  // The buyer may have paid, and be about to say so.
  if (!isBuyer && trade.expiresAt && Date.parse(trade.expiresAt) > context.clock.now()) {
    refuse(409, 'The buyer still has time to pay. You can cancel once that time has passed.', 'BUYER_HAS_TIME')
  }
  const why = reason && `: ${reason}`
  returnEscrow(
    context,
    trade,
    `Cancelled by the ${isBuyer ? 'buyer' : 'seller'}${why}`,
    `ألغاها ${isBuyer ? 'المشتري' : 'البائع'}${why}`,
    [userId],
  )
  return trade
}

/** As long as the offer gave; a trade whose dispute was closed starts anew. */
export function giveTimeToPay(context: PlatformContext, trade: TradeRecord): void {
  const minutes = tradingOf(context.world).offers.get(trade.offerId)?.paymentTimeLimit ?? 30
  const expiresAt = isoTime(context.clock.now() + minutes * 60_000)
  trade.expiresAt = expiresAt
  context.clock.after(minutes * 60_000, () => trade.expiresAt === expiresAt && expireTrade(context, trade))
}

function expireTrade(context: PlatformContext, trade: TradeRecord): void {
  if (trade.status === 'pending' && tradingRulesOf(context.world).autoExpireEnabled)
    returnEscrow(context, trade, 'The time for the payment has passed.', 'انتهى وقت الدفع.')
}

/** Money that has waited for its release for too long needs somebody's eyes. */
function remindStaff(context: PlatformContext, trade: TradeRecord): void {
  if (trade.status !== 'paid' && trade.status !== 'confirmed') return
  alertStaff(context, {
    title: 'A paid P2P trade waits for its release',
    message: `${amountText(trade)}, #${trade.id.slice(0, 8)}`,
    severity: 'warning',
    deepLink: '/admin/p2p',
    entityType: 'p2p_trade',
    entityId: trade.id,
  })
}

/** The buyer gets what the seller put in, to the cent. */
export function releaseEscrow(context: PlatformContext, trade: TradeRecord): void {
  const { world, ledger } = context
  const cents = ledger.heldFor(trade.id)
  ledger.release(trade.id, [{ userId: trade.buyerId, cents, type: 'purchase' }])
  end(world, trade, 'completed')
  for (const userId of [trade.buyerId, trade.sellerId]) traderOf(world, userId).completedTrades += 1
  addLog(world, trade, 'escrow_released', `${amountText(trade)} went to the buyer.`, `انتقل ${amountText(trade)} إلى المشتري.`)
  addLog(world, trade, 'trade_completed', 'The trade is completed.', 'اكتملت الصفقة.')
}

/** Those in `alreadyTold` get no notification: they did it themselves, or hear of it in another way. */
export function returnEscrow(
  context: PlatformContext,
  trade: TradeRecord,
  why: string,
  whyAr: string,
  alreadyTold: readonly string[] = [],
): void {
  const { world, ledger } = context
  ledger.giveBack(trade.id)
  end(world, trade, 'cancelled')
  const offer = tradingOf(world).offers.get(trade.offerId)
  if (offer) reopen(offer, trade.amount)
  addLog(world, trade, 'trade_cancelled', why, whyAr)
  addLog(
    world,
    trade,
    'escrow_returned',
    `${amountText(trade)} went back to the seller.`,
    `أُعيد ${amountText(trade)} إلى البائع.`,
  )
  for (const userId of [trade.buyerId, trade.sellerId]) {
    if (!alreadyTold.includes(userId)) tell(context, trade, userId, 'A trade was cancelled', 'أُلغيت صفقة')
  }
}

function reopen(offer: OfferRecord, amount: number): void {
  offer.amount += amount
  if (offer.status === 'completed') offer.status = 'active'
}

function end(world: World, trade: TradeRecord, status: 'completed' | 'cancelled'): void {
  Object.assign(trade, { status, expiresAt: undefined, endedAt: isoTime(world.clock.now()) })
}

/** Refuses strangers, the wrong side and the wrong state. */
export function requireTrade(world: World, userId: string, id: string, side?: Side, status?: TradeRecord['status']): TradeRecord {
  const trade = tradingOf(world).trades.get(id)
  if (trade === undefined || (trade.buyerId !== userId && trade.sellerId !== userId))
    return refuse(404, 'There is no such trade.')
  if (side !== undefined && trade[`${side}Id`] !== userId) refuse(403, `Only the ${side} can do this.`)
  if (status !== undefined && trade.status !== status) refuse(409, 'This trade has moved on. Look at its status.')
  return trade
}

export const amountText = ({ amount, currency }: TradeRecord): string => `${centsText(amount)} ${currency}`

type TradeNews = 'notifyOnTrade' | 'notifyOnDispute' | 'notifyOnMessage'

/** News without a switch of its own is about money, and always arrives. */
export function tell(
  context: PlatformContext,
  trade: TradeRecord,
  userId: string,
  title: string,
  titleAr: string,
  field?: TradeNews,
): void {
  const { world } = context
  if (field && !(traderSettingsOf(world, userId)[field] && wants(world, userId, 'notifyP2P'))) return
  const message = `${amountText(trade)}, #${trade.id.slice(0, 8)}`
  notify(context, userId, { type: 'p2p', title, titleAr, message, link: `/p2p?trade=${trade.id}` })
}

/** A trade as one of its sides sees it. */
export function tradeView(world: World, trade: TradeRecord, userId: string) {
  const { messages: _, logs: __, ...record } = trade
  const isBuyer = trade.buyerId === userId
  return {
    ...record,
    amount: centsText(trade.amount),
    total: undefined,
    totalPrice: centsText(trade.total),
    buyer: { username: traderName(world, trade.buyerId) },
    seller: { username: traderName(world, trade.sellerId) },
    isBuyer,
    isSeller: trade.sellerId === userId,
    counterpartyUsername: traderName(world, partnerOf(trade, userId)),
  }
}
