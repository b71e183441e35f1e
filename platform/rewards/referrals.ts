import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { payReward, referralReward, rewardsOf } from './rewards'

/** Whom each player has brought, newest first. */
const broughtBy = worldPart(() => new Map([['u-101', ['u-214', 'u-213', 'u-212', 'u-211']]]))

export function referredBy(world: World, userId: string): UserRecord[] {
  return (broughtBy(world).get(userId) ?? []).flatMap((id) => world.users.get(id) ?? [])
}

/** Everybody who has brought others. */
export const referrersOf = (world: World): string[] => [...broughtBy(world).keys()]

export const referrerCount = (world: World): number => referrersOf(world).length

/** Somebody registered with a player's code: the account id, the username, or the beginning of the id. */
export function countReferral(world: World, newcomer: UserRecord, code: string): void {
  const isCode = ({ id, accountId, username }: UserRecord) => [accountId, username, id.slice(0, 8)].includes(code)
  const referrer = code === '' ? undefined : world.findUser((user) => user !== newcomer && isCode(user))
  if (referrer === undefined) return
  broughtBy(world).set(referrer.id, [newcomer.id, ...(broughtBy(world).get(referrer.id) ?? [])])
  if (rewardsOf(world).settings.isReferralEnabled) payReward(world, referrer.id, 'referral', referralReward(world))
}
