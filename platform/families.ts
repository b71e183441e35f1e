import type { Router } from 'express'
import { catalogue } from './catalogue/endpoints'
import { challenges } from './challenges/endpoints'
import type { PlatformContext } from './context'
import { gifts } from './gifts/endpoints'
import { live } from './live/endpoints'
import { outboxPage } from './live/outbox-page'
import { matchmaking } from './matchmaking/endpoints'
import { notifications } from './notifications/endpoints'
import { push } from './notifications/push'
import { release } from './settings/release'
import { settings } from './settings/endpoints'
import { auth } from './sign-in/auth'
import { passwordReset } from './sign-in/password-reset'
import { registration } from './sign-in/registration'
import { signInCodes } from './sign-in/sign-in-codes'
import { social } from './sign-in/social'
import { support } from './support/endpoints'
import { messageTranslation } from './translation/endpoints'
import { uploads } from './uploads/endpoints'
import { users } from './users/endpoints'
import { coins } from './wallet/coin-endpoints'
import { wallet } from './wallet/endpoints'
import { walletNeighbours } from './wallet/neighbours'

/** Every family of endpoints; each one adds its routes to the router. The first address that fits wins. */
export const families: ((router: Router, context: PlatformContext) => void)[] = [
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
  uploads,
  live,
  outboxPage,
  challenges,
  matchmaking,
  catalogue,
  gifts,
  walletNeighbours,
  // Last, since "/api/users/:id" fits many addresses.
  users,
]
