import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

/** A module that was moved would be left out without a word, and every start would be slower. */
function moduleOf(file: string): string {
  const path = fileURLToPath(new URL(`../../src/${file}`, import.meta.url))
  if (!existsSync(path)) throw new Error(`${path} is gone: tools/build/start-modules.ts names what a start loads.`)
  return path
}

/** What draws every page: the providers, React, the styles. */
export const CLIENT = moduleOf('client.tsx')
export const SIGN_IN = moduleOf('account/sign-in/login-page.tsx')
export const FRAME = moduleOf('player-app.tsx')
export const CHALLENGES = moduleOf('challenges/challenges-page.tsx')
/** The pages that a start most often opens. */
export const FIRST_PAGES = [
  CHALLENGES,
  moduleOf('competition/home/dashboard-page.tsx'),
  moduleOf('competition/games/games-catalog-page.tsx'),
  moduleOf('wallet/wallet-page.tsx'),
  moduleOf('trading/trading-page.tsx'),
  moduleOf('messaging/chat/chat-page.tsx'),
]
