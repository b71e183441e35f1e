import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { findChromium, findLightChromium } from './tools/find-chromium.mjs'

/** What needs push messages, which the light browser doesn't know. */
const NEEDS_PUSH = /(offline|device-permissions|push)\.spec\.ts/

const browser = (executablePath: string | null) => ({
  launchOptions: {
    executablePath: executablePath ?? undefined,
    // As in people's browsers, only a press opens a window.
    ignoreDefaultArgs: ['--disable-popup-blocking'],
    args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run'],
  },
})

export default defineConfig({
  testDir: 'tests',
  // Several people test at once, each a build of their own.
  outputDir: `test-results/${process.env.CLIENT_DIST ?? 'dist'}`,
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // On a busy machine one of so many can be unlucky; it is named all the same.
  retries: 1,
  // A browser keeps more than one core busy; with more of them, pages wait for each other.
  workers: Math.ceil(availableParallelism() / 2),
  reporter: [['list']],
  // Patience costs nothing where pages are quick, and a machine with three times the load is no fault of theirs.
  timeout: 90_000,
  expect: { timeout: 20_000 },
  projects: [
    { name: 'pages', testIgnore: NEEDS_PUSH, use: browser(findLightChromium()) },
    { name: 'push', testMatch: NEEDS_PUSH, use: browser(findChromium()) },
  ],
  use: {
    browserName: 'chromium',
    locale: 'en-US',
    colorScheme: 'dark',
    viewport: { width: 1280, height: 800 },
    serviceWorkers: 'block',
    trace: 'on-first-retry',
  },
})
