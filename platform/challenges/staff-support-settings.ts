/*
 * Lets staff list, create and change the settings for betting on players, one set for each game.
 * Creating and changing share the same reading and saving steps and differ in their check
 * beforehand: one needs a game without settings, the other a game that has them. Values are
 * checked together before any are stored, and a saved change is audited and announced through the
 * hub.
 */
import type { Request, Router } from 'express'
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { challengeSettingsOf, gameTypes, type SupportSettings, supportSettings } from './challenge-settings'

const PATH = '/api/admin/support-settings'

/**
 * These are kept as text with two decimals, while the weights stay numbers because they are summed
 * below.
 */
const sums = ['defaultOddsPlayer1', 'defaultOddsPlayer2', 'minSupportAmount', 'maxSupportAmount', 'houseFeePercent'] as const
const weights = ['winRateWeight', 'experienceWeight', 'streakWeight'] as const

export function staffSupportSettings(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  // Builds a complete set from the body, so a field that was left out does not keep its old value:
  // a missing number is refused, a missing switch is off, and any mode but manual becomes
  // automatic.
  const readSettings = (request: Request): Partial<SupportSettings> => {
    const body = recordOf(request.body)
    const number = (name: string): number => {
      const value = readNumber(body[name])
      return value !== undefined && value >= 0 ? value : refuse(400, `The field ${name} is not valid.`)
    }
    const sent = {
      isEnabled: body.isEnabled === true,
      allowInstantMatch: body.allowInstantMatch === true,
      oddsMode: body.oddsMode === 'manual' ? ('manual' as const) : ('automatic' as const),
      instantMatchOdds: body.instantMatchOdds === '' ? '' : number('instantMatchOdds').toFixed(2),
      ...(Object.fromEntries(sums.map((name) => [name, number(name).toFixed(2)])) as Record<(typeof sums)[number], string>),
      ...(Object.fromEntries(weights.map((name) => [name, number(name)])) as Record<(typeof weights)[number], number>),
    }
    const rates = [
      sent.defaultOddsPlayer1,
      sent.defaultOddsPlayer2,
      ...(sent.instantMatchOdds === '' ? [] : [sent.instantMatchOdds]),
    ]
    if (rates.some((rate) => Number(rate) < 1)) refuse(400, 'Odds below 1 take money from winners.')
    if (Number(sent.minSupportAmount) > Number(sent.maxSupportAmount))
      refuse(400, 'The smallest amount is above the largest one.')
    if (Number(sent.houseFeePercent) > 100) refuse(400, 'The fee is 100 % at most.')
    // The tolerance allows for rounded weights: 0.333 three times makes 0.999 and passes, while
    // 0.5, 0.3 and 0.3 make 1.1 and are refused.
    if (Math.abs(weights.reduce((sum, name) => sum + sent[name], 0) - 1) >= 0.01) refuse(400, 'The weights add up to 1.')
    return sent
  }

  // Changes the stored object in place if there is one, and otherwise fills a new one from
  // supportSettings. Setting it in the map again matters only for a new one.
  const save = (request: Request, gameType: string, sent: Partial<SupportSettings>): SupportSettings => {
    const { supports } = challengeSettingsOf(world)
    const settings = Object.assign(supports.get(gameType) ?? supportSettings(gameType), sent)
    supports.set(gameType, settings)
    audit(context, request, 'settings_update', { entityType: 'support', entityId: gameType, metadata: { ...sent } })
    announceChange(hub, 'game_config_changed')
    return settings
  }

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json([...challengeSettingsOf(world).supports.values()])
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const gameType = bodyText(request, 'gameType').trim()
    if (!gameTypes.includes(gameType)) refuse(400, `There is no game "${gameType}".`)
    if (challengeSettingsOf(world).supports.has(gameType)) refuse(409, 'This game has its settings already.')
    // The argument is read before save runs, so a refused body leaves no half-made settings
    // behind.
    response.json(save(request, gameType, readSettings(request)))
  })

  router.put(`${PATH}/:gameType`, (request, response) => {
    requireStaff(request)
    const { gameType } = request.params
    if (!challengeSettingsOf(world).supports.has(gameType)) refuse(404, 'There are no such settings.')
    response.json(save(request, gameType, readSettings(request)))
  })
}
