import { backgammon } from './backgammon'
import { baloot } from './baloot'
import { chess } from './chess'
import { domino } from './domino'
import { languageduel } from './languageduel'
import type { GameRules } from './rules'
import { tarneeb } from './tarneeb'

export interface Game {
  rules: GameRules
  /** How the demo matches on its match screen are set up. */
  demo?: { seats: number; clock?: number; target?: number }
}

/** Every game under the key that addresses and frames name it by. */
export const games: Readonly<Record<string, Game>> = {
  chess: { rules: chess, demo: { seats: 2, clock: 600 } },
  backgammon: { rules: backgammon, demo: { seats: 2 } },
  domino: { rules: domino, demo: { seats: 2 } },
  tarneeb: { rules: tarneeb, demo: { seats: 4 } },
  baloot: { rules: baloot, demo: { seats: 4 } },
  languageduel: { rules: languageduel },
}
