/*
 * Serves the project coin to the client: its settings, the policy on play and gifts, and the
 * player's coin wallet, past conversions and new ones. The rules and the bookkeeping are in the
 * coin functions that these routes call; the two routes for settings and policy ask for no user.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { requireOperation } from '../payment-operations'
import { bodyCents } from '../request-fields'
import { alertStaff } from '../staff/alerts'
import { coinsOf, coinWalletOf, conversionAnswer, conversionsOf, convert } from './coins'

export function coins(router: Router, context: PlatformContext): void {
  const { world, requireUser } = context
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
    const { id, username } = requireUser(request)
    requireOperation(world, request, 'convert')
    const conversion = convert(world, id, bodyCents(request, 'amount'))
    // With automatic approval, convert has completed the record before it returns, so only manual
    // approval gets here. The link and the entity id are the pair that decideConversion passes to
    // endAlerts; they have to stay equal, or the alert would outlive the decision.
    if (conversion.status === 'pending') {
      alertStaff(context, {
        title: 'A conversion waits',
        message: `${username}: $${centsText(conversion.dollarCents)}`,
        severity: 'warning',
        deepLink: '/admin/currency',
        entityType: 'conversion',
        entityId: conversion.id,
      })
    }
    response.json(conversionAnswer(conversion))
  })
}
