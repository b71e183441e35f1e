/*
 * Ties five messaging addresses to pages whose modules load through dynamic imports. The list is
 * spread into `playerRoutes`, where the first pattern that fits wins.
 */
import { lazyPage } from '@/core/loading/lazy-page'
import type { PageRoute } from '@/core/loading/page-route'

/**
 * `PlayerApp` looks for the path '/chat' literally and hands its page on separately; under another
 * path that value would become null.
 */
export const messagingRoutes: readonly PageRoute[] = [
  {
    path: '/chat',
    page: lazyPage(() => import('@/messaging/chat/chat-page')),
    ahead: true,
    example: '/chat?user=u-201',
    firstReads: [
      '/api/chat/settings',
      '/api/chat/conversations',
      '/api/chat/pin/status',
      '/api/chat/media/status',
      '/api/chat/auto-delete/status',
    ],
  },
  { path: '/friends', page: lazyPage(() => import('@/messaging/friends/friends-page')), ahead: true },
  { path: '/notifications', page: lazyPage(() => import('@/messaging/inbox/notifications-page')), ahead: true },
  { path: '/complaints', page: lazyPage(() => import('@/messaging/complaints/complaints-page')), ahead: true },
  { path: '/support', page: lazyPage(() => import('@/messaging/contacts/support-page')), ahead: true },
]
