/*
 * Gathers what is known of a challenge into the answers that clients read: a record for lists, and
 * the same record with its players filled in. Both are worked out anew at each call from the
 * world's current state.
 */
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type Challenge, challengePlayer, listedChallenge } from './challenge'
import { challengesOf } from './challenges'
import { matchScores } from './match-scores'
import { roomsOf } from './rooms'
import { supportsOf } from './supports'

/** Challenges as the platform answers them. */
export const challengeReportsOf = worldPart((world: World) => {
  const userOf = (id: string) => world.users.get(id)

  function listed(challenge: Challenge) {
    // A running match gives live scores; in any other state the ones stored with the challenge are
    // used.
    const match = challenge.status === 'active' ? challengesOf(world).runningMatchOf(challenge) : undefined
    return listedChallenge(challenge, {
      userOf,
      scores: match ? matchScores(match) : challenge.finalScores,
      spectatorCount: roomsOf(world).spectatorsOf(challenge),
      supported: supportsOf(world).totalOf(challenge),
    })
  }

  function whole(challenge: Challenge) {
    const record = listed(challenge)
    // Empty seats come through here too, so `challengePlayer` has to accept a missing user.
    const player = (id: string | null) => challengePlayer(userOf(id ?? ''))
    return {
      ...record,
      player1: player(record.player1Id),
      player2: player(record.player2Id),
      player3: player(record.player3Id),
      player4: player(record.player4Id),
    }
  }

  return { listed, whole }
})
