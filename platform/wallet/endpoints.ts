/*
 * Serves the wallet: what can be paid in and how, a player's transactions, and requests to deposit
 * or withdraw. The two request routes check the sum, the method and the details, then give a sum
 * in dollar cents to fileRequest. Such a request waits until it is decided; agents list the
 * waiting ones and settle them through decideRequest. Currency and method rules are read from the
 * world on every request, so changes by staff apply at once.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText, toCents } from '../ledger'
import { isPassword } from '../passwords'
import { requireOperation } from '../payment-operations'
import { refuse } from '../refusal'
import { bodyCents, bodyText, queryText } from '../request-fields'
import type { World } from '../world'
import { decideRequest, fileRequest, isForAgents, mayDecide, moneyRequestsOf, transactionOf, transactionsOf } from './money-requests'
import { type PaymentMethodRecord, paymentMethodsOf } from './payment-methods'
import { freeFunds } from '../trading/trading'
import { tradingRulesOf } from '../trading/trading-rules'

/** The kinds of payment that the wallet names in place of a method. */
const KINDS = new Map([
  ['bank', 'bank_transfer'],
  ['card', 'card'],
  ['ewallet', 'e_wallet'],
  ['crypto', 'crypto'],
])

/** Both the currency itself and the list for deposits decide. */
const isPayable = (world: World, code: string): boolean =>
  tradingRulesOf(world).depositEnabledCurrencies.includes(code) &&
  world.settings.currencies.some((known) => known.code === code && known.isActive && known.rate > 0)

export function wallet(router: Router, context: PlatformContext): void {
  const { world, requireUser } = context

  router.get('/api/transactions/deposit-config', (request, response) => {
    const { balanceCurrency } = requireUser(request)
    const { currencies, isBalanceCurrencyLocked } = world.settings
    // Rates and symbols go out for all currencies, but only payable ones are offered for deposits.
    // The player's own currency is the default if payable, else the first that is; with none
    // payable the default is undefined.
    const payable = currencies.filter(({ code }) => isPayable(world, code)).map(({ code }) => code)
    response.json({
      balanceCurrency,
      usdRateByCurrency: Object.fromEntries(currencies.map(({ code, rate }) => [code, rate])),
      currencySymbolByCode: Object.fromEntries(currencies.map(({ code, symbol }) => [code, symbol])),
      allowedDepositCurrencies: payable,
      defaultDepositCurrency: payable.includes(balanceCurrency) ? balanceCurrency : payable[0],
      isBalanceCurrencyLocked,
    })
  })

  router.get('/api/payment-methods', (request, response) => {
    const isForWithdrawal = queryText(request, 'purpose') === 'withdrawal'
    const methods = paymentMethodsOf(world).filter(
      (method) => method.isActive && (!isForWithdrawal || method.isWithdrawalEnabled),
    )
    // The filter above has made a new array, so sorting in place leaves the stored order alone.
    response.json(methods.sort((one, other) => one.sortOrder - other.sortOrder))
  })

  router.get('/api/transactions', (request, response) => {
    const all = transactionsOf(world, requireUser(request).id)
    // A missing, zero or unreadable page size falls back to 20. The total counts all transactions,
    // not just those sent.
    response.json({ data: all.slice(0, Number(queryText(request, 'pageSize')) || 20), total: all.length })
  })

  router.post('/api/transactions/deposit', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'deposit')
    const paid = bodyCents(request, 'amount')
    const code = bodyText(request, 'currency') || 'USD'
    const rate = world.rateOf(code)
    // This has to come before the division below: a payable currency has a rate above zero.
    if (!isPayable(world, code)) refuse(400, `Deposits in ${code} are not possible now.`)
    // The rate is units of the currency per dollar: 100.00 paid at a rate of 50 is 10000 / 50 =
    // 200 cents, or $2.00. From here on the sum is in dollars; the paid amount lives on only in
    // the description.
    const cents = Math.round(paid / rate)
    // A tiny sum in a currency with a high rate can round to nothing: 10 / 50 gives 0.
    if (cents === 0) refuse(400, 'This amount is too small.')
    const method = bodyText(request, 'paymentMethod')
    // The client may name one method or a kind from KINDS; "bank" stands for every active method
    // of type bank_transfer, and one that takes the sum is enough.
    requireTaken(
      cents,
      paymentMethodsOf(world).filter(({ name, type, isActive }) => isActive && (name === method || type === KINDS.get(method))),
    )
    const referenceId = bodyText(request, 'paymentReference').trim() || refuse(400, 'Give the reference of your payment.')
    const sender = bodyText(request, 'walletNumber')
    const description = `${centsText(paid)} ${code} by ${method}${sender && ` from ${sender}`}`
    response.json(transactionOf(fileRequest(context, { userId: id, type: 'deposit', cents, referenceId, description })))
  })

  router.post('/api/transactions/withdraw', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'withdraw')
    const cents = bodyCents(request, 'amount')
    requireWithdrawalPassword(world, id, request)
    const methodId = bodyText(request, 'paymentMethodId')
    const method = paymentMethodsOf(world).find((known) => known.id === methodId) ?? refuse(400, 'Choose a payment method.')
    // The id comes from the client, so a method that the list for withdrawals leaves out has to be
    // refused here again.
    if (!method.isActive || !method.isWithdrawalEnabled) refuse(400, `${method.name} is not available for withdrawals now.`)
    requireTaken(cents, [method])
    const account = bodyText(request, 'walletNumber').trim() || refuse(400, 'Say which account or wallet to pay to.')
    // The limit is what freeFunds reports and not the plain balance; its note goes into the
    // refusal.
    const free = freeFunds(world, id)
    if (cents > free.cents) refuse(400, `Your balance is too low.${free.frozenNote}`, 'INSUFFICIENT_BALANCE')
    const description = `$${centsText(cents)} by ${method.name} to ${account}`
    response.json(transactionOf(fileRequest(context, { userId: id, type: 'withdrawal', cents, description })))
  })

  function requireAgent(request: Request) {
    const user = requireUser(request)
    return mayDecide(user) ? user : refuse(403, 'Only agents decide requests.')
  }

  router.get('/api/transactions/pending', (request, response) => {
    const agent = requireAgent(request)
    // Agents don't see their own requests, nor those of accounts that isForAgents turns down. The
    // process route below enforces both rules again, as an id can be sent without the list.
    const waiting = [...moneyRequestsOf(world).values()].filter(
      ({ status, userId }) => status === 'pending' && userId !== agent.id && isForAgents(world, userId),
    )
    // Creation times are ISO texts, so comparing them as text puts the oldest request first.
    response.json(waiting.sort((one, other) => one.createdAt.localeCompare(other.createdAt)).map(transactionOf))
  })

  router.patch('/api/transactions/:id/process', (request, response) => {
    const agent = requireAgent(request)
    const { id } = request.params
    // For an unknown id this is undefined; both checks below let it pass, and decideRequest has to
    // deal with it.
    const playerId = moneyRequestsOf(world).get(id)?.userId
    if (playerId === agent.id) refuse(403, 'Somebody else has to decide your own request.')
    if (playerId && !isForAgents(world, playerId)) refuse(403, 'This account is not active. Staff decide its requests.')
    const status = bodyText(request, 'status')
    if (status !== 'completed' && status !== 'rejected') return refuse(400, 'Approve or reject the request.')
    response.json(transactionOf(decideRequest(context, id, status)))
  })
}

/** One of the methods has to take the sum. */
function requireTaken(cents: number, methods: readonly PaymentMethodRecord[]): void {
  // One entry per method: the reason why it can't take the sum, or an empty text if it can. Limits
  // are dollar texts and both ends are allowed, so a minimum of 10 accepts 1000 cents and turns
  // down 999.
  const faults = methods.map(({ name, minAmount, maxAmount }) => {
    if (cents < toCents(Number(minAmount))) return `${name} takes $${minAmount} or more.`
    return cents > toCents(Number(maxAmount)) ? `${name} takes $${maxAmount} at most.` : ''
  })
  // A single empty text lets the payment through. Otherwise the first method's reason is shown, or
  // the general message when no method matched at all.
  if (!faults.includes('')) refuse(400, faults[0] ?? 'This way to pay is not available now. Choose another payment method.')
}

/** For whatever takes money off the platform: players can ask for a password of its own. */
export function requireWithdrawalPassword(world: World, userId: string, request: Request): void {
  // A player who never set such a password has no hash and passes without being asked.
  const hash = world.credentials.get(userId)?.withdrawalPasswordHash
  if (hash !== undefined && !isPassword(bodyText(request, 'withdrawalPassword'), hash)) {
    refuse(403, 'The withdrawal password is wrong.', 'WITHDRAWAL_PASSWORD')
  }
}
