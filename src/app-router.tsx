import { useDeferredValue, useEffect } from 'react'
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

/** The frame follows while the visitor fills in the form, which stands still until it is drawn. */
function SignIn({ isDone }: { isDone: boolean }) {
  useEffect(() => {
    const timer = setTimeout(loadPlayerAppAhead, 2000)
    return () => clearTimeout(timer)
  }, [])
  return (
    <div className="contents" inert={isDone}>
      <LoginPage />
    </div>
  )
}

/** Which frame and which page an address shows. */
export function AppRouter() {
  const { user, token, isLoading } = useAuth()
  // A token that nobody has refused: the player is still signed in.
  const due = isLoading ? 'loading' : user !== null ? 'inside' : token !== null ? 'unreachable' : 'outside'
  // The frame is drawn in slices, between which a slow phone answers; who leaves is gone at once.
  const drawn = useDeferredValue(due)
  const shown = due === 'inside' ? drawn : due
  const [path] = useLocation()
  useCanonicalLink(path)
  useTopOfPage(path)
  usePageTitle()
  usePageFocus(path)

  if (isStaffPath(path)) {
    return (
      <OnDemand key="staff">
        <StaffApp />
      </OnDemand>
    )
  }
  if (path === '/challenges' && due === 'outside') {
    return (
      <OnDemand key="guest">
        <GuestApp />
      </OnDemand>
    )
  }
  if (shown === 'loading') return <SessionLoader />
  if (shown === 'inside' && user !== null) {
    return (
      <ErrorBoundary key={user.id}>
        <UntilLoaded fallback={<SessionLoader />}>
          <PlayerApp />
        </UntilLoaded>
      </ErrorBoundary>
    )
  }
  if (isPublicPath(path)) return <Pages routes={publicRoutes} />
  if (shown === 'unreachable') return <UnreachablePage />
  return (
    <OnDemand key="login">
      <SignIn isDone={user !== null} />
    </OnDemand>
  )
}
