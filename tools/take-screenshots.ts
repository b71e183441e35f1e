import { fileURLToPath } from 'node:url'
import { chromium } from '@playwright/test'
import { startPlatform } from '../platform/start'
import { findChromium } from './find-chromium.mjs'

// An Italian game, ten moves in.
const MOVES =
  'e2e4 e7e5 g1f3 b8c6 f1c4 f8c5 c2c3 g8f6 d2d4 e5d4 c3d4 c5b4 c1d2 b4d2 b1d2 d7d5 e4d5 f6d5 d1b3 c6e7'.split(' ')

const screens = [
  { name: 'mobile', width: 390, height: 844, isMobile: true },
  { name: 'desktop', width: 1920, height: 1080, isMobile: false },
]

const platform = await startPlatform({ client: process.env.CLIENT_DIST ?? 'dist' })
const { player, second } = platform.accounts
const browser = await chromium.launch({ executablePath: findChromium() ?? undefined })

/** The account's own window at the table. */
async function openTable({ userId }: { userId: string }, path: string, screen: (typeof screens)[number]) {
  const { isMobile, width, height } = screen
  const page = await browser.newPage({ baseURL: platform.url, viewport: { width, height }, isMobile, colorScheme: 'dark' })
  const token = platform.world.sessions.start(userId)
  await page.addInitScript((value) => {
    localStorage.setItem('qtm_token', value)
    localStorage.setItem('theme', 'dark')
    localStorage.setItem('jebo_language', 'ar')
  }, token)
  await page.goto(path)
  await page.getByRole('dialog', { name: 'Game starting' }).click()
  return page
}

for (const screen of screens) {
  const session = platform.matches.create({ game: 'chess', players: [player.userId, second.userId], clock: 600 })
  const path = `/game/chess/${session}`
  const [page, opponent] = await Promise.all([openTable(player, path, screen), openTable(second, path, screen)])
  await opponent.getByTestId('input-chat-message').fill('حظاً موفقاً!')
  await opponent.keyboard.press('Enter')
  for (const [index, move] of MOVES.entries()) {
    const mover = index % 2 === 0 ? player : second
    platform.matches.play(session, mover.userId, { from: move.slice(0, 2), to: move.slice(2) })
    platform.world.clock.advance(9000 + 3000 * (index % 4))
  }
  // Until the last piece has arrived and every notice is gone.
  await page.waitForTimeout(6000)
  const file = new URL(`../public/screenshots/jebo-gaming-${screen.name}-screenshot.png`, import.meta.url)
  await page.screenshot({ path: fileURLToPath(file) })
}

await browser.close()
await platform.close()
