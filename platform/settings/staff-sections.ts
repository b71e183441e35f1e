import type { Router } from 'express'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { bodyField } from '../request-fields'
import { audit } from '../staff/audit'

/** Every entry of the players' navigation that can be switched off. */
const keys = [
  'dashboard',
  'wallet',
  'challenges',
  'play',
  'p2p',
  'free',
  'transactions',
  'complaints',
  'support',
  'settings',
  'multiplayer',
  'tournaments',
  'game-history',
  'lobby',
  'leaderboard',
  'profile',
  'friends',
  'chat',
  'daily-rewards',
  'referral',
  'notifications',
  'install-app',
  'game-management',
  'announcements',
]

export function staffSections(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff, refuse } = context
  const { sections } = world.settings
  const flag = (key: string) => ({
    id: `section-${key}`,
    key,
    name: key.replaceAll('-', ' '),
    isEnabled: sections[key] !== false,
  })

  router.get('/api/admin/feature-flags', (request, response) => {
    requireStaff(request)
    response.json(keys.map(flag))
  })

  router.patch('/api/admin/feature-flags/:id', (request, response) => {
    requireStaff(request)
    const key = keys.find((one) => `section-${one}` === request.params.id) ?? refuse(404, 'There is no such section.')
    const isEnabled = bodyField(request, 'isEnabled')
    if (typeof isEnabled !== 'boolean') return refuse(400, 'Switch the section on or off.')
    sections[key] = isEnabled
    audit(context, request, 'section_toggle', { entityType: 'section', entityId: key, metadata: { isEnabled } })
    announceChange(hub, 'config_updated')
    response.json(flag(key))
  })
}
