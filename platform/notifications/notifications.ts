import { randomUUID } from 'node:crypto'
import { type NotificationSwitch, wants } from '../account-settings/preferences'
import type { PlatformContext } from '../context'
import { olderNotificationSeeds } from './older-seeds'
import { notificationSeeds } from './seeds'
import type { World } from '../world'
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

/** The switch of the player's preferences that belongs to a type. */
const switches = new Map<string, NotificationSwitch>([
  ['announcement', 'notifyAnnouncements'],
  ['promotion', 'notifyPromotions'],
  ['transaction', 'notifyTransactions'],
])

/** Keeps what the user is told of in another way. */
export function keepNotification(world: World, userId: string, draft: NotificationDraft): void {
  notificationsOf(world).unshift(record(userId, draft, world.clock.now()))
}

/** Keeps a notification for the user and tells every open page of that user, as far as the user wants to hear of it. */
export function notify(
  { world, hub }: Pick<PlatformContext, 'world'> & { hub: Pick<PlatformContext['hub'], 'send'> },
  userId: string,
  draft: NotificationDraft,
): UserNotification {
  const notification = record(userId, draft, world.clock.now())
  const isWanted = wants(world, userId, switches.get(notification.type))
  // News about money stands in the list even for those who have switched it off; it only makes no pop-up for them.
  if (isWanted || notification.type === 'transaction') notificationsOf(world).unshift(notification)
  if (isWanted) hub.send(userId, { type: 'new_notification', data: notification })
  else if (notification.type === 'transaction') hub.send(userId, { type: 'balance_update' })
  return notification
}
