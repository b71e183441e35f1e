/*
 * Keeps track of which socket is in which challenge and sends every window there the frames meant
 * for it. A socket enters through join, which checks the request, takes the socket out of its
 * former room and admits it; leave or replace takes it out again. Events of challenges and matches
 * come in through the two listeners of the constructor and go out as frames built for each viewer.
 * When a player's last window goes while the match runs, an absence begins, and it ends when that
 * player is admitted again.
 */
import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import { toCents } from '../ledger'
import { refuse } from '../refusal'
import type { Connection, Frame } from '../sockets/hub'
import { matchHostOf } from '../sockets/match-host'
import type { PlatformSocket } from '../sockets/socket-gate'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { Absences, ARRIVAL } from './absences'
import { type Challenge, isSeated, playersOf } from './challenge'
import { settingsFor } from './challenge-settings'
import { challengesOf } from './challenges'
import { pastSession, positionFrame, type RoomFacts, roomFrames } from './room-frames'

/** One window in which somebody plays or watches a challenge. */
export interface Visitor {
  /**
   * Decided once, at the join. What a window may see and do follows from isPlayer, not from
   * userId: a seated user who asked to watch counts as a spectator.
   */
  challenge: Challenge
  /** Empty for a guest. */
  userId: string
  isPlayer: boolean
  socket: PlatformSocket
  /**
   * The first position sent to this window, kept so that repeatFirstUpdate can send it again as
   * outdated news.
   */
  firstUpdate?: object
  /** Ends the match's time for this window; there is none before the match begins. */
  unwatch?: () => void
}

/**
 * A copy of the visitor together with the match, made by memberAt. Setting a field on it doesn't
 * change the visitor that the rooms keep.
 */
export interface Member extends Visitor {
  match: Match
}

/** The client doesn't come back by itself after it. */
const REPLACED = 4001

/** The rooms of all challenges: who is there, and what they hear. */
export class ChallengeRooms {
  /** Frames that came in, for tests to look at. */
  readonly received: (Frame & { user: string })[] = []
  /** Codes with which the next joins are refused, by challenge id. */
  readonly joinFaults = new Map<string, string[]>()
  /**
   * Keyed by socket, so a socket is in one room at most, while a user can have several entries.
   */
  private readonly visitors = new Map<PlatformSocket, Visitor>()
  /** The value of the gifts sent, by challenge id. */
  private readonly gifts = new Map<string, number>()
  private readonly challenges
  private readonly matches
  private readonly absences: Absences

  constructor(private readonly world: World) {
    this.challenges = challengesOf(world)
    this.matches = matchesOf(world)
    this.absences = new Absences(world, (challenge, frame) => this.tell(challenge, frame))
    // A cancelled challenge may still have a match with absences running, and those are stopped. A
    // started one sends its first position to everybody who waited.
    this.challenges.listen((challenge, event) => {
      const stopped = event === 'cancelled' ? this.matches.find(challenge.id) : undefined
      if (stopped !== undefined) this.absences.endAll(stopped)
      const match = event === 'started' ? this.challenges.matchOf(challenge) : undefined
      if (match !== undefined) this.begin(challenge, match)
    })
    this.matches.listen((match, event) => {
      const challenge = this.challenges.all.get(match.id)
      // A match that belongs to no challenge has no room here.
      if (challenge === undefined) return
      // Counted before the facts are gathered, so the frames about a gift already include it in
      // the total. A price of 5 with a quantity of 2 adds 10 coins.
      if (event.type === 'given') this.countGift(match, Number(event.gift.gift.price) * event.gift.quantity)
      if (event.type === 'ended') this.absences.endAll(match)
      const facts = this.factsOf(challenge, match)
      for (const { socket, userId, isPlayer } of this.visitorsOf(challenge)) {
        // Built anew for each window, because the viewer matters: a player is named by id, a
        // spectator by an empty string, even when signed in.
        const frames = roomFrames(event, facts, { player: isPlayer ? userId : '' }, (id) => world.users.get(id))
        for (const frame of frames) socket.sendFrame(frame)
      }
    })
  }

  join({ userId, socket }: Connection, challengeId: string, { asSpectator = false, yields = false } = {}): void {
    const challenge = this.challenges.find(challengeId)
    // Takes one code off the list with each join, so two stored codes refuse two joins and the
    // third goes on.
    const fault = this.joinFaults.get(challenge.id)?.shift()
    if (fault !== undefined) refuse(409, 'The room is not ready yet.', fault)
    if (!this.challenges.isVisible(challenge, userId)) refuse(403, 'This challenge is private.', 'not_authorized')
    const isPlayer = isSeated(challenge, userId) && !asSpectator
    if (!isPlayer) this.requirePlace(challenge)
    // All refusals come before this, so a refused join leaves the socket where it was. It must
    // also come before the search for older windows: a socket that joins the same challenge again
    // would otherwise find itself and be closed.
    this.leave(socket)
    // A player has one window: the newest one that they have opened themselves.
    const older = this.visitorsOf(challenge).filter((other) => isPlayer && other.isPlayer && other.userId === userId)
    // A window that yields gives way to the one already open; otherwise the older ones have to go.
    if (yields && older.length > 0) return this.turnAway(socket)
    for (const other of older) this.replace(other)
    this.admit({ challenge, userId, isPlayer, socket })
  }

  /**
   * Can be called twice for a socket, since the second call finds no visitor. The visitor is
   * dropped first, so that neither the check for an absence nor the count of spectators still
   * includes this window.
   */
  leave(socket: PlatformSocket): void {
    const visitor = this.visitors.get(socket)
    if (visitor === undefined) return
    this.drop(visitor)
    const { challenge, userId, isPlayer } = visitor
    if (isPlayer) this.noticeAbsence(challenge, userId)
    else this.tellSpectators(challenge, { type: 'spectator_left', spectatorId: userId })
  }

  /** Another window takes the player's place. */
  replace(visitor: Visitor): void {
    // Dropped before it is closed: the close event then finds nobody to remove, and no absence
    // begins for a player who is only changing windows.
    this.drop(visitor)
    this.turnAway(visitor.socket)
  }

  private turnAway(socket: PlatformSocket): void {
    // Sent before the close, so that the window still hears why.
    socket.sendFrame({ type: 'session_replaced' })
    socket.close(REPLACED, 'replaced')
  }

  /** Somebody signed in, at a running match. */
  memberAt(socket: PlatformSocket): Member {
    // The refusals go from the room to the user to the match: no room gives rejoin_required, a
    // guest login_required, and a challenge without a match not_started.
    const visitor = this.visitors.get(socket) ?? refuse(409, 'Join the match again.', 'rejoin_required')
    if (visitor.userId === '') refuse(401, 'Please sign in.', 'login_required')
    const match = this.challenges.matchOf(visitor.challenge)
    return { ...visitor, match: match ?? refuse(409, 'The match has not started yet.', 'not_started') }
  }

  playerAt(socket: PlatformSocket): Member {
    const member = this.memberAt(socket)
    return member.isPlayer ? member : refuse(403, 'This action is available to players only.', 'not_a_player')
  }

  visitorsOf({ id }: Pick<Challenge, 'id'>): Visitor[] {
    // Returns a new array, so a caller may drop visitors while going through it.
    return [...this.visitors.values()].filter(({ challenge }) => challenge.id === id)
  }

  windowsOf(userId: string): Visitor[] {
    // Covers all challenges, and windows in which the user only watches.
    return [...this.visitors.values()].filter((visitor) => visitor.userId === userId)
  }

  spectatorsOf(challenge: Challenge): number {
    const watching = this.visitorsOf(challenge).filter(({ isPlayer }) => !isPlayer)
    const guests = watching.filter(({ userId }) => userId === '').length
    // Guests count by window, signed-in users once however many windows they have. An audience of
    // 31, two guests and one user with two windows make 34.
    return challenge.audience + guests + new Set(watching.map(({ userId }) => userId).filter(Boolean)).size
  }

  tell(challenge: Pick<Challenge, 'id'>, frame: object): void {
    for (const { socket } of this.visitorsOf(challenge)) socket.sendFrame(frame)
  }

  sendPosition(visitor: Visitor, match: Match): void {
    const { challenge, userId, isPlayer, socket } = visitor
    const update = positionFrame('game_state_sync', this.factsOf(challenge, match), isPlayer ? userId : '')
    // Only the first position is kept; later ones leave it as it is.
    visitor.firstUpdate ??= update
    socket.sendFrame(update)
  }

  repeatFirstUpdate(challenge: Challenge): void {
    for (const { socket, firstUpdate } of this.visitorsOf(challenge)) if (firstUpdate) socket.sendFrame(firstUpdate)
  }

  private admit(visitor: Visitor): void {
    const { socket, challenge, userId, isPlayer } = visitor
    const match = this.challenges.matchOf(challenge)
    if (match !== undefined) visitor.unwatch = this.matches.watch(match, isPlayer ? userId : '')
    // The visitor is entered before anybody is told, so a new spectator is in the count and hears
    // it too.
    this.visitors.set(socket, visitor)
    socket.once('close', () => this.leave(socket))
    if (!isPlayer) this.tellSpectators(challenge, { type: 'spectator_joined', spectator: { id: userId } })
    else if (match !== undefined) this.absences.end(match, userId)
    socket.sendFrame({ type: 'role_assigned', role: isPlayer ? 'player' : 'spectator' })
    socket.sendFrame({ type: 'joined_challenge_game', challengeId: challenge.id })
    if (match !== undefined) this.sendWhole(visitor, match)
    else if (challenge.status === 'completed') socket.sendFrame({ type: 'game_state_sync', session: pastSession(challenge) })
  }

  private sendWhole(visitor: Visitor, match: Match): void {
    const { socket, userId, isPlayer } = visitor
    // Runs before the position is read, so the update includes what it changes.
    match.advance()
    this.sendPosition(visitor, match)
    // An offer made before this window opened would otherwise never reach the player who has to
    // answer it.
    if (isPlayer && match.isAskedForDraw(userId)) {
      socket.sendFrame({ type: 'draw_offered', seq: match.sequence, offeredBy: match.drawOfferedBy })
    }
    for (const notice of this.absences.framesFor(match)) socket.sendFrame(notice)
  }

  private drop({ socket, unwatch }: Visitor): void {
    // Absent for a window that joined before the match and left before it began.
    unwatch?.()
    this.visitors.delete(socket)
  }

  private requirePlace(challenge: Challenge): void {
    const { allowSpectators, maxSpectators } = settingsFor(this.world, challenge.gameType)
    // The challenge's own audience takes no places. With a limit of 2, an audience of 31 and two
    // guests, 33 - 31 = 2 and the room is full.
    const isFull = this.spectatorsOf(challenge) - challenge.audience >= maxSpectators
    if (!allowSpectators || isFull) refuse(403, 'No more spectators can watch this match.', 'spectators_full')
  }

  /** As if every player had the match open. */
  arriveAll(match: Match): void {
    match.begin()
    this.absences.endAll(match)
  }

  /** Those who waited in the room see the match begin. */
  private begin(challenge: Challenge, match: Match): void {
    const waiting = this.visitorsOf(challenge)
    for (const userId of playersOf(challenge)) {
      const isHere = waiting.some((visitor) => visitor.isPlayer && visitor.userId === userId)
      // Only a player who can sign in is waited for, with ARRIVAL in place of the usual wait.
      if (!isHere && this.world.canSignIn(userId)) this.absences.begin(challenge, match, userId, ARRIVAL)
    }
    for (const visitor of waiting) {
      // These windows were admitted when there was no match to watch, so it is made up for here.
      visitor.unwatch = this.matches.watch(match, visitor.isPlayer ? visitor.userId : '')
      this.sendPosition(visitor, match)
    }
  }

  private noticeAbsence(challenge: Challenge, userId: string): void {
    const match = this.challenges.matchOf(challenge)
    // Nobody is missed before the match begins or after it has an outcome.
    if (match === undefined || match.outcome !== null) return
    if (!this.isAtTable(challenge, userId)) this.absences.begin(challenge, match, userId)
  }

  /** Whether that player has the match open. */
  isAtTable(challenge: Challenge, userId: string): boolean {
    const match = this.matches.find(challenge.id)
    // A player can also have the match open through the match host, outside these rooms, and that
    // counts as being there.
    const elsewhere = match === undefined ? [] : matchHostOf(this.world).visitorsOf(match)
    return (
      this.visitorsOf(challenge).some((visitor) => visitor.isPlayer && visitor.userId === userId) ||
      elsewhere.some(({ user }) => user === userId)
    )
  }

  private tellSpectators(challenge: Challenge, frame: object): void {
    this.tell(challenge, frame)
    // Follows every coming and going, and reaches the players as well.
    this.tell(challenge, { type: 'spectator_count', count: this.spectatorsOf(challenge) })
  }

  private factsOf(challenge: Challenge, match: Match): RoomFacts {
    const [now, spectatorCount] = [this.world.clock.now(), this.spectatorsOf(challenge)]
    return { challenge, match, now, spectatorCount, gifts: this.gifts.get(match.id) ?? 0 }
  }

  private countGift({ id }: Match, coins: number): void {
    this.gifts.set(id, (this.gifts.get(id) ?? 0) + toCents(coins))
  }
}

export const roomsOf = worldPart((world) => new ChallengeRooms(world))
