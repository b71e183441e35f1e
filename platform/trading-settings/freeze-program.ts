import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { refuse } from '../refusal'
import { bodyCents, bodyText } from '../request-fields'
import { alertStaff, endAlerts } from '../staff/alerts'
import { paymentMethodsOf } from '../wallet/payment-methods'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** Amounts are hundredths of the currency. */
export interface FreezeRequest {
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

/** Percents and amounts as staff typed them. */
export interface FreezeProgram {
  currencyCode: string
  isEnabled: boolean
  benefitRatePercent: number
  baseReductionPercent: number
  maxReductionPercent: number
  minAmount: number
  maxAmount: number | null
  methodIds: string[]
}

const REVIEW_TIME = 20_000

export const freezeProgramsOf = worldPart((): FreezeProgram[] => [
  {
    currencyCode: 'USD',
    isEnabled: true,
    benefitRatePercent: 1.5,
    baseReductionPercent: 25,
    maxReductionPercent: 90,
    minAmount: 20,
    maxAmount: 5000,
    methodIds: ['pm-usdt', 'pm-gulf-bank'],
  },
  {
    currencyCode: 'EGP',
    isEnabled: true,
    benefitRatePercent: 2.25,
    baseReductionPercent: 40,
    maxReductionPercent: 90,
    minAmount: 500,
    maxAmount: null,
    methodIds: ['pm-nile'],
  },
])

const base = { userId: 'u-101', payerName: 'Omar Nasser', paymentReference: '', requestNote: '' }

export const freezeRequestsOf = worldPart((): FreezeRequest[] => [
  {
    ...base,
    id: 'fr-1',
    currencyCode: 'USD',
    amount: 200_00,
    remaining: 140_00,
    status: 'approved',
    paymentMethodName: 'USDT (TRC20)',
    adminNote: 'Received, thank you.',
  },
  {
    ...base,
    id: 'fr-2',
    currencyCode: 'EGP',
    amount: 600_00,
    remaining: 0,
    status: 'rejected',
    paymentMethodName: 'Nile Pay',
    rejectionReason: 'No payment with this reference arrived.',
  },
])

function optionsOf(world: World) {
  return freezeProgramsOf(world)
    .filter(({ isEnabled }) => isEnabled)
    .map(({ currencyCode, benefitRatePercent, baseReductionPercent, minAmount, maxAmount, methodIds }) => ({
      currencyCode,
      benefitRatePercent: benefitRatePercent.toFixed(2),
      baseReductionPercent: String(baseReductionPercent),
      minAmount: minAmount.toFixed(2),
      maxAmount: maxAmount?.toFixed(2) ?? null,
      methods: paymentMethodsOf(world)
        .filter(({ id, isActive }) => isActive && methodIds.includes(id))
        .map(({ id, name, countryCode }) => ({ methodId: id, methodName: name, countryCode })),
    }))
}

function summaryOf(world: World, requests: readonly FreezeRequest[]) {
  return freezeProgramsOf(world).flatMap(({ currencyCode, benefitRatePercent }) => {
    const active = requests.filter((request) => request.currencyCode === currencyCode && request.status === 'approved')
    const remaining = active.reduce((sum, request) => sum + request.remaining, 0)
    const benefit = Math.round((remaining * benefitRatePercent) / 100)
    return active.length === 0
      ? []
      : [{ currencyCode, activeRemainingAmount: centsText(remaining), estimatedMonthlyBenefit: centsText(benefit) }]
  })
}

function readWish(world: World, userId: string, request: Request): FreezeRequest {
  const currencyCode = bodyText(request, 'currencyCode')
  const program = freezeProgramsOf(world).find((one) => one.isEnabled && one.currencyCode === currencyCode)
  if (program === undefined) return refuse(400, 'Choose a currency of the program.')
  const methodId = bodyText(request, 'countryPaymentMethodId')
  const method = paymentMethodsOf(world).find(({ id }) => id === methodId && program.methodIds.includes(id))
  if (method === undefined) return refuse(400, 'Choose a payment method of the program.')
  const amount = bodyCents(request, 'amount')
  const { minAmount, maxAmount } = program
  if (amount < minAmount * 100) refuse(400, `The smallest amount is ${minAmount.toFixed(2)} ${currencyCode}.`)
  if (maxAmount !== null && amount > maxAmount * 100)
    refuse(400, `The largest amount is ${maxAmount.toFixed(2)} ${currencyCode}.`)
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

export function decideFreezeRequest(world: World, id: string, isApproved: boolean, rejectionReason = ''): FreezeRequest {
  const request = freezeRequestsOf(world).find((one) => one.id === id) ?? refuse(404, 'There is no such request.')
  if (request.status !== 'pending') refuse(409, 'This request has been decided already.')
  endAlerts(world, '/admin/p2p', id)
  if (isApproved) return Object.assign(request, { status: 'approved', remaining: request.amount })
  return Object.assign(request, { status: 'rejected', rejectionReason: rejectionReason || undefined })
}

export function freezeProgram(router: Router, context: PlatformContext): void {
  const { world, clock, requireUser } = context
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
    response.json({ summary: summaryOf(world, own), requests: own.map(view) })
  })

  router.post('/api/p2p/freeze-program/requests', (request, response) => {
    const { id, username } = requireUser(request)
    const wish = readWish(world, id, request)
    freezeRequestsOf(world).unshift(wish)
    alertStaff(context, {
      title: 'New freeze request',
      message: `${username}: ${centsText(wish.amount)} ${wish.currencyCode}`,
      severity: 'warning',
      deepLink: '/admin/p2p',
      entityType: 'freeze_request',
      entityId: wish.id,
    })
    clock.after(REVIEW_TIME, () => {
      if (wish.status === 'pending' && !context.isStaffHere()) decideFreezeRequest(world, wish.id, true)
    })
    response.json(view(wish))
  })
}
