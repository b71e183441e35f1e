/*
 * Lets clients read the settings they need before anyone has signed in: page sections, ways to
 * sign in, store links and social platforms. The handlers read the world's settings on each
 * request, so changes by staff show at once.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { isOpenWay, methods } from './code-rules'
import { isOffered } from './social-providers'

export function settings(router: Router, { world }: PlatformContext): void {
  router.get('/api/settings/public', (_request, response) => {
    const { sections, rtc } = world.settings
    response.json({ sections, rtc })
  })

  router.get('/api/auth/settings', (_request, response) => {
    const flags = methods.map((method) => [`${method}LoginEnabled`, isOpenWay(world, method)])
    // The computed flags come last and win over fields of the same name, while oneClickEnabled
    // passes through from the stored settings.
    response.json({ ...world.settings.signIn, ...Object.fromEntries(flags) })
  })

  router.get('/api/settings/store-links', (_request, response) => {
    response.json(world.settings.storeLinks)
  })

  router.get('/api/social-platforms', (_request, response) => {
    const enabled = world.settings.socialPlatforms.filter((platform) => platform.isEnabled)
    response.json(
      enabled.map(({ id, name, displayName, displayNameAr, type, icon }) => ({
        id,
        name,
        displayName,
        displayNameAr,
        type,
        icon,
        runtime: { oauthLoginEnabled: isOffered(world, name) },
      })),
    )
  })
}
