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

async function readNews(isMeant: (notification: UserNotification) => boolean): Promise<void> {
  const answer = await queryClient.fetchQuery({ queryKey: ['/api/notifications'] }).catch(() => [])
  for (const notification of readNotifications(answer)) if (isMeant(notification)) markRead(notification)
}

/** Reading a conversation marks that player's notifications as read, and no others. */
export const readNewsOf = (playerId: string) => readNews((notification) => isFrom(notification, playerId))

/** Opening a match marks its notifications as read. */
export const readNewsOfMatch = (id: string) => readNews(({ link }) => link === `/challenge/${id}/play`)
