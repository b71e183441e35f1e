import type { PageRoute } from '@/core/shell/page-route'

export const matchesRoutes: readonly PageRoute[] = []
