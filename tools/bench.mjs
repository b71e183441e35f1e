/*
 * Builds the client, starts the platform with it and prints how long a slowed, phone-sized browser
 * takes to load a page, draw a chess move, drag a piece and approve a withdrawal. The measurements
 * share one browser and one platform, but each opens a context of its own, so none finds storage
 * left by another. Sessions and accounts are put straight into the platform's world. The added
 * accounts stay there, so that measurement comes last.
 */
import { gzipSync } from 'node:zlib'
import { chromium } from '@playwright/test'
import { tsImport } from 'tsx/esm/api'
import { findChromium } from './find-chromium.mjs'
import { installChromium, installPackages, run } from './install.mjs'

const SLOWER = 4

installPackages()
installChromium()
run('npx', ['vite', 'build', '--logLevel', 'warn'])
const { startPlatform } = await tsImport('../platform/start.ts', import.meta.url)
const platform = await startPlatform({ client: 'dist' })
const browser = await chromium.launch({ executablePath: findChromium() })

async function openSlowPhone(token) {
  // A blocked service worker can't answer from its cache, so files come over the network as on a
  // first visit.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, serviceWorkers: 'block' })
  // An init script runs before the page's own, so the client already finds the token when it
  // starts.
  if (token) await context.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return page
}

/** What had to be loaded, as gzip packs it, and the time until the element stood there. */
async function measure(name, token, testId) {
  const page = await openSlowPhone(token)
  // Looks once a frame inside the page, so the time of asking from here isn't measured.
  // performance.now() counts from the start of the navigation, so its value is the loading time
  // itself.
  await page.addInitScript((id) => {
    const watch = () => {
      if (document.querySelector(`[data-testid="${id}"]`)) window.answeredAt = performance.now()
      else requestAnimationFrame(watch)
    }
    watch()
  }, testId)
  await page.goto(platform.url)
  await page.waitForFunction(() => window.answeredAt > 0)
  // With an answer at 900 ms, a file that ended at 850 counts and one that ended at 950 doesn't.
  const [time, loaded] = await page.evaluate(() => [
    window.answeredAt,
    performance.getEntriesByType('resource').filter(({ responseEnd }) => responseEnd < window.answeredAt).map((entry) => entry.name),
  ])
  const weigh = async (ending) => {
    // Fetched again and packed here, so the size doesn't depend on how the server compresses. 2048
    // packed bytes read "2.0 KB".
    const bodies = await Promise.all(loaded.filter((url) => url.endsWith(ending)).map(async (url) => (await fetch(url)).arrayBuffer()))
    const bytes = bodies.reduce((sum, body) => sum + gzipSync(body, { level: 9 }).length, 0)
    return `${(bytes / 1024).toFixed(1)} KB`
  }
  console.log(`${name}: scripts ${await weigh('.js')}, styles ${await weigh('.css')}, answers after ${time.toFixed(0)} ms`)
  await page.context().close()
}

/** How long a chess move takes from the press to the drawn piece, and the longest frame while a piece is dragged. */
async function measureChess(token) {
  const page = await openSlowPhone(token)
  await page.goto(`${platform.url}/game/chess/chess-demo`)
  await page.getByRole('dialog', { name: 'Game starting' }).click()
  const square = (name) => page.getByTestId(`square-${name}`)
  await square('e2').click()
  // Not awaited yet: the promise settles after the press further down, so waiting here would never
  // end.
  const drawn = page.evaluate(
    () =>
      new Promise((resolve) => {
        const target = document.querySelector('[data-testid="square-e4"]')
        const empty = target.getAttribute('aria-label')
        let pressed = 0
        // The event's own time is when the press happened, so a wait for a busy page counts too.
        target.addEventListener('pointerdown', (event) => (pressed = event.timeStamp), { capture: true })
        new MutationObserver(() => {
          if (pressed === 0 || target.getAttribute('aria-label') === empty) return
          // A frame callback runs before its frame is painted and the timeout after it, so the
          // drawing is counted.
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - pressed)))
        }).observe(target, { attributes: true })
      }),
  )
  // Released only then, so that the server's answer isn't measured with it.
  await square('e4').hover()
  await page.mouse.down()
  console.log(`Chess move: drawn ${(await drawn).toFixed(0)} ms after the press`)
  await page.mouse.up()

  const from = await square('d2').boundingBox()
  await page.mouse.move(from.x + 20, from.y + 20)
  await page.mouse.down()
  await page.evaluate(() => {
    window.longestFrame = 0
    let last = performance.now()
    const watch = (now) => {
      // Frames at 100, 116 and 180 ms give 64.
      window.longestFrame = Math.max(window.longestFrame, now - last)
      last = now
      requestAnimationFrame(watch)
    }
    requestAnimationFrame(watch)
  })
  await page.mouse.move(from.x + 20, from.y - 150, { steps: 60 })
  console.log(`Dragged piece: longest frame ${(await page.evaluate(() => window.longestFrame)).toFixed(1)} ms`)
  await page.context().close()
}

/** A withdrawal, which looks at its player once more, on a platform with that many accounts. */
async function measureApproval(accounts) {
  const { world } = platform
  const player = world.users.get(platform.accounts.second.userId)
  for (let number = 1; number <= accounts; number += 1) {
    const id = `bench-${number}`
    // A shallow copy with its own names and number: the first gets 50000001, and anything nested
    // is shared with the copied player.
    world.users.set(id, { ...player, id, username: id, email: `${id}@example.com`, accountId: String(50_000_000 + number) })
  }
  const page = await openSlowPhone()
  const token = world.staffSessions.start(platform.accounts.staff.userId)
  await page.addInitScript((value) => localStorage.setItem('adminToken', value), token)
  await page.goto(`${platform.url}/admin/transactions`)
  const approve = page.getByTestId('approve-transaction-tx-6')
  await approve.scrollIntoViewIfNeeded()
  await page.waitForLoadState('networkidle')
  // Taken outside the page once loading is over, so it spans the click, the server's answer and
  // the notice.
  const start = performance.now()
  await approve.click()
  await page.getByText('Transaction approved').waitFor()
  console.log(`"Approve" with ${accounts} accounts: told after ${(performance.now() - start).toFixed(0)} ms`)
  await page.context().close()
}

console.log(`On a processor slowed ${SLOWER} times:`)
const token = platform.world.sessions.start(platform.accounts.player.userId)
await measure('Sign-in page', null, 'tab-account')
await measure('Signed-in frame', token, 'button-sidebar-toggle')
await measureChess(token)
await measureApproval(30_000)
await browser.close()
await platform.close()
