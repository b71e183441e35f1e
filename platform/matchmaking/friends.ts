import { worldPart } from '../world-part'

/** Ids of each user's friends. */
export const friendsOf = worldPart(
  () =>
    new Map<string, string[]>([
      ['u-101', ['u-102', 'u-201', 'u-206', 'u-209']],
      ['u-102', ['u-101', 'u-201']],
    ]),
)

/** Whom each user has asked to become a friend. */
export const friendRequestsOf = worldPart(() => new Map<string, string[]>())
