import { useEffect } from 'react'
import { UntilLoaded } from '@/core/loading/lazy-page'
import { matchRoute, useLocation, useRouter } from 'wouter'
import { adminLoginPage as AdminLoginPage, adminRoutes } from '@/admin/admin-routes'
import { AdminLayout } from '@/admin/frame/admin-layout'
import { AdminLoadingSkeleton } from '@/admin/frame/admin-loading-skeleton'
import { dropStaffReads } from '@/core/api/query-client'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { useStaff } from '@/core/session/staff-session'
import { Pages } from '@/pages'

/** The staff console: the sign-in page, or the frame with the page of the address. */
export default function StaffApp() {
  const { isSignedIn } = useStaff()
  const [path] = useLocation()
  const { parser } = useRouter()

  // Once the pages are gone, so that none of them reads anew.
  useEffect(() => {
    if (!isSignedIn) dropStaffReads()
  }, [isSignedIn])

  const isSignInPage = matchRoute(parser, '/admin', path)[0]
  if (!isSignInPage && !adminRoutes.some((route) => matchRoute(parser, route.path, path)[0])) return null
  if (isSignInPage || !isSignedIn) {
    return (
      <ErrorBoundary>
        <UntilLoaded fallback={<AdminLoadingSkeleton />}>
          <AdminLoginPage />
        </UntilLoaded>
      </ErrorBoundary>
    )
  }
  return (
    <AdminLayout>
      <Pages routes={adminRoutes} />
    </AdminLayout>
  )
}
