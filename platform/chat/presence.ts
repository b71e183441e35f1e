/*
 * Records who is online and tells those who have opened their chats, giving the socket hub and the
 * seeded people's timers one shared way to come and go.
 */
import type { PlatformContext } from '../context'
import { chatOf } from './chat'

type Context = Pick<PlatformContext, 'world' | 'hub' | 'clock'>

/** Somebody came or went, which those hear who have looked at their chats. */
export function announcePresence({ world, hub, clock }: Context, userId: string, isHere: boolean): void {
  const user = world.users.get(userId)
  if (user === undefined) return
  const { audience, lastSeen } = chatOf(world)
  user.isOnline = isHere
  if (!isHere) lastSeen.set(userId, new Date(clock.now()).toISOString())
  // Stealth holds back only the news: isOnline and lastSeen are already up to date above.
  if (user.stealthMode) return
  const frame = isHere
    ? { type: 'user_online', data: { userId } }
    : { type: 'user_offline', data: { userId, lastSeen: lastSeen.get(userId) } }
  for (const listener of audience) if (listener !== userId) hub.send(listener, frame)
}

export function onlineUsers({ world }: Context): string[] {
  return [...world.users.values()].filter(({ isOnline, stealthMode }) => isOnline && !stealthMode).map(({ id }) => id)
}
