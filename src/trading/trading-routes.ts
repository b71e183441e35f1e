import type { PageRoute } from '@/core/shell/page-route'

export const tradingRoutes: readonly PageRoute[] = []
