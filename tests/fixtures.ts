import { test as base, expect, type Locator, type Page } from '@playwright/test'
import { type Platform, startPlatform } from '../platform/start'

type Account = keyof Platform['accounts']
type StaffAccount = Extract<Account, `staff${string}`>

interface Fixtures {
  platform: Platform
  /** Puts a session of that account into the page before it opens. */
  signIn: (account?: Exclude<Account, StaffAccount>) => Promise<void>
  /** Puts a session of that member of staff into the page before it opens. */
  signInStaff: (account?: StaffAccount) => Promise<void>
}

export const test = base.extend<Fixtures>({
  platform: async ({}, use) => {
    const platform = await startPlatform({ client: process.env.CLIENT_DIST ?? 'dist' })
    await use(platform)
    await platform.close()
  },
  // A blocked worker still looks like one; a browser without workers doesn't.
  context: async ({ context, serviceWorkers }, use) => {
    if (serviceWorkers === 'block')
      await context.addInitScript(() => Reflect.deleteProperty(Navigator.prototype, 'serviceWorker'))
    await use(context)
  },
  page: async ({ page }, use) => {
    // A dialog that closes takes its entry out of the history, which stops a visit that begins meanwhile.
    const settled = () => page.waitForFunction(() => !history.state?.layers, undefined, { timeout: 600 }).catch(() => undefined)
    const goto = page.goto.bind(page)
    const reload = page.reload.bind(page)
    page.goto = async (...visit) => {
      await settled()
      return goto(...visit)
    }
    page.reload = async (...options) => {
      await settled()
      return reload(...options)
    }
    await use(page)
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
  signInStaff: async ({ page, platform }, use) => {
    await use(async (account = 'staff') => {
      const token = platform.world.staffSessions.start(platform.accounts[account].userId)
      await page.addInitScript((value) => {
        if (self !== top || sessionStorage.getItem('test-staff-signed-in')) return
        sessionStorage.setItem('test-staff-signed-in', 'yes')
        localStorage.setItem('adminToken', value)
      }, token)
    })
  },
})

/** Waits until pages of that user hear what the platform pushes; a page with a socket of its own adds one to the frame's. */
export async function connected(platform: Platform, user = 'omar_nasser', connections = 1): Promise<void> {
  await expect.poll(() => platform.push(user, { type: 'hello' })).toBeGreaterThanOrEqual(connections)
}

/** For large files, which are made in the page: sent there, they would keep a busy machine for many seconds. */
export const chooseLargeFile = (field: Locator, size: number, name = 'large.png', type = 'image/png') =>
  field.evaluate(
    (input: HTMLInputElement, [bytes, ...details]) => {
      const chosen = new DataTransfer()
      chosen.items.add(new File([new Uint8Array(bytes)], details[0], { type: details[1] }))
      input.files = chosen.files
      input.dispatchEvent(new Event('change', { bubbles: true }))
    },
    [size, name, type] as const,
  )

/** Presses on what stands in the middle of that part, or in the page's corner beside it, in the moment in which it appears. */
export const pressAsItAppears = (page: Page, part: string, beside = false) =>
  page.evaluate(
    ([selector, isBeside]) =>
      new Promise<void>((pressed) => {
        const look = () => {
          const box = document.querySelector(selector)?.getBoundingClientRect()
          if (!box?.width) return requestAnimationFrame(look)
          const [clientX, clientY] = isBeside ? [5, 5] : [box.x + box.width / 2, box.y + box.height / 2]
          const target = document.elementFromPoint(clientX, clientY)
          const press = { bubbles: true, cancelable: true, detail: 1, clientX, clientY }
          target?.dispatchEvent(new PointerEvent('pointerdown', { ...press, pointerType: 'mouse' }))
          for (const type of ['mousedown', 'mouseup', 'click']) target?.dispatchEvent(new MouseEvent(type, press))
          return pressed()
        }
        look()
      }),
    [part, beside] as const,
  )

export { expect }
