import type { Router } from 'express'
import { auth } from './api/auth'
import { live } from './api/live'
import { messageTranslation } from './api/message-translation'
import { money } from './api/money'
import { notifications } from './api/notifications'
import { outbox } from './api/outbox'
import { passwordReset } from './api/password-reset'
import { push } from './api/push'
import { registration } from './api/registration'
import { release } from './api/release'
import { settings } from './api/settings'
import { signInCodes } from './api/sign-in-codes'
import { social } from './api/social'
import { support } from './api/support'
import { uploads } from './api/uploads'
import type { PlatformContext } from './context'

/** Every family of endpoints; each one adds its routes to the router. */
export const families: ((router: Router, context: PlatformContext) => void)[] = [
  auth,
  signInCodes,
  registration,
  passwordReset,
  social,
  settings,
  release,
  money,
  notifications,
  push,
  live,
  outbox,
  uploads,
  support,
  messageTranslation,
]
