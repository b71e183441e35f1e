/*
 * Ties sockets to matches. A frame from a window runs through `accept`, `handle` and, once a match
 * is joined, `act`; a returned frame goes back to that window alone. Events that the matches
 * report take the other way: the listener set up in the constructor makes a frame for each visitor
 * of that match. A window has to authenticate, then join, before it can act. The map of visitors
 * is what both directions share: `admit` fills it, and the visitor's own `leave` empties it.
 */
import { masked } from '../chat/chat-rules'
import { textOf } from '../../src/core/records/read-values'
import { findGift, spendGifts } from '../gifts/gifts'
import { demoMatchesOf } from '../games/demo-matches'
import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import { IllegalMove } from '../games/rules'
import { Refusal, refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { eventFrame, type MatchFrame, type Payload, readMatchFrame, refusalFrame, resultFrame, snapshotFor } from './match-frames'
import type { PlatformSocket } from './socket-gate'

/** One window in which somebody plays or watches a match. */
interface Visitor {
  match: Match
  user: string
  socket: PlatformSocket
  leave(): void
}

/** What happens to a move instead of being played. */
export type MoveFault = 'silence' | { message: string; errorKey?: string; code?: string; requiresSync?: boolean }

/**
 * In UTF-16 units, as `slice` counts; a longer message is cut, not refused.
 */
const LONGEST_MESSAGE = 500
const MOST_GIFTS = 99

/** The match screens' socket, "/ws/game": carries each match to its players and spectators. */
export class MatchHost {
  /** Every frame that came in, for tests to look at. */
  readonly received: (MatchFrame & { user: string | null })[] = []
  /** By match id, for the next move only. */
  readonly moveFaults = new Map<string, MoveFault>()
  private readonly matches
  private readonly demos
  /**
   * A socket holds one visitor at most, but one user with two windows has two entries.
   */
  private readonly visitors = new Map<PlatformSocket, Visitor>()
  /**
   * Idempotency keys of gifts already paid for, so that a repeated frame does not spend again.
   */
  private readonly sentGifts = new Set<string>()

  constructor(private readonly world: World) {
    this.matches = matchesOf(world)
    this.demos = demoMatchesOf(world)
    this.matches.listen((match, event) => {
      for (const { user, socket } of this.visitorsOf(match)) {
        // Made anew for each visitor, since the frame depends on who receives it; null means that
        // this one gets nothing.
        const frame = eventFrame(match, event, user, this.matches.nameOf)
        if (frame !== null) socket.sendFrame(frame)
      }
    })
  }

  readonly accept = (socket: PlatformSocket): void => {
    socket.on('message', (data) => {
      const frame = readMatchFrame(data.toString())
      if (frame === null) return
      this.received.push({ ...frame, user: socket.userId })
      const answer = this.handle(socket, frame)
      if (answer !== undefined) socket.sendFrame(answer)
    })
    socket.on('close', () => this.visitors.get(socket)?.leave())
  }

  visitorsOf(match: Match): Visitor[] {
    return [...this.visitors.values()].filter((visitor) => visitor.match === match)
  }

  /**
   * Reading a fault also removes it, so it meets one move and the next is played as usual.
   */
  takeMoveFault(match: Match): MoveFault | undefined {
    const fault = this.moveFaults.get(match.id)
    this.moveFaults.delete(match.id)
    return fault
  }

  private handle(socket: PlatformSocket, { type, payload }: MatchFrame): MatchFrame | { type: string } | undefined {
    if (type === 'ping') return { type: 'pong' }
    if (type === 'authenticate') return this.authenticate(socket, textOf(payload.token))
    // The order of the checks matters: a ping and the sign-in itself must pass before a user is
    // known, and joining before there is a visitor.
    if (socket.userId === null) return refusalFrame('NOT_AUTHENTICATED', 'Please sign in.')
    if (type === 'join_game') return this.join(socket, socket.userId, textOf(payload.sessionId))
    const visitor = this.visitors.get(socket)
    if (visitor === undefined) return refusalFrame('NOT_JOINED', 'Join a match first.')
    try {
      return this.act(visitor, type, payload)
    } catch (error) {
      // Refused moves and requests become frames, and the window stays joined. Any other error is
      // passed on to the caller.
      if (error instanceof IllegalMove) return refusalFrame('ACTION_REFUSED', error.message, error.errorKey)
      if (error instanceof Refusal) return refusalFrame(error.errorCode ?? 'ACTION_REFUSED', error.message)
      throw error
    }
  }

  private authenticate(socket: PlatformSocket, token: string): MatchFrame {
    // A token that cannot be read also clears an earlier sign-in, so later frames are refused
    // until a good one comes.
    socket.userId = this.world.sessions.read(token)?.userId ?? null
    return socket.userId === null
      ? refusalFrame('INVALID_TOKEN', 'Please sign in again.')
      : { type: 'authenticated', payload: { userId: socket.userId } }
  }

  private join(socket: PlatformSocket, user: string, sessionId: string): MatchFrame | undefined {
    const match = this.matches.find(sessionId) ?? this.demos.open(sessionId, user)
    if (match === undefined) return refusalFrame('SESSION_NOT_FOUND', 'This match does not exist.')
    if (match.isPrivate && !match.seats(user)) {
      return refusalFrame('NOT_AUTHORIZED', 'This match is closed to spectators.')
    }
    // Ends the old watch before `admit` overwrites the entry that holds its `leave`. It comes
    // after the refusals, so a refused join keeps the window in its present match.
    this.visitors.get(socket)?.leave()
    match.advance()
    const unwatch = this.matches.watch(match, user)
    // Sent before `admit` puts the socket in the map, so no event frame from the listener can
    // precede the snapshot.
    socket.sendFrame({ type: 'game_joined', payload: snapshotFor(match, user, this.matches.nameOf) })
    this.admit(socket, user, match, unwatch)
  }

  private admit(socket: PlatformSocket, user: string, match: Match, unwatch: () => void): void {
    // The entry goes before the count is taken, so the one leaving is no longer counted. A seated
    // player leaving changes no count, hence no frame.
    const leave = () => {
      unwatch()
      this.visitors.delete(socket)
      if (!match.seats(user)) this.tellSpectators(match, 'spectator_left')
    }
    this.visitors.set(socket, { socket, user, match, leave })
    this.tellSpectators(match, 'spectator_joined')
  }

  private act(visitor: Visitor, type: string, payload: Payload): MatchFrame | undefined {
    const { match, user } = visitor
    switch (type) {
      case 'get_state':
        return this.sendState(visitor)
      case 'make_move':
        return this.play(visitor, payload)
      case 'chat':
        return this.say(visitor, textOf(payload.message).trim())
      case 'send_gift':
        return this.passGiftOn(visitor, payload)
      case 'resign':
        match.resign(user)
        break
      case 'offer_draw':
        match.offerDraw(user)
        break
      case 'respond_draw':
        // Accepts on a literal true only; a missing value or the text "true" is passed on as
        // false.
        match.answerDraw(user, payload.accept === true)
    }
  }

  /**
   * The state is sent directly because the return value is needed for a second frame behind it:
   * the result if the match is over, otherwise an open draw offer.
   */
  private sendState({ match, user, socket }: Visitor): MatchFrame | undefined {
    match.advance()
    const payload = { ...snapshotFor(match, user, this.matches.nameOf), chatMessages: match.chat }
    socket.sendFrame({ type: 'state_sync', payload })
    if (match.outcome !== null) return resultFrame(match.outcome)
    if (match.isAskedForDraw(user)) return { type: 'draw_offered', payload: {} }
  }

  private play({ match, user }: Visitor, { move, expectedTurn }: Payload): MatchFrame | undefined {
    // Taken before `match.play`, so a faulted move never reaches the match. Whoever moves next in
    // this match meets the fault.
    const fault = this.takeMoveFault(match)
    if (fault === 'silence') return
    if (fault !== undefined) return refusalFrame(fault.code ?? 'ACTION_REFUSED', fault.message, fault.errorKey)
    match.play(user, move, typeof expectedTurn === 'number' ? expectedTurn : undefined)
  }

  private say({ match, user }: Visitor, message: string): undefined {
    if (message !== '') match.say(user, this.matches.nameOf(user), masked(this.world, message.slice(0, LONGEST_MESSAGE)))
  }

  private passGiftOn({ match, user }: Visitor, payload: Payload): MatchFrame {
    const key = textOf(payload.idempotencyKey)
    const recipientId = textOf(payload.recipientId)
    const gift = findGift(this.world, textOf(payload.giftItemId))
    // Whole and from 1 to 99: 2.9 gives 2, 250 gives 99, and -3, 0 or a text such as "abc" give 1.
    const quantity = Math.min(MOST_GIFTS, Math.max(1, Math.trunc(Number(payload.quantity)) || 1))
    if (!match.seats(recipientId)) refuse(400, 'Gifts go to players of this match.')
    // A known key skips both spending and showing, yet gets the same answer. Without a key each
    // frame spends. The key is kept only after these calls, so an error in them leaves it free for
    // another try.
    if (key === '' || !this.sentGifts.has(key)) {
      spendGifts(this.world, user, gift, quantity, match.id)
      match.show({ senderId: user, recipientId, gift, quantity, message: textOf(payload.message) || undefined })
    }
    this.sentGifts.add(key)
    return { type: 'gift_sent', payload: { giftItemId: gift.id, quantity } }
  }

  /**
   * Counts users, not windows: two players and one spectator with two windows give 1, and all four
   * windows are told.
   */
  private tellSpectators(match: Match, type: 'spectator_joined' | 'spectator_left'): void {
    const visitors = this.visitorsOf(match)
    const spectators = visitors.map(({ user }) => user).filter((user) => !match.seats(user))
    const payload = { spectatorCount: new Set(spectators).size }
    for (const { socket } of visitors) socket.sendFrame({ type, payload })
  }
}

export const matchHostOf = worldPart((world) => new MatchHost(world))
