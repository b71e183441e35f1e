import type { PageRoute } from '@/core/shell/page-route'

export const messagingRoutes: readonly PageRoute[] = []
