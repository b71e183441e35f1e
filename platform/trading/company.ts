/*
 * Plays the part of people who cannot sign in: they take offers, pay, confirm, chat and answer
 * disputes after a delay. Each function sets a timer and returns at once, and the work then goes
 * through the same functions that the endpoints use for real users. A trade moves on as a chain,
 * because every finished step asks for the next one.
 */
import type { PlatformContext } from '../context'
import { answerDispute } from './disputes'
import { completeTrade, confirmTrade, openTrade, payTrade } from './trades'
import { addMessage, type DisputeRecord, type OfferRecord, partnerOf, type TradeRecord, tradingOf } from './trading'

const THINKS = 4_000
const FINDS_OFFER = 15_000

function later({ world, clock }: PlatformContext, milliseconds: number, run: () => void): void {
  clock.after(milliseconds, () => {
    // The switch is read when the timer fires, so turning it off also stops steps that are already
    // waiting.
    if (tradingOf(world).isLively) run()
  })
}

/** A seeded side of the trade takes its next step after some seconds, if there is one. */
export function awaitCompany(context: PlatformContext, trade: TradeRecord): void {
  const { world } = context
  const { id, status, buyerId, sellerId } = trade
  const isBuyerSeeded = !world.canSignIn(buyerId)
  const isSellerSeeded = !world.canSignIn(sellerId)
  const steps: Partial<Record<TradeRecord['status'], () => TradeRecord>> = {
    ...(isBuyerSeeded && { pending: () => payTrade(context, buyerId, id, 'NP-552071') }),
    ...(isSellerSeeded && {
      paid: () => confirmTrade(context, sellerId, id),
      confirmed: () => completeTrade(context, sellerId, id),
    }),
  }
  const next = steps[status]
  // The status is compared with the one seen at the start, so a trade cancelled or disputed
  // meanwhile is left alone. With two seeded sides, a pending trade is paid after 4 seconds,
  // confirmed after 8 and completed after 12.
  if (next) later(context, THINKS, () => trade.status === status && awaitCompany(context, next()))
}

const answers: Partial<Record<TradeRecord['status'], string>> = {
  pending: 'I am here. The details are at the top of this chat.',
  paid: 'Thanks, I am looking at my account right now.',
  confirmed: 'The money is here, one moment.',
  completed: 'A pleasure. Until next time!',
  disputed: 'Let us wait for what support says.',
}

/** A seeded person answers what the other side wrote. */
export function awaitAnswer(context: PlatformContext, trade: TradeRecord, writerId: string): void {
  const { world } = context
  const otherId = partnerOf(trade, writerId)
  if (world.canSignIn(otherId)) return
  later(context, THINKS, () => {
    // Chosen by the status at the time of answering, not of writing; a cancelled trade gets no
    // answer.
    const message = answers[trade.status]
    if (message) addMessage(world, trade, { senderId: otherId, message })
  })
}

/** Somebody takes the smallest part of a new offer. */
export function awaitTaker(context: PlatformContext, offer: OfferRecord): void {
  const paymentMethod = offer.paymentMethods[0] ?? ''
  later(context, FINDS_OFFER, () => {
    // The second person steps in so that u-201 does not take an offer of their own.
    const taker = offer.userId === 'u-201' ? 'u-202' : 'u-201'
    awaitCompany(context, openTrade(context, taker, { offerId: offer.id, amount: offer.minLimit, paymentMethod }))
  })
}

/** Seeded people give in when they are accused of nothing worse than waiting; the rest is for support. */
export function awaitDisputeAnswer(context: PlatformContext, { id, respondentId, reason }: DisputeRecord): void {
  if (context.world.canSignIn(respondentId)) return
  const action = reason === 'unresponsive' || reason === 'crypto_not_released' ? 'accept' : 'escalate'
  later(context, 2 * THINKS, () => answerDispute(context, respondentId, id, action))
}
