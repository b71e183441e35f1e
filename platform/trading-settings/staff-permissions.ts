import type { Router } from 'express'
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { hasTradingPrivileges } from '../players/badges'
import { queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { methodsOf } from '../trading/own-methods'
import { traderOf, tradingRightsOf } from '../trading/traders'
import { tradingOf } from '../trading/trading'
import { tradedThisMonth } from '../trading/trading-rules'
import { standingOf } from '../users/standing'
import { idStatusOf } from './id-verification'

const rights = { canTradeP2P: 'canTrade', canCreateOffers: 'canCreateOffers', bypassVerification: 'isFreeOfChecks' } as const

export function staffPermissions(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  router.get('/api/admin/p2p/ad-permissions', (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'q').trim().toLowerCase()
    const offers = [...tradingOf(world).offers.values()].filter(({ status }) => status === 'active')
    response.json(
      [...world.users.values()]
        .filter(({ username, email, id }) => [username, email, id].some((text) => (text ?? '').toLowerCase().includes(wanted)))
        .map(({ id, username, email, emailVerified, phoneVerified }) => {
          const { isFreeOfChecks, monthlyLimit } = traderOf(world, id)
          const { canTrade, canCreateOffers } = tradingRightsOf(world, id)
          const { tradingBan } = standingOf(world, id)
          return {
            userId: id,
            username,
            email,
            canTradeP2P: canTrade,
            canCreateOffers,
            verificationBypassed: isFreeOfChecks,
            p2pBanned: tradingBan !== null,
            p2pBanReason: tradingBan?.reason ?? '',
            idVerificationStatus: idStatusOf(world, id),
            emailVerified,
            phoneVerified,
            activePaymentMethodCount: methodsOf(world, id).length,
            activeOfferCount: offers.filter(({ userId }) => userId === id).length,
            monthlyTradedAmount: tradedThisMonth(world, id) / 100,
            monthlyTradeLimit: monthlyLimit,
          }
        }),
    )
  })

  router.patch('/api/admin/p2p/ad-permissions/:id', (request, response) => {
    requireStaff(request)
    const { id } = request.params
    if (!world.users.has(id)) refuse(404, 'There is no such user.')
    const { reason, ...change } = recordOf(request.body)
    const trader = traderOf(world, id)
    if ((change.canTradeP2P === false || change.canCreateOffers === false) && hasTradingPrivileges(world, id))
      refuse(409, 'This right comes with a badge of the player. Remove the badge first.')
    if ('monthlyTradeLimit' in change) {
      const limit = change.monthlyTradeLimit === null ? null : readNumber(change.monthlyTradeLimit)
      if (limit === undefined || (limit !== null && limit < 0)) return refuse(400, 'Enter a number of 0 or more.')
      trader.monthlyLimit = limit
    }
    for (const [field, right] of Object.entries(rights)) {
      const value = change[field]
      if (typeof value === 'boolean') trader[right] = value
    }
    audit(context, request, 'p2p_permission', {
      entityType: 'user',
      entityId: id,
      reason: typeof reason === 'string' ? reason : '',
      metadata: change,
    })
    announceChange(hub, 'p2p_settings_changed')
    response.json({ success: true })
  })
}
