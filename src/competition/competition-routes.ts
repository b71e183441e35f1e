import type { PageRoute } from '@/core/shell/page-route'

export const competitionRoutes: readonly PageRoute[] = []
