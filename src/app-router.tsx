import { Suspense, useEffect } from 'react'
import { useLocation } from 'wouter'
import { loginPage as LoginPage } from '@/account/account-routes'
import { useAuth } from '@/core/session/auth-provider'
import { isStaffPath } from '@/core/links/staff-path'
import { readStoredToken } from '@/core/session/stored-token'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { lazyPage } from '@/core/loading/lazy-page'
import { SessionLoader } from '@/core/loading/page-loader'
import { UnreachablePage } from '@/core/shell/unreachable-page'
import { useTopOfPage } from '@/core/shell/use-top-of-page'
import { site } from '@/core/site'
import { OnDemand, Pages } from '@/pages'
import { publicRoutes } from '@/routes'

const PlayerApp = lazyPage(() => import('@/player-app'))
const GuestApp = lazyPage(() => import('@/guest-app'))
const StaffApp = lazyPage(() => import('@/staff-app'))

const loadPlayerAppAhead = () => void PlayerApp.preload().catch(() => undefined)

// A returning player's frame loads while the session is restored.
if (readStoredToken() !== null) loadPlayerAppAhead()

function useCanonicalLink(path: string): void {
  useEffect(() => {
    const link = document.querySelector<HTMLLinkElement>('link[rel="canonical"]')
    if (link !== null) link.href = site.origin + path
  }, [path])
}

const isPublicPath = (path: string) => path === '/terms' || path === '/privacy' || path.startsWith('/auth/callback')

/** The frame follows while the visitor fills in the form. */
function SignIn() {
  useEffect(() => {
    const timer = setTimeout(loadPlayerAppAhead, 2000)
    return () => clearTimeout(timer)
  }, [])
  return <LoginPage />
}

/** Which frame and which page an address shows. */
export function AppRouter() {
  const { user, token, isLoading } = useAuth()
  const [path] = useLocation()
  useCanonicalLink(path)
  useTopOfPage(path)

  if (isStaffPath(path)) {
    return (
      <OnDemand key="staff">
        <StaffApp />
      </OnDemand>
    )
  }
  if (path === '/challenges' && user === null) {
    return (
      <OnDemand key="guest">
        <GuestApp />
      </OnDemand>
    )
  }
  if (isLoading) return <SessionLoader />
  if (user !== null) {
    return (
      <ErrorBoundary key={user.id}>
        <Suspense fallback={<SessionLoader />}>
          <PlayerApp />
        </Suspense>
      </ErrorBoundary>
    )
  }
  if (isPublicPath(path)) return <Pages routes={publicRoutes} />
  // A token that nobody has refused: the player is still signed in.
  if (token !== null) return <UnreachablePage />
  return (
    <OnDemand key="login">
      <SignIn />
    </OnDemand>
  )
}
