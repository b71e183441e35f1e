import type { Suit } from '../../src/games/cards/cards'
import type { PlayedCard } from './baloot-cards'
import type { Project } from './baloot-projects'
import type { DealtCard } from './card-pack'
import type { Outcome } from './rules'

/** Eight cards to each hand. */
export const TRICKS = 8

export interface Choice {
  seat: number
  gameType: 'sun' | 'hokm'
  /** Null in sun. */
  trumpSuit: Suit | null
}

export type Points = readonly [team0: number, team1: number]

export interface EndedRound {
  gameType: Choice['gameType']
  /** As counted in the round: ten of them make one point of the match. */
  points: Points
  /** What the round adds to the match. */
  scores: Points
  isKaboot: boolean
  projects: readonly Project[]
}

export interface BalootState {
  players: readonly string[]
  target: number
  random: () => number
  phase: 'choosing' | 'playing' | 'finished'
  round: number
  dealer: number
  hands: readonly (readonly DealtCard[])[]
  /** Whoever chooses the game type, or has chosen it. */
  chooser: number
  passRound: 1 | 2
  passCount: number
  /** The round's; null while it is being chosen. */
  choice: Choice | null
  /** Also that of the round before, until the next choice. */
  lastChoice: Choice | null
  projects: readonly Project[]
  /** The seat to act; null while the table rests. */
  turn: number | null
  trick: readonly PlayedCard[]
  lastTrick: readonly PlayedCard[]
  lastTrickWinner: number | null
  lastTrickPoints: number
  tricks: Points
  /** The points of the tricks taken in the round. */
  points: Points
  /** The points of the match. */
  scores: Points
  endedRound: EndedRound | null
  /** When the table's rest ends. */
  restsUntil: number | null
  outcome: Outcome | null
}
