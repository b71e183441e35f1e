import type { Suit } from '../../src/games/cards/cards'
import type { Project } from './baloot-projects'
import type { Points, TrickTable } from './trick-table'

/** Eight cards to each hand. */
export const TRICKS = 8

export interface Choice {
  seat: number
  gameType: 'sun' | 'hokm'
  /** Null in sun. */
  trumpSuit: Suit | null
}

export interface EndedRound {
  gameType: Choice['gameType']
  /** As counted in the round: ten of them make one point of the match. */
  points: Points
  /** What the round adds to the match. */
  scores: Points
  isKaboot: boolean
  projects: readonly Project[]
}

export interface BalootState extends TrickTable {
  phase: 'choosing' | 'playing' | 'finished'
  /** Whoever chooses the game type, or has chosen it. */
  chooser: number
  passRound: 1 | 2
  passCount: number
  /** The round's; null while it is being chosen. */
  choice: Choice | null
  /** Also that of the round before, until the next choice. */
  lastChoice: Choice | null
  projects: readonly Project[]
  lastTrickPoints: number
  /** The points of the tricks taken in the round. */
  points: Points
  endedRound: EndedRound | null
}
