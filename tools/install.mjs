import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { findChromium, findLightChromium } from './find-chromium.mjs'

export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32', ...options })
  if (error) throw error
  if (status !== 0) process.exit(status ?? 1)
}

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const installed = 'node_modules/.package-lock.json'
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs) return
  run('npm', ['ci', '--no-audit', '--no-fund'])
}

/** Another installation may hold the system's packages: it is waited for. */
function apt(...args) {
  const options = { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
  const patient = ['-o', 'DPkg::Lock::Timeout=600', ...args]
  for (let tries = 12; tries > 0; tries--) {
    if (spawnSync('apt-get', patient, { stdio: 'inherit', ...options }).status === 0) return
    spawnSync('sleep', ['5'])
  }
  run('apt-get', patient, options)
}

/** The browser tests need Chromium: on Debian it comes from the system's packages. */
export function installChromium() {
  const chromium = findChromium()
  if (process.env.CHROMIUM || (chromium !== null && findLightChromium() !== chromium)) return
  const canInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (!canInstall) {
    if (chromium !== null) return
    console.error('The browser tests need Chromium. Install it (Debian: apt-get install chromium) or name it in CHROMIUM.')
    process.exit(1)
  }
  apt('update')
  apt('install', '-y', '--no-install-recommends', 'chromium', 'chromium-headless-shell', 'fonts-noto-core')
}
