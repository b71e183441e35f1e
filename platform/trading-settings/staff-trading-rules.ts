/*
 * Lets staff read and change the live trading rules, try out the fee for an amount and see trading
 * totals. Each handler calls requireStaff before anything else. A change is checked by itself,
 * then against the other limits on a trial copy, and only then written into the shared record from
 * tradingRulesOf. The audit entry and the announcement come last, so a refused value leaves no
 * trace in either.
 */
import type { Router } from 'express'
import { readNumber, readText, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { requireOrder } from '../refusal'
import { bodyCents } from '../request-fields'
import { audit } from '../staff/audit'
import { dollarsFor, tradingOf } from '../trading/trading'
import { feeFor, tradingRulesOf } from '../trading/trading-rules'

export function staffTradingRules(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  // The kind of the value already stored picks the rule, so a list stays a list and a switch stays
  // a boolean. Only fee type, fee cap, times and the percentage are told apart by name.
  const check = (name: string, value: unknown, stored: unknown): void => {
    if (Array.isArray(stored)) {
      if (!Array.isArray(value) || value.some((code) => !/^[A-Z0-9]{2,10}$/.test(readText(code) ?? '')))
        refuse(400, 'These currencies are not valid.')
    } else if (typeof stored === 'boolean') {
      if (typeof value !== 'boolean') refuse(400, 'This value is not valid.')
    } else if (name === 'feeType') {
      if (!['percentage', 'fixed', 'hybrid'].includes(readText(value) ?? '')) refuse(400, 'There is no such fee.')
    } else if (name !== 'maxFee' || value !== null) {
      const number = readNumber(value)
      if (number === undefined || number < 0) refuse(400, 'Enter a number of 0 or more.')
      // Zero passes the test above but is refused here: paymentTimeoutMinutes needs at least 1.
      if (/Hours$|Minutes$/.test(name) && Number(number) < 1) refuse(400, 'A time is 1 or more.')
      // The percentage is a fraction, so 0.05 means 5 % and 1 is already the refused 100 %.
      if (name === 'platformFeePercentage' && Number(number) >= 1) refuse(400, 'The fee is below 100 %.')
    }
  }

  router.get('/api/admin/p2p/settings', (request, response) => {
    requireStaff(request)
    response.json(tradingRulesOf(world))
  })

  router.put('/api/admin/p2p/settings', (request, response) => {
    requireStaff(request)
    const rules = tradingRulesOf(world)
    const [[name, value] = ['', undefined], ...more] = Object.entries(recordOf(request.body))
    // An empty body ends here too, because its name is no key of the rules.
    if (more.length > 0 || !Object.hasOwn(rules, name)) return refuse(400, 'Save one setting at a time.')
    check(name, value, rules[name as keyof typeof rules])
    // The limits are compared on a copy, so that a refusal leaves the live rules as they were.
    const next = { ...rules, [name]: value }
    requireOrder(next.minTradeAmount, next.maxTradeAmount)
    // A maxFee of null or 0 skips this comparison, as Number(null) is 0.
    if (Number(next.maxFee) > 0) requireOrder(next.minFee, next.maxFee)
    Object.assign(rules, { [name]: value })
    audit(context, request, 'settings_update', { entityType: 'p2p', metadata: { [name]: value } })
    announceChange(hub, 'p2p_settings_changed')
    response.json(rules)
  })

  router.post('/api/admin/p2p/calculate-fee', (request, response) => {
    requireStaff(request)
    response.json({ fee: centsText(feeFor(world, bodyCents(request, 'amount'))) })
  })

  router.get('/api/admin/p2p/analytics', (request, response) => {
    requireStaff(request)
    const trades = [...tradingOf(world).trades.values()]
    const completed = trades.filter(({ status }) => status === 'completed')
    // Trades can be in different currencies, so each amount is turned into dollars before it is
    // added.
    const volume = completed.reduce((sum, { amount, currency }) => sum + dollarsFor(world, amount, currency), 0)
    response.json({
      // Nothing tells players of a fee before they trade, so none is taken.
      allTime: { totalFees: '0.00', totalVolume: centsText(volume), totalTrades: completed.length },
      last30Days: { totalFees: '0.00' },
      byStatus: [...new Set(trades.map(({ status }) => status))].map((status) => ({
        status,
        count: trades.filter((trade) => trade.status === status).length,
      })),
    })
  })
}
