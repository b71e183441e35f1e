import { queryClient } from '@/core/api/query-client'
import { markRead } from '@/core/notifications/refresh-notifications'
import { isFromPlayer, readNotifications, type UserNotification } from '@/core/notifications/user-notification'

let conversationInSight: () => string | null = () => null

/** The chat says whose messages somebody is looking at on this device. */
export function followConversation(inSight: () => string | null): void {
  conversationInSight = inSight
}

const isFrom = (notification: UserNotification, playerId: string | null) =>
  isFromPlayer(notification) && String(notification.metadata.senderId) === playerId

export const isBeingRead = (notification: UserNotification): boolean => isFrom(notification, conversationInSight())

/** Whoever reads a conversation has read that player's news, and nothing else. */
export async function readNewsOf(playerId: string): Promise<void> {
  const answer = await queryClient.fetchQuery({ queryKey: ['/api/notifications'] }).catch(() => [])
  for (const notification of readNotifications(answer)) if (isFrom(notification, playerId)) markRead(notification)
}
