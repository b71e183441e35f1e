import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { refuse } from '../refusal'
import { bodyText } from '../request-fields'
import { paymentMethodsOf } from '../wallet/payment-methods'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** One of a trader's own ways to be paid. */
interface OwnMethod {
  id: string
  userId: string
  type: string
  name: string
  displayLabel: string
  countryCode: string
  accountNumber: string
  bankName: string
  holderName: string
  details: string
  isVerified: boolean
}

const base = { displayLabel: '', bankName: '', details: '', isVerified: true }

export const ownMethodsOf = worldPart((): OwnMethod[] => [
  {
    ...base,
    id: 'om-1',
    userId: 'u-101',
    type: 'e_wallet',
    name: 'Nile Pay',
    countryCode: 'EG',
    displayLabel: 'My phone wallet',
    accountNumber: '0100 555 0123',
    holderName: 'Omar Nasser',
  },
  {
    ...base,
    id: 'om-2',
    userId: 'u-101',
    type: 'crypto',
    name: 'USDT (TRC20)',
    countryCode: 'ALL',
    accountNumber: 'TXk9vWq3LmZp7sRt2nHc8bYd5uJfA4gEoB',
    holderName: 'Omar Nasser',
    isVerified: false,
  },
  {
    ...base,
    id: 'om-3',
    userId: 'u-102',
    type: 'e_wallet',
    name: 'Nile Pay',
    countryCode: 'EG',
    accountNumber: '0100 555 0177',
    holderName: 'ياسمين فاروق',
  },
  {
    ...base,
    id: 'om-4',
    userId: 'u-201',
    type: 'e_wallet',
    name: 'Nile Pay',
    countryCode: 'EG',
    accountNumber: '0100 555 0144',
    holderName: 'Huda Kassem',
  },
])

export const methodsOf = (world: World, userId: string): OwnMethod[] =>
  ownMethodsOf(world).filter((method) => method.userId === userId)

function addMethod(world: World, userId: string, request: Request): OwnMethod {
  const wanted = bodyText(request, 'countryPaymentMethodId')
  const catalogued = paymentMethodsOf(world).find(({ id, isActive }) => id === wanted && isActive)
  if (catalogued === undefined) return refuse(400, 'Choose a payment method.')
  const { type, name, countryCode } = catalogued
  const wish = {
    userId,
    type,
    name,
    countryCode,
    displayLabel: bodyText(request, 'displayLabel').trim(),
    accountNumber: bodyText(request, 'accountNumber').trim() || refuse(400, 'Enter the account number.'),
    bankName: bodyText(request, 'bankName').trim(),
    holderName: bodyText(request, 'holderName').trim(),
    details: bodyText(request, 'details').trim(),
  }
  // After a lost answer the player presses again: the same account isn't listed twice.
  const fields = Object.keys(wish) as (keyof typeof wish)[]
  const known = methodsOf(world, userId).find((method) => fields.every((field) => method[field] === wish[field]))
  if (known) return known
  const method = { ...wish, id: randomUUID(), isVerified: false }
  ownMethodsOf(world).push(method)
  return method
}

export function ownMethods(router: Router, { world, requireUser }: PlatformContext): void {
  router.get('/api/p2p/payment-methods', (request, response) => {
    response.json(methodsOf(world, requireUser(request).id))
  })

  router.post('/api/p2p/payment-methods', (request, response) => {
    response.json(addMethod(world, requireUser(request).id, request))
  })

  router.delete('/api/p2p/payment-methods/:id', (request, response) => {
    const { id } = requireUser(request)
    const methods = ownMethodsOf(world)
    const index = methods.findIndex((method) => method.id === request.params.id && method.userId === id)
    if (index < 0) refuse(404, 'This payment method is gone.')
    methods.splice(index, 1)
    response.json({ success: true })
  })
}
