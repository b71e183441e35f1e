import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { requireOperation } from '../payment-operations'
import { bodyCents } from '../request-fields'
import { coinsOf, coinWalletOf, conversionAnswer, conversionsOf, convert } from './coins'

export function coins(router: Router, { world, requireUser }: PlatformContext): void {
  router.get('/api/project-currency/settings', (_request, response) => {
    response.json(coinsOf(world).settings)
  })

  router.get('/api/project-currency/play-gift-policy', (_request, response) => {
    response.json({ projectOnly: coinsOf(world).isOnlyForPlay })
  })

  router.get('/api/project-currency/wallet', (request, response) => {
    response.json(coinWalletOf(world, requireUser(request).id))
  })

  router.get('/api/project-currency/conversions', (request, response) => {
    response.json(conversionsOf(world, requireUser(request).id))
  })

  router.post('/api/project-currency/convert', (request, response) => {
    const { id } = requireUser(request)
    requireOperation(world, request, 'convert')
    response.json(conversionAnswer(convert(world, id, bodyCents(request, 'amount'))))
  })
}
