/*
 * Lets staff read and change the settings of each game and of the solo mode over HTTP. Every
 * handler asks for staff rights first. A change is read and checked as a whole, then copied into
 * the stored settings object, entered in the audit and announced through the hub. A refusal ends
 * the request before anything is written.
 */
import type { Request, Router } from 'express'
import { readNumber, recordOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { type ChallengeSettings, challengeSettingsOf, settingsFor } from './challenge-settings'

const PATH = '/api/admin/challenge-settings'

/** From where to where each number goes; texts stay texts. */
const decimals = {
  commissionPercent: [0, 50],
  withdrawPenaltyPercent: [0, 100],
  minStake: [0, Infinity],
  maxStake: [0, Infinity],
  surrenderWinnerPercent: [0, 100],
  surrenderLoserRefundPercent: [0, 100],
} as const
/**
 * The range is checked before the fraction is cut off, so 9.9 seconds is refused where 10 is the
 * least, while 10.9 is kept as 10.
 */
const wholes = {
  minMovesBeforeSurrender: [0, 50],
  turnTimeoutSeconds: [10, 600],
  reconnectGraceSeconds: [10, 300],
  challengeExpiryMinutes: [5, 1440],
  maxConcurrentChallenges: [1, 10],
  maxSpectators: [0, 1000],
} as const
const switches = ['isEnabled', 'allowSurrender', 'allowDraw', 'allowSpectators'] as const

export function staffChallengeSettings(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json([...challengeSettingsOf(world).games.values()])
  })

  // This path stands before the one with :gameType, because Express tries routes in the order they
  // are added and would otherwise take zep9-solo for a game.
  router.get(`${PATH}/zep9-solo`, (request, response) => {
    requireStaff(request)
    response.json(challengeSettingsOf(world).solo)
  })

  router.put(`${PATH}/zep9-solo`, (request, response) => {
    requireStaff(request)
    const mode = bodyText(request, 'mode')
    const fee = readNumber(bodyField(request, 'fixedFee'))
    if (mode !== 'competitive' && mode !== 'friendly_fixed_fee') return refuse(400, 'There is no such mode.')
    if (fee === undefined || fee < 0) return refuse(400, 'Enter a fee of 0 or more.')
    // The fee is stored as text with two decimals, so 1.5 becomes "1.50"; the audit entry keeps
    // the number.
    Object.assign(challengeSettingsOf(world).solo, { mode, fixedFee: fee.toFixed(2) })
    audit(context, request, 'settings_update', { entityType: 'challenge', entityId: 'zep9-solo', metadata: { mode, fee } })
    announceChange(hub, 'game_config_changed')
    response.json({ success: true })
  })

  router.get(`${PATH}/:gameType`, (request, response) => {
    requireStaff(request)
    response.json(settingsFor(world, request.params.gameType))
  })

  // Every number must be sent and lie in its range, both ends included; one bad field refuses the
  // whole request. A commission of 5 comes out as "5.00". A switch is on only for a real true, so
  // a missing one or the text "true" turns it off.
  const readSettings = (request: Request): Partial<ChallengeSettings> => {
    const body = recordOf(request.body)
    const inRange = (name: string, [least, most]: readonly [number, number]): number => {
      const value = readNumber(body[name])
      return value !== undefined && value >= least && value <= most ? value : refuse(400, `The field ${name} is not valid.`)
    }
    return Object.fromEntries([
      ...Object.entries(decimals).map(([name, range]) => [name, inRange(name, range).toFixed(2)]),
      ...Object.entries(wholes).map(([name, range]) => [name, Math.trunc(inRange(name, range))]),
      ...switches.map((name) => [name, body[name] === true]),
    ])
  }

  router.put(`${PATH}/:gameType`, (request, response) => {
    requireStaff(request)
    const settings = settingsFor(world, request.params.gameType)
    const sent = readSettings(request)
    // Above the whole prize there is nothing to pay from.
    if (Number(sent.surrenderWinnerPercent) + Number(sent.surrenderLoserRefundPercent) > 100) {
      refuse(400, 'The two shares after a surrender are above 100 %.')
    }
    // A largest stake of 0 skips this comparison, so a smallest stake of 5 passes with it.
    const most = Number(sent.maxStake)
    if (most > 0 && Number(sent.minStake) > most) refuse(400, 'The smallest stake is above the largest one.')
    Object.assign(settings, sent)
    audit(context, request, 'settings_update', { entityType: 'challenge', entityId: settings.gameType, metadata: { ...sent } })
    announceChange(hub, 'game_config_changed')
    response.json(settings)
  })
}
