import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { missingIn } from './social-providers'

export function staffIntegrations(router: Router, { world, requireStaff }: PlatformContext): void {
  router.get('/api/admin/integrations/status', (request, response) => {
    requireStaff(request)
    // Ready by the same rule as on the page of the providers.
    const signIns = world.settings.socialPlatforms
      .filter((provider) => provider.isEnabled && provider.type !== 'otp' && missingIn(world, provider).oauth.length === 0)
      .map(({ name }) => [`${name}_oauth`, true])
    // Messages go to the outbox, so neither sender of them is set up.
    response.json({ ...Object.fromEntries(signIns), twilio: false, sendgrid: false, stripe: false, firebase_push: false })
  })
}
