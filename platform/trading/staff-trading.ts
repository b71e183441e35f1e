import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { offerView } from './offers'
import { tradeView } from './trades'
import { tradingOf } from './trading'

export function staffTrading(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const newest = <Entry extends { createdAt: string }>(entries: Iterable<Entry>) =>
    [...entries].sort((one, other) => other.createdAt.localeCompare(one.createdAt))

  router.get('/api/admin/p2p/stats', (request, response) => {
    requireStaff(request)
    const { offers, trades, disputes } = tradingOf(world)
    const count = (records: Iterable<{ status: string }>, ...statuses: string[]) =>
      [...records].filter(({ status }) => statuses.includes(status)).length
    response.json({
      activeOffers: count(offers.values(), 'active'),
      completedTrades: count(trades.values(), 'completed'),
      pendingTrades: count(trades.values(), 'pending', 'paid', 'confirmed'),
      openDisputes: count(disputes.values(), 'open', 'investigating'),
    })
  })

  router.get('/api/admin/p2p/offers', (request, response) => {
    requireStaff(request)
    response.json(newest(tradingOf(world).offers.values()).map((offer) => offerView(world, offer)))
  })

  router.get('/api/admin/p2p/trades', (request, response) => {
    requireStaff(request)
    response.json(
      newest(tradingOf(world).trades.values()).map((trade) => {
        const view = tradeView(world, trade, '')
        return { ...view, buyerUsername: view.buyer.username, sellerUsername: view.seller.username }
      }),
    )
  })

  router.post('/api/admin/p2p/offers/:id/cancel', (request, response) => {
    requireStaff(request)
    const offer = tradingOf(world).offers.get(request.params.id) ?? refuse(404, 'This offer is gone.')
    if (offer.status === 'cancelled' || offer.status === 'completed') refuse(409, 'This offer is over.')
    const reason = bodyText(request, 'reason').trim()
    offer.status = 'cancelled'
    audit(context, request, 'offer_cancel', { entityType: 'p2p_offer', entityId: offer.id, reason })
    notify(context, offer.userId, {
      type: 'p2p',
      title: 'Support has cancelled your offer',
      titleAr: 'ألغى الدعم عرضك',
      message: reason || 'Trades that have begun go on.',
      messageAr: reason || 'تستمر الصفقات التي بدأت.',
      link: '/p2p',
    })
    response.json({ success: true })
  })
}
