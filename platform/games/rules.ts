/** A move that the rules don't allow: the key names the text that the player reads. */
export class IllegalMove extends Error {
  constructor(
    readonly errorKey: string,
    message: string,
  ) {
    super(message)
  }
}

export interface StartOptions {
  random: () => number
  now: number
  /** The score that ends a match of several rounds; the game's own when absent. */
  target?: number
  /** Seconds on each player's clock, for games that have one. */
  clock?: number
  /** Seconds that a player gains with every move. */
  increment?: number
  /** Somebody hasn't opened the board yet: clocks stand until `begin`. */
  isAwaiting?: boolean
  /** The languages of a duel. */
  languages?: { native: string; target: string; mode: string }
}

export interface Outcome {
  winner: string | null
  isDraw: boolean
  reason: string
  scores?: Record<string, number>
  /** Fields that only one game tells. */
  details?: Record<string, unknown>
}

/**
 * The rules of one game: plain functions on a state that nobody else looks into, and that they never change in place.
 * Players are named by their user ids, in the order of their seats. Times are milliseconds since the epoch.
 */
export interface GameRules<State = unknown> {
  /** The numbers of players that the game allows. */
  seats: readonly number[]
  start(players: readonly string[], options: StartOptions): State
  /** Everybody is at the board: a game with clocks starts them. */
  begin?(state: State, now: number): State
  /** The player whose move the game waits for; null while it waits for nobody. */
  turn(state: State): string | null
  /**
   * The state after a move; throws an `IllegalMove`. Called only on that player's turn and before the outcome; `move` comes
   * as it was sent: nothing about it is certain.
   */
  play(state: State, player: string, move: unknown, now: number): State
  resign(state: State, player: string, now: number): State
  /** The state after the players agreed on a draw. A game without it knows no draw offers. */
  agreeDraw?(state: State, now: number): State
  /** The viewer's side as the game names it, told beside the view. */
  side?(state: State, viewer: string | null): string
  /** What one viewer sees, with that viewer's legal moves only; null is a spectator. */
  view(state: State, viewer: string | null, now: number): Record<string, unknown>
  outcome(state: State): Outcome | null
  /** A sensible move for a player who isn't a person, asked for only on that player's turn. */
  suggest(state: State, player: string): unknown
  /** What is played for a person who lets the time pass; a suggested move when absent. */
  idle?(state: State, player: string): unknown
  /** What happens by itself: a flag falls, a full trick is cleared. Answers the same state when nothing did. */
  advance?(state: State, now: number): State
}
