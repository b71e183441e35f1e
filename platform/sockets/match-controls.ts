import { roomsOf } from '../challenges/rooms'
import type { Match, MatchSetup } from '../games/match'
import { type Matches, matchesOf } from '../games/matches'
import type { GameRules } from '../games/rules'
import { findGift } from '../gifts/gifts'
import type { World } from '../world'
import { type MatchHost, matchHostOf, type MoveFault } from './match-host'

interface GivenGift {
  /** Ids or usernames. */
  from: string
  to: string
  /** An id of the gift list: "rose", "fire", "crown" … */
  gift?: string
  quantity?: number
  message?: string
}

/** Sets up matches and makes them misbehave. Users are named by id or username, matches by session id. */
export class MatchControls {
  private readonly matches: Matches
  private readonly host: MatchHost

  constructor(private readonly world: World) {
    this.matches = matchesOf(world)
    this.host = matchHostOf(world)
  }

  /** Answers the session id. The first player has the first move. */
  create({ players, ...setup }: MatchSetup): string {
    return this.matches.create({ ...setup, players: players.map(this.world.idOf) }).id
  }

  /** Milliseconds until a player without a person answers. */
  set thinkingTime(milliseconds: number) {
    this.matches.thinkingTime = milliseconds
  }

  /** Milliseconds until somebody who doesn't move is played for, in matches without a stake. */
  set longestMove(milliseconds: number) {
    this.matches.longestMove = milliseconds
  }

  /** Plays a move for a player whose window isn't open. */
  play(session: string, player: string, move: unknown): void {
    this.find(session).play(this.world.idOf(player), move)
  }

  /** Replaces parts of the game's state, as its rules file describes it: position, hands, clocks. */
  arrange<State>(session: string, rules: GameRules<State>, changes: Partial<State>): void {
    const match = this.find(session)
    if (!match.runs(rules)) throw new Error(`The match ${session} is played by other rules.`)
    match.arrange(changes)
  }

  /** The next move of the match is lost, or refused with that text. */
  failNextMove(session: string, fault: MoveFault): void {
    this.host.moveFaults.set(this.find(session).id, fault)
  }

  /** Any frame to everybody at the match, or to one user; answers how many windows it reached. */
  send(session: string, frame: { type: string; payload?: unknown }, user?: string): number {
    return this.windows(session, user).filter(({ socket }) => socket.sendFrame(frame)).length
  }

  /** Shows a gift that costs nobody anything. */
  giveGift(session: string, { from, to, gift = 'rose', quantity = 1, message }: GivenGift): void {
    const [senderId, recipientId] = [this.world.idOf(from), this.world.idOf(to)]
    this.find(session).show({ senderId, recipientId, gift: findGift(this.world, gift), quantity, message })
  }

  /** Cuts the connections to the match, or those of one user. */
  drop(session: string, user?: string): void {
    for (const { socket } of this.windows(session, user)) socket.terminate()
  }

  /** The payloads of that type that the client sent, oldest first. */
  received(type: string): unknown[] {
    return this.host.received.filter((frame) => frame.type === type).map(({ payload }) => payload)
  }

  private find(session: string): Match {
    const match = this.matches.find(session)
    if (match === undefined) throw new Error(`There is no match ${session}.`)
    return match
  }

  /** On both sockets that carry matches. */
  private windows(session: string, user?: string) {
    const match = this.find(session)
    const inRooms = roomsOf(this.world).visitorsOf(match).map(({ userId, socket }) => ({ user: userId, socket }))
    const visitors = [...this.host.visitorsOf(match), ...inRooms]
    return user === undefined ? visitors : visitors.filter((visitor) => visitor.user === this.world.idOf(user))
  }
}
