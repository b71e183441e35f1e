import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { contacts } from './contacts'
import { devices } from './devices'
import { passwords } from './passwords'
import { places } from './places'
import { preferences } from './preferences'
import { profile } from './profile'
import { twoFactor } from './two-factor'

/** What a player changes about the account itself. Stands first, since it notes from where every request comes. */
export function accountSettings(router: Router, context: PlatformContext): void {
  for (const addRoutes of [devices, profile, contacts, preferences, places, passwords, twoFactor]) addRoutes(router, context)
}
