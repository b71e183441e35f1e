import { fileURLToPath } from 'node:url'

const moduleOf = (file: string) => fileURLToPath(new URL(`../../src/${file}`, import.meta.url))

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
