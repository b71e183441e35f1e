import { type ReactNode, Suspense, useEffect } from 'react'
import { Route, Switch, useLocation } from 'wouter'
import { useAuth } from '@/core/session/auth-provider'
import { AppLayout } from '@/core/shell/app-layout'
import { ErrorBoundary } from '@/core/shell/error-boundary'
import { NotFoundPage } from '@/core/shell/not-found-page'
import { PageLoader, SessionLoader } from '@/core/shell/page-loader'
import { type PageModules, PageModulesContext } from '@/core/shell/page-modules'
import { PublicLayout } from '@/core/shell/public-layout'
import { site } from '@/core/site'
import { guestRoutes, loginPage as LoginPage, type PageRoute, playerRoutes, publicRoutes, staffRoutes } from '@/routes'

const LOADED_AHEAD = [
  '/',
  '/wallet',
  '/challenges',
  '/games',
  '/p2p',
  '/friends',
  '/chat',
  '/multiplayer',
  '/free',
  '/transactions',
  '/complaints',
  '/support',
  '/settings',
]

const pageModules: PageModules = {
  chat: playerRoutes.find(({ path }) => path === '/chat')?.page ?? null,
  ahead: new Map(playerRoutes.filter(({ path }) => LOADED_AHEAD.includes(path)).map(({ path, page }) => [path, page])),
}

function OnDemand({ children }: { children: ReactNode }) {
  return (
    <ErrorBoundary>
      <Suspense fallback={<PageLoader />}>{children}</Suspense>
    </ErrorBoundary>
  )
}

function Pages({ routes, otherwise }: { routes: readonly PageRoute[]; otherwise?: ReactNode }) {
  return (
    <Switch>
      {routes.map(({ path, page: Page }) => (
        <Route key={path} path={path}>
          <OnDemand key={path}>
            <Page />
          </OnDemand>
        </Route>
      ))}
      <Route>{otherwise}</Route>
    </Switch>
  )
}

function useCanonicalLink(path: string): void {
  useEffect(() => {
    const link = document.querySelector<HTMLLinkElement>('link[rel="canonical"]')
    if (link !== null) link.href = site.origin + path
  }, [path])
}

const isStaffPath = (path: string) => path.startsWith('/admin') && path !== '/admin/announcements'
const isPublicPath = (path: string) => path === '/terms' || path === '/privacy' || path.startsWith('/auth/callback')

/** Which frame and which page an address shows. */
export function AppRouter() {
  const { user, isLoading } = useAuth()
  const [path] = useLocation()
  useCanonicalLink(path)

  if (isStaffPath(path)) return <Pages routes={staffRoutes} />
  if (path === '/challenges' && user === null) {
    return (
      <PublicLayout>
        <Pages routes={guestRoutes} otherwise={<NotFoundPage />} />
      </PublicLayout>
    )
  }
  if (isLoading) return <SessionLoader />
  if (user !== null) {
    return (
      <PageModulesContext value={pageModules}>
        <AppLayout key={user.id}>
          <Pages routes={playerRoutes} otherwise={<NotFoundPage />} />
        </AppLayout>
      </PageModulesContext>
    )
  }
  if (isPublicPath(path)) return <Pages routes={publicRoutes} />
  return (
    <OnDemand key="login">
      <LoginPage />
    </OnDemand>
  )
}
