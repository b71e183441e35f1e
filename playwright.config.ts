import { defineConfig } from '@playwright/test'
import { findChromium } from './tools/find-chromium.mjs'

export default defineConfig({
  testDir: 'tests',
  // Several people test at once, each a build of their own.
  outputDir: `test-results/${process.env.CLIENT_DIST ?? 'dist'}`,
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  retries: process.env.CI ? 1 : 0,
  workers: 6,
  reporter: [['list']],
  timeout: 45_000,
  expect: { timeout: 10_000 },
  use: {
    browserName: 'chromium',
    launchOptions: {
      executablePath: findChromium() ?? undefined,
      // As in people's browsers, only a press opens a window.
      ignoreDefaultArgs: ['--disable-popup-blocking'],
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run'],
    },
    locale: 'en-US',
    colorScheme: 'dark',
    viewport: { width: 1280, height: 800 },
    serviceWorkers: 'block',
    trace: 'retain-on-failure',
  },
})
