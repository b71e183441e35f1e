/*
 * Serves person-to-person trading for signed-in users: offers, balances, trades, their steps and
 * their chat. A step on a trade runs in three parts: the handler checks the user and, for some
 * steps, the operation; a trade function changes the record; and advanced arranges the move of a
 * seeded partner and returns the view for this user. The rules for offers and trades sit in the
 * functions called here, while the checks on chat messages and the sums of balances are made in
 * place.
 */
import type { Router } from 'express'
import { isoTime } from '../clock'
import { masked } from '../chat/chat-rules'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { requireOperation } from '../payment-operations'
import { bodyText } from '../request-fields'
import { requireWithdrawalPassword } from '../wallet/endpoints'
import { traderName } from '../trading-settings/trader-settings'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { awaitAnswer, awaitCompany, awaitTaker } from './company'
import { bodySum, deleteOffer, eligibilityOf, offerView, openOffers, publishOffer } from './offers'
import { ownMethods } from './own-methods'
import { cancelTrade, completeTrade, confirmTrade, openTrade, payTrade, requireTrade, tell, tradeView } from './trades'
import { addMessage, frozenPurchases, partnerOf, sellable, type TradeRecord, tradesOf, tradingOf } from './trading'

export function trading(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context
  ownMethods(router, context)

  router.get('/api/p2p/offers', (request, response) => {
    requireUser(request)
    response.json(openOffers(world))
  })

  router.get('/api/p2p/my-offers', (request, response) => {
    const { id } = requireUser(request)
    const own = [...tradingOf(world).offers.values()].filter(({ userId }) => userId === id)
    response.json(own.map((offer) => offerView(world, offer)))
  })

  router.get('/api/p2p/offer-eligibility', (request, response) => {
    response.json(eligibilityOf(world, requireUser(request).id))
  })

  router.post('/api/p2p/offers', (request, response) => {
    const offer = publishOffer(world, requireUser(request).id, request)
    // Only sets a timer, so the response shows the offer before anybody has taken it.
    awaitTaker(context, offer)
    response.json(offerView(world, offer))
  })

  router.delete('/api/p2p/offers/:id', (request, response) => {
    deleteOffer(world, requireUser(request).id, request.params.id)
    response.json({ success: true })
  })

  router.get('/api/p2p/wallet-balances', (request, response) => {
    response.json(balancesOf(world, requireUser(request)))
  })

  router.post('/api/p2p/trades', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'p2p_trade_create')
    // Read ahead of the other fields, because the type of the offer decides whether the withdrawal
    // password is needed.
    const offerId = bodyText(request, 'offerId')
    // Who takes an offer to buy sells.
    if (tradingOf(world).offers.get(offerId)?.type === 'buy') requireWithdrawalPassword(world, id, request)
    const wish = { offerId, amount: bodySum(request, 'amount'), paymentMethod: bodyText(request, 'paymentMethod') }
    response.json(advanced(id, openTrade(context, id, wish)))
  })

  /** A trade after a step of that user; a seeded other side goes on from there. */
  function advanced(userId: string, trade: TradeRecord) {
    // The partner moves later, so the view returned below shows the trade right after the user's
    // own step.
    awaitCompany(context, trade)
    return tradeView(world, trade, userId)
  }

  router.get('/api/p2p/my-trades', (request, response) => {
    const { id } = requireUser(request)
    response.json(tradesOf(world, id).map((trade) => tradeView(world, trade, id)))
  })

  router.get('/api/p2p/trades/:id', (request, response) => {
    const { id } = requireUser(request)
    // The user's id goes in twice: once to find the trade among those they may see, once to show
    // it from their side.
    response.json(tradeView(world, requireTrade(world, id, request.params.id), id))
  })

  router.post('/api/p2p/trades/:id/pay', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'p2p_trade_pay')
    response.json(advanced(id, payTrade(context, id, request.params.id, bodyText(request, 'paymentReference'))))
  })

  router.post('/api/p2p/trades/:id/confirm', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'p2p_trade_confirm')
    response.json(advanced(id, confirmTrade(context, id, request.params.id)))
  })

  router.post('/api/p2p/trades/:id/complete', (request, response) => {
    const { id } = requireUser(request)
    response.json(advanced(id, completeTrade(context, id, request.params.id)))
  })

  router.post('/api/p2p/trades/:id/cancel', (request, response) => {
    const { id } = requireUser(request)
    // A cancelled trade has no next step in awaitCompany, so nothing is set in motion here.
    response.json(advanced(id, cancelTrade(context, id, request.params.id, bodyText(request, 'reason'))))
  })

  router.get('/api/p2p/trades/:id/logs', (request, response) => {
    response.json(requireTrade(world, requireUser(request).id, request.params.id).logs)
  })

  // Oldest first.
  router.get('/api/p2p/trades/:id/messages', (request, response) => {
    const { messages } = requireTrade(world, requireUser(request).id, request.params.id)
    response.json(
      messages.map((message) => {
        // A message whose sender is missing or not among the users is shown as a system message,
        // without a sender.
        const sender = world.users.get(message.senderId ?? '')
        return {
          ...message,
          isSystemMessage: sender === undefined,
          sender: sender && { username: traderName(world, sender.id), nickname: sender.nickname },
        }
      }),
    )
  })

  router.post('/api/p2p/trades/:id/messages', (request, response) => {
    const { id } = requireUser(request)
    const trade = requireTrade(world, id, request.params.id)
    // Chat ends only with cancelling; it stays open in a dispute and after completion.
    if (trade.status === 'cancelled') refuse(409, 'This trade was cancelled.')
    // Trimmed first, so that a message of nothing but spaces is refused below unless a picture
    // comes with it.
    const message = masked(world, bodyText(request, 'message').trim())
    const attachmentUrl = bodyText(request, 'attachmentUrl')
    if (message === '' && attachmentUrl === '') refuse(400, 'Write a message.')
    if (attachmentUrl !== '' && !attachmentUrl.startsWith('/uploads/')) refuse(400, 'Upload the picture first.')
    // Without a picture both fields are left out instead of being stored empty.
    const attachment = attachmentUrl === '' ? {} : { attachmentUrl, attachmentType: bodyText(request, 'attachmentType') }
    const added = addMessage(world, trade, { senderId: id, message, ...attachment })
    // Has an effect only if the partner is seeded; the answer is then picked by the status at that
    // later moment.
    awaitAnswer(context, trade, id)
    tell(context, trade, partnerOf(trade, id), 'A message about your trade', 'رسالة حول صفقتك', 'notifyOnMessage')
    response.json(added)
  })
}

/** The balance where its currency is traded, and what is frozen or reserved of others. */
function balancesOf(world: World, { id, balanceCurrency }: UserRecord) {
  const { trades, freezeHours } = tradingOf(world)
  // Everything this user is selling in trades that have not ended, disputed ones included, counts
  // as reserved.
  const sales = [...trades.values()].filter(
    (trade) => trade.sellerId === id && !['completed', 'cancelled'].includes(trade.status),
  )
  const purchases = [...trades.values()].filter((trade) => trade.buyerId === id && trade.status === 'completed')
  const sum = (entries: readonly { amount: number }[]) => entries.reduce((total, { amount }) => total + amount, 0)
  // The currencies come from trades alone: a balance without a running sale or completed purchase
  // in its currency gets no line.
  const lines = [...new Set([...sales, ...purchases].map(({ currency }) => currency))].map((currency) => {
    const purchased = frozenPurchases(world, id, currency)
    // The account holds one currency, so in others nothing is available, though sums may be frozen
    // or reserved there.
    const available = currency === balanceCurrency ? sellable(world, id, currency) : 0
    const frozen = sum(purchased)
    const reserved = sum(sales.filter((trade) => trade.currency === currency))
    // Math.min of no values is Infinity, which is why nextReleaseAt is set only for a finite time.
    // With several purchases the earliest release counts.
    const nextRelease = Math.min(...purchased.map(({ until }) => until))
    // The sums are added in cents and turned into text last: 5000 available, 2000 frozen and 1000
    // reserved give a total of 80.00.
    return {
      currency,
      available: centsText(available),
      frozen: centsText(frozen),
      reservedOutgoing: centsText(reserved),
      total: centsText(available + frozen + reserved),
      nextReleaseAt: Number.isFinite(nextRelease) ? isoTime(nextRelease) : undefined,
      freezeHours,
    }
  })
  // Drops currencies where nothing is left, such as one whose purchases are all past their freeze
  // and which is not the balance currency.
  return lines.filter(({ total }) => total !== '0.00')
}
