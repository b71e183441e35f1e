import type { Priority, UserNotification } from '@/core/notifications/user-notification'
import type { SoundName } from '@/core/sound/sound-library'

const sounds: Readonly<Record<string, SoundName>> = {
  transaction: 'transaction_alert',
  p2p: 'transaction_alert',
  security: 'security_alert',
  warning: 'security_alert',
  promotion: 'promo_chime',
  game: 'level_up',
  id_verification: 'success',
  success: 'success',
  chat: 'chat_incoming',
  challenge: 'challenge',
  support: 'support',
}

export function soundOf({ type, priority, metadata }: UserNotification): SoundName {
  if (metadata.event === 'chat_message') return 'chat_incoming'
  if (priority === 'urgent') return 'urgent_alarm'
  if (priority === 'high') return 'notification'
  return (Object.hasOwn(sounds, type) && sounds[type]) || 'notification'
}

export const popupDuration: Record<Priority, number> = { low: 5000, normal: 5000, high: 7000, urgent: 10_000 }

/** Milliseconds of vibration and pause in turn. */
export const vibration: Record<Priority, number[]> = {
  low: [100],
  normal: [100],
  high: [200, 100, 200],
  urgent: [200, 100, 200, 100, 200],
}
