import { NotFoundPage } from '@/core/shell/not-found-page'
import { PublicLayout } from '@/core/shell/public-layout'
import { Pages } from '@/pages'
import { guestRoutes } from '@/routes'

/** The challenges as a visitor sees them. */
export default function GuestApp() {
  return (
    <PublicLayout>
      <Pages routes={guestRoutes} otherwise={<NotFoundPage />} />
    </PublicLayout>
  )
}
