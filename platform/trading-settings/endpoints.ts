import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { refuse } from '../refusal'
import { OFFICIAL } from '../sign-in/registration'
import type { World } from '../world'
import { freezeProgram } from './freeze-program'
import { idVerification } from './id-verification'
import { profileOf } from './profile'
import { traderBadges } from './trader-badges'
import { isNameTaken, isTraderName, traderSettingsOf } from './trader-settings'

const switches = ['autoReplyEnabled', 'notifyOnTrade', 'notifyOnDispute', 'notifyOnMessage'] as const

export function tradingSettings(router: Router, context: PlatformContext): void {
  const { world, requireUser } = context
  idVerification(router, context)
  freezeProgram(router, context)

  router.get('/api/p2p/profile/:id', (request, response) => {
    response.json(profileOf(world, requireUser(request), request.params.id))
  })

  router.get('/api/p2p/badges', (request, response) => {
    requireUser(request)
    response.json(traderBadges)
  })

  router.get('/api/p2p/settings', (request, response) => {
    response.json(traderSettingsOf(world, requireUser(request).id))
  })

  router.patch('/api/p2p/settings', (request, response) => {
    const { id } = requireUser(request)
    const wish: unknown = request.body
    const settings = traderSettingsOf(world, id)
    if (!isRecord(wish)) return refuse(400, 'There is nothing to save.')
    if (typeof wish.p2pUsername === 'string') rename(world, id, wish.p2pUsername)
    if (typeof wish.autoReplyMessage === 'string') settings.autoReplyMessage = wish.autoReplyMessage.trim()
    for (const name of switches) {
      const position = wish[name]
      if (typeof position === 'boolean') settings[name] = position
    }
    response.json(settings)
  })
}

function rename(world: World, userId: string, name: string): void {
  const settings = traderSettingsOf(world, userId)
  if (!settings.canChangeP2PUsername) refuse(409, 'You have already changed your P2P username.')
  if (!isTraderName(name)) refuse(400, 'This username is not valid.')
  if (OFFICIAL.test(name)) refuse(400, 'This name is kept for the platform.')
  if (isNameTaken(world, name, userId)) refuse(409, 'Somebody else has this username.')
  Object.assign(settings, { p2pUsername: name, canChangeP2PUsername: false })
}
