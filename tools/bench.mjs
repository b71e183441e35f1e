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

/** Opens an address on a slow phone and tells what was loaded, as gzip packs it, until the element answers. */
async function measure(name, token, testId) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, serviceWorkers: 'block' })
  if (token) await context.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  const bytes = { script: 0, stylesheet: 0 }
  const weighed = []
  page.on('response', (response) => {
    const kind = response.request().resourceType()
    if (kind in bytes) weighed.push(response.body().then((body) => (bytes[kind] += gzipSync(body, { level: 9 }).length)))
  })
  const start = performance.now()
  await page.goto(platform.url)
  await page.getByTestId(testId).click({ trial: true })
  const time = performance.now() - start
  await Promise.all(weighed)
  const kilobytes = (count) => `${(count / 1024).toFixed(1)} KB`
  console.log(`${name}: scripts ${kilobytes(bytes.script)}, styles ${kilobytes(bytes.stylesheet)}, answers after ${time.toFixed(0)} ms`)
  await context.close()
}

console.log(`On a processor slowed ${SLOWER} times:`)
await measure('Sign-in page', null, 'tab-account')
await measure('Signed-in frame', platform.world.sessions.start(platform.accounts.player.userId), 'button-sidebar-toggle')
await browser.close()
await platform.close()
