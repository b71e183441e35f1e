import { writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { type BrowserContextOptions, chromium } from '@playwright/test'
import { startPlatform } from '../platform/start'
import { findChromium } from './find-chromium.mjs'

// An Italian game, ten moves in.
const MOVES =
  'e2e4 e7e5 g1f3 b8c6 f1c4 f8c5 c2c3 g8f6 d2d4 e5d4 c3d4 c5b4 c1d2 b4d2 b1d2 d7d5 e4d5 f6d5 d1b3 c6e7'.split(' ')

const storeScreens = {
  mobile: { viewport: { width: 390, height: 844 }, isMobile: true },
  desktop: { viewport: { width: 1920, height: 1080 } },
}
const phone = { viewport: { width: 360, height: 720 }, isMobile: true, deviceScaleFactor: 1.5 }

const platform = await startPlatform({ client: process.env.CLIENT_DIST ?? 'dist' })
const { player, second, staff } = platform.accounts
const browser = await chromium.launch({ executablePath: findChromium() ?? undefined })

/** A dark window of its own, with these values in the page's storage. */
async function openPage(path: string, screen: BrowserContextOptions, stored: object) {
  const page = await browser.newPage({ baseURL: platform.url, colorScheme: 'dark', ...screen })
  await page.addInitScript((values) => Object.assign(localStorage, values), { theme: 'dark', ...stored })
  await page.goto(path)
  return page
}

/** For the app stores and the installation: a match in Arabic, on a phone and wide. */
async function drawStorePictures() {
  for (const [name, screen] of Object.entries(storeScreens)) {
    const session = platform.matches.create({ game: 'chess', players: [player.userId, second.userId], clock: 600 })
    const openTable = async ({ userId }: { userId: string }) => {
      const stored = { qtm_token: platform.world.sessions.start(userId), jebo_language: 'ar' }
      const page = await openPage(`/game/chess/${session}`, screen, stored)
      await page.getByRole('dialog', { name: 'Game starting' }).click()
      return page
    }
    const [page, opponent] = await Promise.all([openTable(player), openTable(second)])
    await opponent.getByTestId('input-chat-message').fill('حظاً موفقاً!')
    await opponent.keyboard.press('Enter')
    for (const [index, move] of MOVES.entries()) {
      const mover = index % 2 === 0 ? player : second
      platform.matches.play(session, mover.userId, { from: move.slice(0, 2), to: move.slice(2) })
      platform.world.clock.advance(9000 + 3000 * (index % 4))
    }
    // Until the last piece has arrived and every notice is gone.
    await page.waitForTimeout(6000)
    const file = new URL(`../public/screenshots/jebo-gaming-${name}-screenshot.png`, import.meta.url)
    await page.screenshot({ path: fileURLToPath(file) })
  }
}

/** For the README: a player's home page, a match and the staff's queue of payments, side by side. */
async function drawReadmePicture() {
  const { world } = platform
  // The opponent in this match. Her name is written in Arabic, and the picture is in English.
  Object.assign(world.users.get(world.idOf('huda_kassem'))!, { nickname: 'Huda' })
  const stored = { qtm_token: world.sessions.start(player.userId), adminToken: world.staffSessions.start(staff.userId) }
  const images: string[] = []
  for (const path of ['/', '/challenge/c-play/play', '/admin/transactions']) {
    const page = await openPage(path, phone, stored)
    await page.waitForTimeout(3000)
    images.push(`<img src="data:image/png;base64,${(await page.screenshot()).toString('base64')}">`)
  }
  const page = await browser.newPage({ viewport: { width: 1200, height: 780 } })
  await page.setContent(`${images.join('')}<style>
    body { margin: 0; height: 100vh; display: flex; justify-content: space-evenly; align-items: center; background: #27334d }
    img { width: ${phone.viewport.width}px; border-radius: 24px }
  </style>`)
  const clip = { x: 0, y: 0, width: 1200, height: 780, scale: phone.deviceScaleFactor }
  const devtools = await page.context().newCDPSession(page)
  const { data } = await devtools.send('Page.captureScreenshot', { format: 'webp', quality: 85, clip })
  await writeFile(new URL('../docs/client.webp', import.meta.url), data, 'base64')
}

// "npx tsx tools/take-screenshots.ts readme" draws the README's picture; without "readme" it draws the stores'.
await (process.argv[2] === 'readme' ? drawReadmePicture() : drawStorePictures())

await browser.close()
await platform.close()
