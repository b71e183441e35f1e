import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

/** A page in the players' frame, for players who are administrators; the console's rows stay out of that frame. */
export const announcementRoutes: readonly PageRoute[] = [
  { path: '/admin/announcements', page: lazyPage(() => import('@/admin/platform/announcements/announcements-admin-page')) },
]
