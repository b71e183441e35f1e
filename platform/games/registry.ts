import { chess } from './chess'
import type { GameRules } from './rules'

export interface Game {
  rules: GameRules
  /** How the demo matches on its match screen are set up. */
  demo?: { seats: number; clock?: number; target?: number }
}

/** Every game under the key that addresses and frames name it by. */
export const games: Readonly<Record<string, Game>> = {
  chess: { rules: chess, demo: { seats: 2, clock: 600 } },
}
