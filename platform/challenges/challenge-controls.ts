import type { World } from '../world'
import { type Challenge, playersOf } from './challenge'
import { settingsFor } from './challenge-settings'
import { type Challenges, challengesOf } from './challenges'
import { bringToLastMove } from './last-moves'
import { type ChallengeRooms, roomsOf } from './rooms'

interface ChallengeSetup {
  /** "chess" when absent. */
  game?: string
  /** Ids or usernames in the order of their seats; the two players who can sign in when absent. */
  players?: readonly string[]
  /** More than the players: the other seats stay free, and the challenge waits. */
  seats?: 2 | 4
  /** In dollars or coins. */
  stake?: number
  currency?: 'project' | 'usd'
  visibility?: Challenge['visibility']
  rules?: Challenge['rules']
}

/** Sets up challenges and makes their rooms misbehave. The match has the challenge's id: the match controls take it too. */
export class ChallengeControls {
  private readonly challenges: Challenges
  private readonly rooms: ChallengeRooms

  constructor(private readonly world: World) {
    this.challenges = challengesOf(world)
    this.rooms = roomsOf(world)
  }

  /** Nobody but people who can sign in takes a seat. */
  keepStrangersAway(): void {
    this.challenges.strangersAfter = null
  }

  /** Everybody's stake is held, and with all seats taken the match runs; answers the id. */
  start({
    game = 'chess',
    players = ['omar_nasser', 'yasmine_farouk'],
    seats = players.length > 2 ? 4 : 2,
    stake = 10,
    currency = 'project',
    visibility = 'public',
    rules = game === 'domino' ? { target: 101 } : game === 'chess' ? { clock: 600 } : {},
  }: ChallengeSetup = {}): string {
    const [first = '', ...others] = players.map(this.world.idOf)
    const { id } = this.challenges.create(first, {
      gameType: game,
      seatCount: seats,
      stake: Math.round(stake * 100),
      account: currency === 'project' ? 'coins' : 'dollars',
      timeLimit: rules.clock ?? settingsFor(this.world, game).turnTimeoutSeconds,
      visibility: 'public',
      opponentType: 'random',
      invited: null,
      isFriendly: false,
      rules,
    })
    for (const player of others) this.challenges.join(player, id)
    const match = this.challenges.matchOf(this.find(id))
    if (match !== undefined) this.rooms.arriveAll(match)
    return Object.assign(this.find(id), { visibility }).id
  }

  /** Puts the match one move before its end, with that player to move (the creator when absent); answers the winning move. */
  bringToLastMove(id: string, winner?: string): object {
    const challenge = this.find(id)
    const match = this.challenges.matchOf(challenge)
    if (match === undefined) throw new Error(`The match of ${id} has not begun.`)
    const seat = winner === undefined ? 0 : playersOf(challenge).indexOf(this.world.idOf(winner))
    return bringToLastMove(match, seat)
  }

  /** The next joins of the room are refused with these codes: "room_not_ready", "rejoin_required" … */
  refuseJoins(id: string, ...codes: string[]): void {
    this.rooms.joinFaults.set(id, codes)
  }

  /** Tells everybody in the room again what they heard first: by now an old update. */
  repeatFirstUpdate(id: string): void {
    this.rooms.repeatFirstUpdate(this.find(id))
  }

  /** Closes the windows at the room, or those of one user, with that code. */
  close(id: string, code = 4001, user?: string): void {
    for (const { socket, userId } of this.rooms.visitorsOf({ id })) {
      if (user === undefined || userId === this.world.idOf(user)) socket.close(code)
    }
  }

  /** The frames of that type that reached the rooms, oldest first. */
  received(type: string): Record<string, unknown>[] {
    return this.rooms.received.filter((frame) => frame.type === type)
  }

  private find(id: string): Challenge {
    return this.challenges.find(id)
  }
}
