/*
 * Answers with the release record from the world's settings, and with a fixed "ok" for health
 * checks.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function release(router: Router, { world }: PlatformContext): void {
  router.get('/api/release', (_request, response) => {
    response.json({ release: world.settings.release })
  })

  router.get('/api/health', (_request, response) => {
    response.json({ status: 'ok' })
  })
}
