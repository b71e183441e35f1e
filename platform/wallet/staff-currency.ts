/*
 * Registers the staff routes around the platform's coins: settings, totals, conversions, the rule
 * for play and gifts, and the currencies for deposits. Each route calls requireStaff before it
 * reads or changes anything. Settings, rule and currencies change in the same steps: check the
 * input, change the world's object in place, write an audit entry, announce the change. A decision
 * on a conversion is left to decideConversion, and the player is notified of it instead.
 */
import type { Router } from 'express'
import { readNumber, readText, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { notify } from '../notifications/notifications'
import { refuse, requireOrder } from '../refusal'
import { bodyField, bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { coinsOf, convertedToday, decideConversion } from './coins'

const PATH = '/api/admin/project-currency'

/**
 * Adds up in cents and turns the total into text once at the end; an empty list gives the text for
 * 0.
 */
const sum = <Entry>(entries: readonly Entry[], centsOf: (entry: Entry) => number): string =>
  centsText(entries.reduce((total, entry) => total + centsOf(entry), 0))

export function staffCurrency(router: Router, context: PlatformContext): void {
  const { world, hub, ledger, requireStaff } = context

  router.get(`${PATH}/settings`, (request, response) => {
    requireStaff(request)
    response.json(coinsOf(world).settings)
  })

  router.put(`${PATH}/settings`, (request, response) => {
    requireStaff(request)
    const { settings } = coinsOf(world)
    // An empty body falls back to an empty name instead of failing while it is taken apart.
    // Anything in more means that several settings were sent. Object.hasOwn keeps out inherited
    // names such as toString.
    const [[name, value] = ['', undefined], ...more] = Object.entries(recordOf(request.body))
    if (more.length > 0 || !Object.hasOwn(settings, name)) return refuse(400, 'Save one setting at a time.')
    const stored = settings[name as keyof typeof settings]
    // The value stored now decides what may replace it: text that reads as a number marks a
    // numeric setting.
    const isNumber = typeof stored === 'string' && readNumber(stored) !== undefined
    // The type has to stay the same, so the number 5 is refused where the text '5' is stored.
    if (typeof value !== typeof stored || value === '') return refuse(400, 'This value is not valid.')
    // An unreadable value becomes -1 and is refused. The negated comparison also catches NaN,
    // which a plain "below 0" would let through.
    if (isNumber && !((readNumber(value) ?? -1) >= 0)) return refuse(400, 'Enter a number of 0 or more.')
    if (name === 'exchangeRate' && Number(value) === 0) return refuse(400, 'The rate is above 0.')
    // The fee is a fraction: 0.05 stands for 5 %, and 1 would take the whole sum.
    if (name === 'conversionCommissionRate' && Number(value) >= 1) return refuse(400, 'The fee is below 100 %.')
    if (name === 'approvalMode' && value !== 'automatic' && value !== 'manual') return refuse(400, 'There is no such mode.')
    // The limits are checked on a copy, so a refusal leaves the settings as they were. Both limits
    // are compared whichever setting was sent; with a maximum of 0 the comparison is skipped, so a
    // minimum of 5 passes then.
    const next = { ...settings, [name]: value }
    if (Number(next.maxConversionAmount) > 0) requireOrder(next.minConversionAmount, next.maxConversionAmount)
    Object.assign(settings, { [name]: value })
    audit(context, request, 'settings_update', { entityType: 'currency', metadata: { [name]: value } })
    announceChange(hub, 'config_updated')
    response.json(settings)
  })

  router.get(`${PATH}/stats`, (request, response) => {
    requireStaff(request)
    const { conversions } = coinsOf(world)
    const completed = conversions.filter(({ status }) => status === 'completed')
    // Users without coins are left out, so totalWallets counts balances above 0 and not accounts.
    const wallets = [...world.users.keys()].map((id) => ledger.balanceOf(id, 'coins')).filter((cents) => cents > 0)
    response.json({
      totalWallets: wallets.length,
      baseCurrencyConverted: sum(completed, ({ dollarCents }) => dollarCents),
      totalConversionsCount: completed.length,
      totalConverted: sum(completed, ({ coinCents }) => coinCents),
      totalCommissions: sum(completed, ({ feeCents }) => feeCents),
      pendingConversions: conversions.filter(({ status }) => status === 'pending').length,
      totalCirculating: sum(wallets, (cents) => cents),
      dailyConversionTotal: sum(convertedToday(world), ({ dollarCents }) => dollarCents),
    })
  })

  router.get(`${PATH}/conversions`, (request, response) => {
    requireStaff(request)
    // A limit that is missing, 0 or no number becomes 100.
    const listed = coinsOf(world).conversions.slice(0, Number(queryText(request, 'limit')) || 100)
    response.json(
      listed.map(({ id, userId, status, dollarCents, coinCents, feeCents, createdAt, approverId }) => {
        // The user may be gone; the names are then undefined, and JSON leaves them out. An empty
        // nickname gives way to the username.
        const user = world.users.get(userId)
        return {
          id,
          status,
          user: { displayName: user?.nickname || user?.username, username: user?.username },
          baseCurrencyAmount: centsText(dollarCents),
          netAmount: centsText(coinCents),
          commissionAmount: centsText(feeCents),
          createdAt,
          approver: approverId === undefined ? null : { username: world.staff.get(approverId)?.username },
        }
      }),
    )
  })

  // Registers both decisions with one handler. The first word goes into the path and the audit
  // action, as in conversion_approve; the second is the status that decideConversion gets.
  for (const [end, status] of [
    ['approve', 'completed'],
    ['reject', 'rejected'],
  ] as const) {
    router.post(`${PATH}/conversions/:id/${end}`, (request, response) => {
      const staff = requireStaff(request)
      const reason = bodyText(request, 'reason').trim()
      // Runs before the audit entry and the notice, so a decision that throws leaves neither
      // behind. The player to notify comes from the conversion and not from the request.
      const { id, userId, dollarCents } = decideConversion(world, request.params.id, status, staff.id)
      audit(context, request, `conversion_${end}`, { entityType: 'conversion', entityId: id, reason })
      const isApproved = status === 'completed'
      notify(context, userId, {
        type: 'transaction',
        title: isApproved ? 'Your conversion is approved' : 'Your conversion was refused',
        titleAr: isApproved ? 'تمت الموافقة على تحويلك' : 'رُفض تحويلك',
        message: `$${centsText(dollarCents)}${reason && `: ${reason}`}`,
        link: '/wallet',
      })
      response.json({ success: true })
    })
  }

  router.get(`${PATH}/play-gift-policy`, (request, response) => {
    requireStaff(request)
    // Both fields come from the one flag, so they can't contradict each other.
    response.json({ locked: coinsOf(world).isOnlyForPlay, mode: coinsOf(world).isOnlyForPlay ? 'project_only' : 'mixed' })
  })

  router.put(`${PATH}/play-gift-policy`, (request, response) => {
    requireStaff(request)
    // The switch goes one way here: 'project_only' sets the flag, and any other mode is refused,
    // 'mixed' included.
    if (bodyText(request, 'mode') !== 'project_only') return refuse(400, 'There is no such mode.')
    coinsOf(world).isOnlyForPlay = true
    audit(context, request, 'settings_update', { entityType: 'currency', metadata: { mode: 'project_only' } })
    announceChange(hub, 'config_updated')
    response.json({ success: true })
  })

  router.get(`${PATH}/deposit-fx-currencies`, (request, response) => {
    requireStaff(request)
    // An active currency with a rate of 0 is listed as active but not as operational.
    const currencies = world.settings.currencies.map(({ code, name, rate, isActive }) => ({
      code,
      name,
      exchangeRate: rate,
      isActive,
      isOperational: isActive && rate > 0,
    }))
    response.json({ currencies })
  })

  router.put(`${PATH}/deposit-fx-currencies/:code`, (request, response) => {
    requireStaff(request)
    const currency =
      world.settings.currencies.find(({ code }) => code === request.params.code) ?? refuse(404, 'There is no such currency.')
    const isActive = bodyField(request, 'isActive')
    const rate = readNumber(readText(bodyField(request, 'exchangeRate')))
    // A request changes one thing. If isActive is a boolean, it alone is stored and the rate is
    // neither checked nor set. Otherwise the rate must be above 0, and for USD exactly 1, because
    // the ledger's sums are in dollars.
    if (typeof isActive === 'boolean') currency.isActive = isActive
    else if (rate === undefined || rate <= 0) return refuse(400, 'The rate is above 0.')
    else if (currency.code === 'USD' && rate !== 1) return refuse(400, 'The platform counts in US dollars.')
    else currency.rate = rate
    audit(context, request, 'settings_update', { entityType: 'currency', entityId: currency.code, metadata: { isActive, rate } })
    announceChange(hub, 'config_updated')
    response.json({ success: true })
  })
}
