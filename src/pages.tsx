import { type ReactNode } from 'react'
import { UntilLoaded } from '@/core/loading/lazy-page'
import { Route, Switch, useLocation } from 'wouter'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { PageLoader } from '@/core/loading/page-loader'
import type { PageRoute } from '@/core/loading/page-route'

export function OnDemand({ children }: { children: ReactNode }) {
  const [path] = useLocation()
  return (
    <ErrorBoundary address={path}>
      <UntilLoaded fallback={<PageLoader />}>{children}</UntilLoaded>
    </ErrorBoundary>
  )
}

/** The page of the first pattern that fits the address, mounted anew for every path so that no record's form serves another. */
export function Pages({ routes, otherwise }: { routes: readonly PageRoute[]; otherwise?: ReactNode }) {
  const [address] = useLocation()
  return (
    <Switch>
      {routes.map(({ path, page: Page }) => (
        <Route key={path} path={path}>
          <OnDemand key={address}>
            <Page />
          </OnDemand>
        </Route>
      ))}
      <Route>{otherwise}</Route>
    </Switch>
  )
}
