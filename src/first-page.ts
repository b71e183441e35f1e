import { parse } from 'regexparam'
import { loginPage } from '@/account/account-routes'
import { USER_ADDRESS } from '@/core/access/session-events'
import { readStoredToken } from '@/core/access/stored-token'
import { askEarly } from '@/core/api/early-answers'
import { isStaffPath } from '@/core/links/staff-path'
import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'
import { readFreshUser } from '@/core/session/cached-user'
import { playerRoutes, publicRoutes } from '@/routes'

export const PlayerApp = lazyPage(() => import('@/player-app'))
export const GuestApp = lazyPage(() => import('@/guest-app'))
export const StaffApp = lazyPage(() => import('@/staff-app'))

/** By this the frame writes the balance. */
const FRAME_READS = ['/api/transactions/deposit-config']
/** Which sections are switched off. */
const SETTINGS = '/api/settings/public'
const SIGN_IN_READS = ['/api/auth/settings', '/api/social-platforms']

/** Loads the page that the address names, with its frame, and asks for what they show of the platform's answers. */
export async function loadFirstPage(): Promise<void> {
  const path = location.pathname
  const token = readStoredToken()
  const routeIn = (routes: readonly PageRoute[]) => routes.find((route) => parse(route.path).pattern.test(path))
  if (isStaffPath(path)) return StaffApp.preload()
  askEarly([SETTINGS], null)
  if (token !== null) {
    const route = routeIn(playerRoutes)
    // Who was here within the last minute is known already.
    const userRead = readFreshUser() === null ? [USER_ADDRESS] : []
    askEarly([...userRead, ...FRAME_READS, ...(route?.firstReads ?? [])], token)
    await Promise.all([PlayerApp.preload(), route?.page.preload()])
  } else if (path === '/challenges') await GuestApp.preload()
  else {
    const page = routeIn(publicRoutes)?.page ?? loginPage
    if (page === loginPage) askEarly(SIGN_IN_READS, null)
    await page.preload()
  }
}
