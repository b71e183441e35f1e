import { randomUUID } from 'node:crypto'
import type { PlatformContext } from '../context'
import { olderNotificationSeeds } from './older-seeds'
import { notificationSeeds } from './seeds'
import { worldPart } from '../world-part'

export interface UserNotification {
  id: string
  userId: string
  type: string
  priority: 'low' | 'normal' | 'high' | 'urgent'
  title: string
  titleAr?: string
  message: string
  messageAr?: string
  link?: string
  isRead: boolean
  createdAt: string
  /** A JSON object written as text. */
  metadata?: string
}

export type NotificationDraft = Pick<UserNotification, 'title' | 'message'> &
  Partial<Omit<UserNotification, 'userId' | 'metadata'>> & { metadata?: Record<string, unknown> }

function record(userId: string, { metadata, ...draft }: NotificationDraft, now: number): UserNotification {
  return {
    id: randomUUID(),
    userId,
    type: 'system',
    priority: 'normal',
    isRead: false,
    createdAt: new Date(now).toISOString(),
    metadata: metadata && JSON.stringify(metadata),
    ...draft,
  }
}

/** Newest first. */
export const notificationsOf = worldPart((world): UserNotification[] => {
  const now = world.clock.now()
  return [...notificationSeeds, ...olderNotificationSeeds].map(({ userId, hoursAgo, ...draft }) => record(userId, draft, now - hoursAgo * 3_600_000))
})

/** Keeps a notification for the user and tells every open page of that user. */
export function notify(
  { world, hub }: Pick<PlatformContext, 'world' | 'hub'>,
  userId: string,
  draft: NotificationDraft,
): UserNotification {
  const notification = record(userId, draft, world.clock.now())
  notificationsOf(world).unshift(notification)
  hub.send(userId, { type: 'new_notification', data: notification })
  return notification
}
