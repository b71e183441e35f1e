import { queryClient } from '@/core/api/query-client'
import { markRead } from '@/core/notifications/refresh-notifications'
import { isFromPlayer, readNotifications, type UserNotification } from '@/core/notifications/user-notification'
import { numberOf, recordOf } from '@/core/records/read-values'

let conversationInSight: () => string | null = () => null

/** The chat says whose messages somebody is looking at on this device. */
export function followConversation(inSight: () => string | null): void {
  conversationInSight = inSight
}

const isFrom = (notification: UserNotification, playerId: string | null) =>
  isFromPlayer(notification) && String(notification.metadata.senderId) === playerId

export const isBeingRead = (notification: UserNotification): boolean => isFrom(notification, conversationInSight())

async function readNews(isMeant: (notification: UserNotification) => boolean, limit = 50): Promise<void> {
  const answer = await queryClient.fetchQuery({ queryKey: ['/api/notifications', { limit }] }).catch(() => [])
  for (const notification of readNotifications(answer)) if (isMeant(notification)) markRead(notification)
}

/** Whoever reads a conversation has read that player's news, and no other player's; whoever opens the chat, the platform's own. */
export async function readNewsOf(playerId: string | null): Promise<void> {
  const answer = await queryClient.fetchQuery({ queryKey: ['/api/notifications/section-counts'] }).catch(() => undefined)
  if (numberOf(recordOf(recordOf(answer).counts).chat) === 0) return
  // A friend may have written before sixty other notifications.
  await readNews((each) => (isFromPlayer(each) ? isFrom(each, playerId) : /^\/chat\b/.test(each.link)), 1000)
}

/** Opening a match marks its notifications as read. */
export const readNewsOfMatch = (id: string) => readNews(({ link }) => link === `/challenge/${id}/play`)
