import type { World } from '../world'
import { worldPart } from '../world-part'
import { Match, type MatchEvent, type MatchSetup } from './match'
import { games } from './registry'

const TICK = 100
/** Milliseconds by which the platform lets a person's table go first: most play for their player when the time ends. */
const LEEWAY = 2000
/** Milliseconds that whoever has opened the board waits for the others before the clocks start. */
const LONGEST_WAIT = 60_000
/** The platform's own players agree to a draw only in a long match. */
const LONG_MATCH = 40

type Listener = (match: Match, event: MatchEvent) => void

/** All matches, whichever socket carries them. Their time goes on while somebody watches. */
export class Matches {
  /** Milliseconds that the platform's own players think about a move. */
  thinkingTime = 900
  /** Milliseconds for each move of a person where a turn has no time of its own: what the tables count by themselves. */
  longestMove = 30_000
  private readonly all = new Map<string, Match>()
  private readonly listeners: Listener[] = []
  private readonly watchers = new Map<Match, number>()
  private stopTicking: (() => void) | undefined

  constructor(private readonly world: World) {}

  /** Takes the place of an older match of the same id. */
  create(setup: MatchSetup): Match {
    const game = games[setup.game]
    if (game === undefined) throw new Error(`There is no game "${setup.game}".`)
    const match: Match = new Match(setup, game.rules, this.world, (event) => {
      for (const listener of this.listeners) listener(match, event)
    })
    this.all.set(match.id, match)
    return match
  }

  find(id: string): Match | undefined {
    return this.all.get(id)
  }

  /** Hears of everything that happens in any match. */
  listen(listener: Listener): void {
    this.listeners.push(listener)
  }

  /** For every connection that shows the match, and whose it is; the returned function ends it. */
  watch(match: Match, user = ''): () => void {
    // Whoever comes back to an empty table has a whole turn, and so has a player whose table counts by itself.
    const countsAnew = match.turnTime === undefined && match.turn === user
    if ((!this.isWatched(match) || countsAnew) && match.outcome === null) match.stirredAt = this.world.clock.now()
    this.watchers.set(match, (this.watchers.get(match) ?? 0) + 1)
    // Without a time of its own the match is counted by its tables, from the moment they are open.
    const longestWait = match.game === 'chess' || match.turnTime !== undefined ? LONGEST_WAIT : 0
    if (match.welcome(user) && match.isAwaiting) this.world.clock.after(longestWait, () => match.begin())
    this.stopTicking ??= this.world.clock.every(TICK, this.tick)
    return () => {
      const left = (this.watchers.get(match) ?? 1) - 1
      if (left > 0) this.watchers.set(match, left)
      else this.watchers.delete(match)
      if (this.watchers.size > 0) return
      this.stopTicking?.()
      this.stopTicking = undefined
    }
  }

  /** Nobody plays it any more, and it has no outcome. */
  remove(match: Match): void {
    if (this.all.get(match.id) === match) this.all.delete(match.id)
    this.watchers.delete(match)
  }

  isWatched(match: Match): boolean {
    return this.watchers.has(match)
  }

  readonly nameOf = (player: string): string => this.world.nameOf(player) ?? player.replace(/^bot-/, 'Bot ')

  private readonly tick = (): void => {
    for (const match of this.watchers.keys()) {
      match.advance()
      if (match.outcome === null) this.playForThePlatform(match)
    }
  }

  private playForThePlatform(match: Match): void {
    const { turn } = match
    const waited = this.world.clock.now() - match.stirredAt
    const asked = match.players.find((player) => !this.world.canSignIn(player) && match.isAskedForDraw(player))
    if (asked !== undefined) {
      if (waited >= this.thinkingTime) match.answerDraw(asked, match.turnNumber >= LONG_MATCH)
    } else if (turn !== null && waited >= this.paceOf(match, turn)) {
      this.moveForThePlatform(match, turn)
    }
  }

  /** Milliseconds after the last move when the next one is made for that player. */
  private paceOf(match: Match, player: string): number {
    const pace = match.paces.get(player) ?? (this.world.canSignIn(player) ? undefined : this.thinkingTime)
    if (pace !== undefined) return pace
    if (match.game === 'chess' || match.isAwaiting) return Infinity
    if (match.turnTime === undefined) return this.longestMove + LEEWAY
    return Math.max(0, match.lastTurn.since + match.turnTime - match.stirredAt) + LEEWAY
  }

  private moveForThePlatform(match: Match, player: string): void {
    try {
      match.play(player, this.world.canSignIn(player) ? match.idleMove(player) : match.suggestion(player))
    } catch (error) {
      console.error(error)
      match.resign(player)
    }
  }
}

export const matchesOf = worldPart((world) => new Matches(world))
