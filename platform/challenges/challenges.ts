import { randomUUID } from 'node:crypto'
import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import type { Outcome } from '../games/rules'
import { ledgerOf } from '../ledger'
import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type Challenge, isInvolved, isSeated, playersOf } from './challenge'
import { settingsFor, sharesOf } from './challenge-settings'
import type { ChallengeWish } from './challenge-wish'
import { requireFunds } from './funds'
import { matchScores } from './match-scores'
import { playOpening } from './opening-moves'
import { countResult, refundStakes, settleStakes } from './settlement'

/** Milliseconds between moves where nobody but the platform's own people plays. */
const COMPANY_PACE = 8000

/** The platform's AI agent, as a player. */
export const AGENT = 'u-zep9'

type ChallengeEvent = 'created' | 'joined' | 'left' | 'started' | 'completed' | 'cancelled'

type Listener = (challenge: Challenge, event: ChallengeEvent) => void

/** The first seat that anybody may take, -1 when there is none: an invited friend's seat waits for the friend. */
const openSeat = ({ seats, invited }: Challenge): number =>
  seats.findIndex((seat, index) => seat === null && !(index === 1 && invited !== null))

/** Every challenge: its seats, its stakes and its match. */
export class Challenges {
  readonly all = new Map<string, Challenge>()
  /** Milliseconds until strangers take the free seats of a player's challenge; null keeps them away. */
  strangersAfter: number | null = 10_000
  private readonly listeners: Listener[] = []
  /** Ends the time that a match has although nobody watches; by challenge id. */
  private readonly unwatch = new Map<string, () => void>()
  private readonly matches
  private readonly ledger

  constructor(private readonly world: World) {
    this.matches = matchesOf(world)
    this.ledger = ledgerOf(world)
    this.matches.listen((match, event) => {
      const challenge = this.all.get(match.id)
      if (challenge?.status === 'active' && event.type === 'ended') this.settle(challenge, match, event.outcome)
    })
  }

  listen(listener: Listener): void {
    this.listeners.push(listener)
  }

  find(id: string): Challenge {
    return this.all.get(id) ?? refuse(404, 'This challenge does not exist.')
  }

  /** Those that wait for players or are played. */
  underWay(): Challenge[] {
    return [...this.all.values()].filter(({ status }) => status === 'waiting' || status === 'active')
  }

  /** A match that was under way before the platform's start begins when somebody asks for it. */
  matchOf(challenge: Challenge): Match | undefined {
    return this.matches.find(challenge.id) ?? (challenge.status === 'active' ? this.openMatch(challenge) : undefined)
  }

  /** Without beginning a match that a person plays. */
  runningMatchOf(challenge: Challenge): Match | undefined {
    return this.peopleOf(challenge).length > 0 ? this.matches.find(challenge.id) : this.matchOf(challenge)
  }

  /** Those who can sign in. */
  peopleOf(challenge: Challenge): string[] {
    return playersOf(challenge).filter(this.world.canSignIn)
  }

  create(userId: string, wish: ChallengeWish): Challenge {
    const challenge = this.newChallenge(wish, randomUUID())
    this.takeSeat(challenge, userId, 0)
    this.all.set(challenge.id, challenge)
    this.tell(challenge, 'created')
    if (challenge.opponentType === 'zep9') this.join(AGENT, challenge.id)
    return challenge
  }

  /** A table as it stands after a while: nobody hears of it, and the match of a full one waits until somebody looks. */
  createSeated(players: readonly string[], wish: ChallengeWish, id: string = randomUUID()): Challenge {
    const challenge = this.newChallenge(wish, id)
    for (const [seat, player] of players.entries()) this.takeSeat(challenge, player, seat)
    challenge.status = challenge.seats.includes(null) ? 'waiting' : 'active'
    this.all.set(id, challenge)
    return challenge
  }

  private newChallenge({ seatCount, ...wish }: ChallengeWish, id: string): Challenge {
    return {
      ...wish,
      id,
      status: 'waiting',
      shares: sharesOf(settingsFor(this.world, wish.gameType)),
      seats: Array.from({ length: seatCount }, () => null),
      createdAt: this.world.clock.now(),
      endedAt: null,
      winnerId: null,
      finalScores: [0, 0],
      audience: 0,
      movesBefore: 0,
    }
  }

  join(userId: string, id: string): Challenge {
    const challenge = this.find(id)
    if (challenge.status !== 'waiting') refuse(409, 'This challenge is no longer open.')
    if (isSeated(challenge, userId)) refuse(409, 'You have joined this challenge already.')
    const seat = this.freeSeat(challenge, userId)
    if (seat < 0) refuse(409, 'All seats are taken.')
    this.takeSeat(challenge, userId, seat)
    this.tell(challenge, 'joined')
    if (!challenge.seats.includes(null)) this.start(challenge)
    return challenge
  }

  /** Cancels a waiting challenge, leaves its seat, or gives up a running match. */
  withdraw(userId: string, id: string): void {
    const challenge = this.find(id)
    if (!isSeated(challenge, userId)) refuse(403, 'You are not a player of this challenge.')
    if (challenge.status === 'active') return this.surrender(challenge, userId)
    if (challenge.status !== 'waiting') refuse(409, 'This challenge is over.')
    if (challenge.seats[0] === userId) {
      return this.cancel(challenge, challenge.shares.withdrawPenaltyPercent)
    }
    challenge.seats = challenge.seats.map((seat) => (seat === userId ? null : seat))
    if (challenge.stake > 0) this.ledger.giveBack(challenge.id, 'refund', userId)
    this.tell(challenge, 'left')
  }

  surrender(challenge: Challenge, userId: string): void {
    const { allowSurrender, minMovesBeforeSurrender } = settingsFor(this.world, challenge.gameType)
    const match = this.matchOf(challenge)
    match?.advance()
    if (match === undefined || match.outcome !== null) return refuse(409, 'This match is over.')
    if (!allowSurrender) refuse(400, 'Nobody can give up in this game.')
    if (match.turnNumber < minMovesBeforeSurrender) refuse(400, `You can give up after ${minMovesBeforeSurrender} moves.`)
    match.resign(userId)
  }

  private freeSeat(challenge: Challenge, userId: string): number {
    const { invited, visibility, opponentType } = challenge
    if (userId === invited) return 1
    // A private table without a named friend is open to the platform's own people, who stand for friends.
    const isFriend = opponentType !== 'friend' && !this.world.canSignIn(userId)
    if (visibility === 'private' && !isFriend) refuse(403, 'This challenge is private.')
    return openSeat(challenge)
  }

  private takeSeat(challenge: Challenge, userId: string, seat: number): void {
    const { stake, account, id, isFriendly, gameType } = challenge
    if (this.world.canSignIn(userId)) this.requireRoom(userId, gameType)
    const isPaying = stake > 0 && !(isFriendly && userId === AGENT)
    if (isPaying) {
      requireFunds(this.world, userId, stake, account)
      this.ledger.hold(userId, stake, { type: 'stake', reference: id, account })
    }
    challenge.seats = challenge.seats.with(seat, userId)
  }

  private requireRoom(userId: string, gameType: string): void {
    const { maxConcurrentChallenges } = settingsFor(this.world, gameType)
    if (this.underWay().filter((challenge) => isSeated(challenge, userId)).length >= maxConcurrentChallenges) {
      refuse(400, 'You have too many challenges under way.')
    }
  }

  private start(challenge: Challenge): void {
    challenge.status = 'active'
    this.openMatch(challenge, this.peopleOf(challenge))
    this.tell(challenge, 'started')
  }

  private openMatch(challenge: Challenge, awaits: readonly string[] = []): Match {
    const { id, gameType, seats, visibility, rules, timeLimit, movesBefore } = challenge
    const players = playersOf(challenge)
    const isCardTable = gameType === 'tarneeb' || gameType === 'baloot'
    // Two players at a table of partners: the platform sits across from each of them.
    const company = isCardTable && seats.length === 2 ? ['bot-1', 'bot-2'] : []
    const match = this.matches.create({
      ...rules,
      id,
      game: gameType,
      players: [...players, ...company],
      isPrivate: visibility === 'private',
      awaits,
      turnTime: gameType === 'chess' ? undefined : timeLimit * 1000,
    })
    const people = this.peopleOf(challenge)
    if (people.length === 0) for (const player of match.players) match.paces.set(player, COMPANY_PACE)
    playOpening(match, movesBefore)
    this.unwatch.set(id, this.matches.watch(match))
    return match
  }

  private settle(challenge: Challenge, match: Match, { winner, reason }: Outcome): void {
    const endedAt = this.world.clock.now()
    Object.assign(challenge, { status: 'completed', winnerId: winner, winReason: reason, finalScores: matchScores(match), endedAt })
    this.unwatch.get(challenge.id)?.()
    this.unwatch.delete(challenge.id)
    settleStakes(this.world, challenge, reason === 'resignation')
    countResult(this.world, challenge)
    this.tell(challenge, 'completed')
  }

  private cancel(challenge: Challenge, penaltyPercent: string): void {
    challenge.status = 'cancelled'
    refundStakes(this.world, challenge, Number(penaltyPercent) || 0)
    this.tell(challenge, 'cancelled')
  }

  /** Nobody came. */
  expire(challenge: Challenge): void {
    if (challenge.status === 'waiting') this.cancel(challenge, '0')
  }

  /** Staff end a challenge that waits or is played: everybody has what they had before. */
  callOff(id: string): Challenge {
    const challenge = this.find(id)
    if (challenge.status !== 'waiting' && challenge.status !== 'active') refuse(409, 'This challenge is over.')
    const match = this.matches.find(id)
    this.unwatch.get(id)?.()
    this.unwatch.delete(id)
    challenge.endedAt = this.world.clock.now()
    this.cancel(challenge, '0')
    if (match) this.matches.remove(match)
    return challenge
  }

  private tell(challenge: Challenge, event: ChallengeEvent): void {
    for (const listener of this.listeners) listener(challenge, event)
  }

  /** Whether it belongs into that user's list of open challenges: the own ones, and those with a seat to take. */
  isOpenTo(challenge: Challenge, userId: string): boolean {
    return isInvolved(challenge, userId) || (challenge.visibility === 'public' && openSeat(challenge) >= 0)
  }

  /** Whether that user may look at the challenge. */
  isVisible(challenge: Challenge, userId: string): boolean {
    return challenge.visibility === 'public' || isInvolved(challenge, userId)
  }
}

export const challengesOf = worldPart((world) => new Challenges(world))
