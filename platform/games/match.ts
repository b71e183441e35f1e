import { randomUUID } from 'node:crypto'
import type { Clock } from '../clock'
import type { Gift } from '../gifts/gifts'
import type { World } from '../world'
import { type GameRules, type Outcome, IllegalMove, type StartOptions } from './rules'

export interface MatchSetup extends Omit<StartOptions, 'random' | 'now' | 'isAwaiting'> {
  /** Made up when absent. */
  id?: string
  /** The game's key in the registry. */
  game: string
  /** User ids in the order of their seats; seats without a person are played by the platform. */
  players: readonly string[]
  /** Closed to spectators. */
  isPrivate?: boolean
  /** Those who have to open the board before anybody's time runs. */
  awaits?: readonly string[]
  /** Milliseconds that a person has for a whole turn. */
  turnTime?: number
}

export interface ChatLine {
  id: string
  userId: string
  username: string
  message: string
  timestamp: number
  /** For a message that was chosen from a list. */
  quickMessageKey?: string
}

export interface GivenGift {
  id: string
  senderId: string
  recipientId: string
  gift: Gift
  quantity: number
  message?: string
}

export type MatchEvent =
  /** Somebody made a move. */
  | { type: 'moved'; move: unknown }
  /** The state changed without a move. */
  | { type: 'changed' }
  | { type: 'draw-offered'; by: string }
  /** Whoever had offered it hears of it. */
  | { type: 'draw-declined'; offeredBy: string }
  | { type: 'said'; line: ChatLine }
  | { type: 'given'; gift: GivenGift }
  /** Always after the event that tells of the final state. */
  | { type: 'ended'; outcome: Outcome }

/** One match, from the first move to its result. It knows nothing of connections: whoever carries it listens. */
export class Match<State = unknown> {
  readonly id: string
  readonly game: string
  readonly players: readonly string[]
  readonly isPrivate: boolean
  readonly turnTime: number | undefined
  readonly chat: ChatLine[] = []
  /** Milliseconds after which the platform moves for a player, where they differ from its own players' time to think. */
  readonly paces = new Map<string, number>()
  readonly startedAt: number
  /** Grows with every new state. */
  sequence = 0
  /** Grows with every move, and when the turn passes by itself. */
  turnNumber = 0
  drawOfferedBy: string | null = null
  private readonly awaited: Set<string>
  /** When the match last gave somebody something to answer. */
  stirredAt: number
  /** Whoever is to move, or was before the match paused. */
  lastTurn: { player: string; since: number }
  private state: State
  private readonly clock: Clock

  constructor(
    setup: MatchSetup,
    private readonly rules: GameRules<State>,
    { clock, random }: Pick<World, 'clock' | 'random'>,
    private readonly tell: (event: MatchEvent) => void,
  ) {
    const { id = randomUUID(), game, players, isPrivate = false, awaits = [], turnTime, ...options } = setup
    if (!rules.seats.includes(players.length)) throw new Error(`${game} is not played by ${players.length}.`)
    this.id = id
    this.game = game
    this.players = players
    this.isPrivate = isPrivate
    this.turnTime = turnTime
    this.awaited = new Set(awaits)
    this.stirredAt = clock.now()
    this.clock = clock
    this.startedAt = this.stirredAt
    this.state = rules.start(players, { ...options, random, now: this.stirredAt, isAwaiting: this.isAwaiting })
    this.lastTurn = { player: rules.turn(this.state) ?? '', since: this.stirredAt }
  }

  get outcome(): Outcome | null {
    return this.rules.outcome(this.state)
  }

  /** The player whose move the match waits for. */
  get turn(): string | null {
    return this.outcome === null ? this.rules.turn(this.state) : null
  }

  /** Nobody's time runs yet. */
  get isAwaiting(): boolean {
    return this.awaited.size > 0
  }

  /** Answers whether the match has waited for that user. */
  welcome(user: string): boolean {
    if (!this.awaited.has(user)) return false
    if (this.awaited.size === 1) this.begin()
    this.awaited.delete(user)
    return true
  }

  /** Whoever isn't there yet is waited for no longer. */
  begin(): void {
    if (!this.isAwaiting) return
    this.awaited.clear()
    if (this.outcome !== null) return
    const now = this.clock.now()
    this.stirredAt = now
    this.lastTurn = { ...this.lastTurn, since: now }
    this.state = this.rules.begin?.(this.state, now) ?? this.state
    this.sequence += 1
    this.tell({ type: 'changed' })
  }

  seats(user: string): boolean {
    return this.players.includes(user)
  }

  /** Whether an open draw offer waits for that user's answer. */
  isAskedForDraw(user: string): boolean {
    return this.drawOfferedBy !== null && this.drawOfferedBy !== user && this.seats(user)
  }

  /** What that user sees; anybody without a seat sees what spectators see. */
  view(user: string): Record<string, unknown> {
    return this.rules.view(this.state, this.seats(user) ? user : null, this.clock.now())
  }

  side(user: string): string | undefined {
    return this.rules.side?.(this.state, this.seats(user) ? user : null)
  }

  /** Throws an `IllegalMove` when the move doesn't stand, also when it answers a turn that has passed. */
  play(player: string, move: unknown, expectedTurn = this.turnNumber): void {
    this.requirePlayer(player)
    if (expectedTurn !== this.turnNumber) this.refuse('invalidState', 'The match has moved on.')
    if (this.turn !== player) this.refuse('notYourTurn', 'It is not your turn.')
    const next = this.rules.play(this.state, player, move, this.clock.now())
    // Whoever moves on instead of answering has declined.
    this.answerDraw(player, false)
    this.turnNumber += 1
    this.enter(next, { type: 'moved', move })
  }

  resign(player: string): void {
    this.requirePlayer(player)
    this.enter(this.rules.resign(this.state, player, this.clock.now()))
  }

  offerDraw(player: string): void {
    this.requirePlayer(player)
    if (this.rules.agreeDraw === undefined) this.refuse('invalidMoveType', 'This game has no draw offers.')
    if (this.isAskedForDraw(player)) return this.answerDraw(player, true)
    this.drawOfferedBy = player
    this.stirredAt = this.clock.now()
    this.tell({ type: 'draw-offered', by: player })
  }

  answerDraw(player: string, accepts: boolean): void {
    this.requirePlayer(player)
    const offeredBy = this.drawOfferedBy
    if (offeredBy === null || !this.isAskedForDraw(player)) return
    this.drawOfferedBy = null
    if (!accepts || this.rules.agreeDraw === undefined) return this.tell({ type: 'draw-declined', offeredBy })
    this.enter(this.rules.agreeDraw(this.state, this.clock.now()))
  }

  say(userId: string, username: string, message: string, quickMessageKey?: string): void {
    const line = { id: randomUUID(), userId, username, message, timestamp: this.clock.now(), quickMessageKey }
    this.chat.push(line)
    this.tell({ type: 'said', line })
  }

  /** Everybody at the match sees the gift. */
  show(gift: Omit<GivenGift, 'id'>): void {
    this.tell({ type: 'given', gift: { ...gift, id: randomUUID() } })
  }

  /** Lets happen what happens by itself. */
  advance(): void {
    const next = this.outcome === null ? this.rules.advance?.(this.state, this.clock.now()) : undefined
    if (next === undefined || next === this.state) return
    if (this.rules.turn(next) !== this.turn) this.turnNumber += 1
    this.enter(next)
  }

  suggestion(player: string): unknown {
    return this.rules.suggest(this.state, player)
  }

  /** What happens when a person lets the time pass. */
  idleMove(player: string): unknown {
    return this.rules.idle?.(this.state, player) ?? this.suggestion(player)
  }

  runs<Other>(rules: GameRules<Other>): this is Match<Other> {
    return Object.is(this.rules, rules)
  }

  /** Puts the match into another position. */
  arrange(changes: Partial<State>): void {
    this.turnNumber += 1
    this.enter({ ...this.state, ...changes })
  }

  private enter(next: State, event: MatchEvent = { type: 'changed' }): void {
    const before = this.turn
    this.state = next
    this.sequence += 1
    this.stirredAt = this.clock.now()
    const { turn } = this
    if (turn !== null && turn !== before) this.lastTurn = { player: turn, since: this.stirredAt }
    this.tell(event)
    const { outcome } = this
    if (outcome !== null) this.tell({ type: 'ended', outcome })
  }

  private requirePlayer(player: string): void {
    this.advance()
    if (!this.seats(player)) this.refuse('notPlayer', 'You are not a player of this match.')
    if (this.outcome !== null) this.refuse('invalidState', 'The match is over.')
  }

  private refuse(reason: string, message: string): never {
    throw new IllegalMove(`${this.game}.${reason}`, message)
  }
}
