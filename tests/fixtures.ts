import { test as base, expect } from '@playwright/test'
import { type Platform, startPlatform } from '../platform/start'

type Account = keyof Platform['accounts']

interface Fixtures {
  platform: Platform
  /** Puts a session of that account into the page before it opens. */
  signIn: (account?: Exclude<Account, 'staff'>) => Promise<void>
}

export const test = base.extend<Fixtures>({
  platform: async ({}, use) => {
    const platform = await startPlatform({ client: process.env.CLIENT_DIST ?? 'dist' })
    await use(platform)
    await platform.close()
  },
  // A blocked worker still looks like one; a browser without workers doesn't.
  context: async ({ context, serviceWorkers }, use) => {
    if (serviceWorkers === 'block') await context.addInitScript(() => Reflect.deleteProperty(Navigator.prototype, 'serviceWorker'))
    await use(context)
  },
  baseURL: async ({ platform }, use) => use(platform.url),
  signIn: async ({ page, platform }, use) => {
    await use(async (account = 'player') => {
      const { accountId, password } = platform.accounts[account]
      const answer = await page.request.post('/api/auth/login-by-account', { data: { accountId, password } })
      const { token } = await answer.json()
      await page.addInitScript((value) => {
        // Frames get this script too, and some may not touch storage.
        if (self !== top || sessionStorage.getItem('test-signed-in')) return
        sessionStorage.setItem('test-signed-in', 'yes')
        localStorage.setItem('qtm_token', value)
      }, token)
    })
  },
})

/** Waits until pages of that user hear what the platform pushes; a page with a socket of its own adds one to the frame's. */
export async function connected(platform: Platform, user = 'omar_nasser', connections = 1): Promise<void> {
  await expect.poll(() => platform.push(user, { type: 'hello' })).toBeGreaterThanOrEqual(connections)
}

export { expect }
