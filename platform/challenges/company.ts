/*
 * Fills the free seats of challenges that wait with at least one person who can sign in. It reacts
 * to events from Challenges and puts each step on the world's clock; a join made here raises the
 * next event, so a large table fills one seat at a time.
 */
import type { World } from '../world'
import { type Challenge, playersOf } from './challenge'
import { settingsFor } from './challenge-settings'
import { challengesOf } from './challenges'

const FRIEND_ANSWERS_AFTER = 4000
const NEXT_SEAT_AFTER = 3000

/**
 * An empty list gives undefined, as index 0 does not exist there.
 */
export function pick<Item>(world: World, items: readonly Item[]): Item | undefined {
  return items[Math.floor(world.random() * items.length)]
}

/** The platform's own people who have no seat at the table. */
export function strangersTo(world: World, { seats }: Pick<Challenge, 'seats'>): string[] {
  const players = [...world.users.values()].filter(({ role }) => role === 'player')
  return players.map(({ id }) => id).filter((id) => !world.canSignIn(id) && !seats.includes(id))
}

/** Strangers take the free seats of players' challenges, and invited people of the platform come by themselves. */
export function keepCompany(world: World): void {
  const challenges = challengesOf(world)

  const seatStranger = (challenge: Challenge) => {
    const stranger = pick(world, strangersTo(world, challenge))
    if (stranger !== undefined) challenges.join(stranger, challenge.id)
  }

  challenges.listen((challenge, event) => {
    const { strangersAfter } = challenges
    const { invited } = challenge
    const isWaited = challenge.seats.includes(null) && playersOf(challenge).some(world.canSignIn)
    if ((event !== 'created' && event !== 'joined') || !isWaited) return
    if (event === 'created') {
      const { challengeExpiryMinutes } = settingsFor(world, challenge.gameType)
      // This timer needs no cancelling, because expire does nothing once the challenge has stopped
      // waiting.
      world.clock.after(challengeExpiryMinutes * 60_000, () => challenges.expire(challenge))
    }
    if (event === 'created' && invited !== null && !world.canSignIn(invited)) {
      world.clock.after(FRIEND_ANSWERS_AFTER, () => challenges.join(invited, challenge.id))
    }
    if (strangersAfter === null || challenge.opponentType === 'zep9') return
    // With a strangersAfter of 10,000, the first stranger comes after 10 seconds and later ones 3
    // seconds after each join; a shorter setting applies to both.
    const wait = event === 'created' ? strangersAfter : Math.min(strangersAfter, NEXT_SEAT_AFTER)
    world.clock.after(wait, () => seatStranger(challenge))
  })
}
