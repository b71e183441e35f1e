import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffIntegrations(router: Router, { world, requireStaff }: PlatformContext): void {
  router.get('/api/admin/integrations/status', (request, response) => {
    requireStaff(request)
    const signIns = world.settings.socialPlatforms.filter(({ isEnabled }) => isEnabled).map(({ name }) => [`${name}_oauth`, true])
    // Messages go to the outbox, so neither sender of them is set up.
    response.json({ ...Object.fromEntries(signIns), twilio: false, sendgrid: false, stripe: false, firebase_push: false })
  })
}
