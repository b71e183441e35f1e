import { useEffect } from 'react'
import { useLocation } from 'wouter'
import { loginPage as LoginPage } from '@/account/account-routes'
import { useAuth } from '@/core/session/auth-provider'
import { isStaffPath } from '@/core/links/staff-path'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { UntilLoaded } from '@/core/loading/lazy-page'
import { SessionLoader } from '@/core/loading/page-loader'
import { UnreachablePage } from '@/core/shell/unreachable-page'
import { usePageFocus } from '@/core/shell/use-page-focus'
import { usePageTitle } from '@/core/shell/use-page-title'
import { useTopOfPage } from '@/core/shell/use-top-of-page'
import { site } from '@/core/site'
import { GuestApp, PlayerApp, StaffApp } from '@/first-page'
import { OnDemand, Pages } from '@/pages'
import { publicRoutes } from '@/routes'

const loadPlayerAppAhead = () => void PlayerApp.preload().catch(() => undefined)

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
  usePageTitle()
  usePageFocus(path, isLoading ? undefined : (user?.id ?? null))

  if (isStaffPath(path)) {
    return (
      <OnDemand key="staff">
        <StaffApp />
      </OnDemand>
    )
  }
  if (isLoading) return <SessionLoader />
  if (user !== null) {
    return (
      <ErrorBoundary key={user.id}>
        <UntilLoaded fallback={<SessionLoader />}>
          <PlayerApp />
        </UntilLoaded>
      </ErrorBoundary>
    )
  }
  if (isPublicPath(path)) return <Pages routes={publicRoutes} />
  // Nobody has refused the token: the player is still signed in.
  if (token !== null) return <UnreachablePage />
  if (path === '/challenges') {
    return (
      <OnDemand key="guest">
        <GuestApp />
      </OnDemand>
    )
  }
  return (
    <OnDemand key="login">
      <SignIn />
    </OnDemand>
  )
}
