import type { Router } from 'express'
import { accountSettings } from './account-settings/endpoints'
import { catalogue } from './catalogue/endpoints'
import { challenges } from './challenges/endpoints'
import { chat } from './chat/endpoints'
import { rankings } from './competition/rankings'
import { tournaments } from './competition/tournaments'
import { complaints } from './complaints/endpoints'
import type { PlatformContext } from './context'
import { externalGames } from './external-games/endpoints'
import { friends } from './friends/endpoints'
import { gifts } from './gifts/endpoints'
import { live } from './live/endpoints'
import { outboxPage } from './live/outbox-page'
import { matchmaking } from './matchmaking/endpoints'
import { notifications } from './notifications/endpoints'
import { push } from './notifications/push'
import { release } from './settings/release'
import { settings } from './settings/endpoints'
import { players } from './players/endpoints'
import { rewards } from './rewards/endpoints'
import { auth } from './sign-in/auth'
import { passwordReset } from './sign-in/password-reset'
import { registration } from './sign-in/registration'
import { signInCodes } from './sign-in/sign-in-codes'
import { social } from './sign-in/social'
import { support } from './support/endpoints'
import { disputes } from './trading/dispute-endpoints'
import { trading } from './trading/endpoints'
import { tradingSettings } from './trading-settings/endpoints'
import { messageTranslation } from './translation/endpoints'
import { uploads } from './uploads/endpoints'
import { users } from './users/endpoints'
import { coins } from './wallet/coin-endpoints'
import { wallet } from './wallet/endpoints'

/** Every family of endpoints; each one adds its routes to the router. The first address that fits wins. */
export const families: ((router: Router, context: PlatformContext) => void)[] = [
  accountSettings,
  auth,
  signInCodes,
  registration,
  passwordReset,
  social,
  settings,
  release,
  wallet,
  coins,
  notifications,
  push,
  support,
  messageTranslation,
  chat,
  uploads,
  live,
  outboxPage,
  challenges,
  matchmaking,
  catalogue,
  externalGames,
  gifts,
  trading,
  disputes,
  tradingSettings,
  players,
  tournaments,
  rankings,
  rewards,
  complaints,
  friends,
  // Last, since "/api/users/:id" fits many addresses.
  users,
]
