import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { refuse } from '../refusal'
import { bodyCents, bodyText } from '../request-fields'
import { paymentMethodsOf } from '../wallet/payment-methods'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** Amounts are hundredths of the currency. */
interface FreezeRequest {
  id: string
  userId: string
  currencyCode: string
  amount: number
  remaining: number
  status: 'pending' | 'approved' | 'rejected' | 'exhausted' | 'cancelled'
  paymentMethodName: string
  payerName: string
  paymentReference: string
  requestNote: string
  adminNote?: string
  rejectionReason?: string
}

const REVIEW_TIME = 20_000

const programs = [
  { currencyCode: 'USD', methodIds: ['pm-usdt', 'pm-gulf-bank'], benefitRatePercent: '1.50', least: 20_00, most: 5_000_00, baseReductionPercent: '25' },
  { currencyCode: 'EGP', methodIds: ['pm-nile'], benefitRatePercent: '2.25', least: 500_00, baseReductionPercent: '40' },
]

const base = { userId: 'u-101', payerName: 'Omar Nasser', paymentReference: '', requestNote: '' }

const freezeRequestsOf = worldPart((): FreezeRequest[] => [
  { ...base, id: 'fr-1', currencyCode: 'USD', amount: 200_00, remaining: 140_00, status: 'approved', paymentMethodName: 'USDT (TRC20)', adminNote: 'Received, thank you.' },
  { ...base, id: 'fr-2', currencyCode: 'EGP', amount: 600_00, remaining: 0, status: 'rejected', paymentMethodName: 'Nile Pay', rejectionReason: 'No payment with this reference arrived.' },
])

function optionsOf(world: World) {
  return programs.map(({ methodIds, least, most, ...program }) => ({
    ...program,
    minAmount: centsText(least),
    maxAmount: most === undefined ? null : centsText(most),
    methods: paymentMethodsOf(world)
      .filter(({ id, isActive }) => isActive && methodIds.includes(id))
      .map(({ id, name, countryCode }) => ({ methodId: id, methodName: name, countryCode })),
  }))
}

function summaryOf(requests: readonly FreezeRequest[]) {
  return programs.flatMap(({ currencyCode, benefitRatePercent }) => {
    const active = requests.filter((request) => request.currencyCode === currencyCode && request.status === 'approved')
    const remaining = active.reduce((sum, request) => sum + request.remaining, 0)
    const benefit = Math.round((remaining * Number(benefitRatePercent)) / 100)
    return active.length === 0
      ? []
      : [{ currencyCode, activeRemainingAmount: centsText(remaining), estimatedMonthlyBenefit: centsText(benefit) }]
  })
}

function readWish(world: World, userId: string, request: Request): FreezeRequest {
  const currencyCode = bodyText(request, 'currencyCode')
  const program = programs.find((one) => one.currencyCode === currencyCode)
  if (program === undefined) return refuse(400, 'Choose a currency of the program.')
  const methodId = bodyText(request, 'countryPaymentMethodId')
  const method = paymentMethodsOf(world).find(({ id }) => id === methodId && program.methodIds.includes(id))
  if (method === undefined) return refuse(400, 'Choose a payment method of the program.')
  const amount = bodyCents(request, 'amount')
  if (amount < program.least) refuse(400, `The smallest amount is ${centsText(program.least)} ${currencyCode}.`)
  if (program.most !== undefined && amount > program.most) {
    refuse(400, `The largest amount is ${centsText(program.most)} ${currencyCode}.`)
  }
  return {
    id: randomUUID(),
    userId,
    currencyCode,
    amount,
    remaining: 0,
    status: 'pending',
    paymentMethodName: method.name,
    payerName: bodyText(request, 'payerName'),
    paymentReference: bodyText(request, 'paymentReference'),
    requestNote: bodyText(request, 'requestNote'),
  }
}

export function freezeProgram(router: Router, { world, clock, requireUser }: PlatformContext): void {
  const view = ({ remaining, ...request }: FreezeRequest) => ({
    ...request,
    userId: undefined,
    amount: centsText(request.amount),
    remainingAmount: centsText(remaining),
  })

  router.get('/api/p2p/freeze-program/options', (request, response) => {
    requireUser(request)
    response.json(optionsOf(world))
  })

  router.get('/api/p2p/freeze-program/requests', (request, response) => {
    const { id } = requireUser(request)
    const own = freezeRequestsOf(world).filter(({ userId }) => userId === id)
    response.json({ summary: summaryOf(own), requests: own.map(view) })
  })

  router.post('/api/p2p/freeze-program/requests', (request, response) => {
    const wish = readWish(world, requireUser(request).id, request)
    freezeRequestsOf(world).unshift(wish)
    clock.after(REVIEW_TIME, () => {
      if (wish.status === 'pending') Object.assign(wish, { status: 'approved', remaining: wish.amount })
    })
    response.json(view(wish))
  })
}
