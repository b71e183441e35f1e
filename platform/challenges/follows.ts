import type { World } from '../world'
import { worldPart } from '../world-part'

const allFollows = worldPart(() => new Map<string, Set<string>>([['u-101', new Set(['u-201'])]]))

/** The ids of the challengers whom the user follows. */
export function followsOf(world: World, userId: string): Set<string> {
  const follows = allFollows(world)
  const own = follows.get(userId) ?? new Set<string>()
  if (userId !== '') follows.set(userId, own)
  return own
}
