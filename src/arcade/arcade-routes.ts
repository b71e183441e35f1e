import type { PageRoute } from '@/core/shell/page-route'

export const arcadeRoutes: readonly PageRoute[] = []
