/*
 * Reads a pair of scores from the match's current view, where each game keeps them under a field
 * and keys of its own: colours, teams or player ids.
 */
import { numberOf, recordOf } from '../../src/core/records/read-values'
import type { Match } from '../games/match'

const PIECES: Readonly<Record<string, number>> = { p: 1, n: 3, b: 3, r: 5, q: 9 }

/** The scores of the first two seats as the game counts them; in chess the pieces taken. */
export function matchScores(match: Match): [number, number] {
  const view = match.view('')
  const of = (scores: unknown, one: string, other: string): [number, number] => {
    const counted = recordOf(scores)
    return [numberOf(counted[one]), numberOf(counted[other])]
  }
  switch (match.game) {
    case 'chess': {
      // Anything but a list is worth 0, and so is a piece without an entry in the table. Two pawns
      // and a knight give 1 + 1 + 3 = 5.
      const worth = (pieces: unknown) =>
        Array.isArray(pieces) ? pieces.reduce((sum, piece) => sum + (PIECES[piece] ?? 0), 0) : 0
      const taken = recordOf(view.capturedPieces)
      return [worth(taken.white), worth(taken.black)]
    }
    case 'backgammon':
      return of(view.borneOff, 'white', 'black')
    case 'tarneeb':
      return of(view.totalScores, 'team0', 'team1')
    case 'baloot':
      return of(view.totalPoints, 'team0', 'team1')
    default:
      // The remaining games count by player id, so the order of the seats decides the order of the
      // pair.
      return of(view.scores, match.players[0] ?? '', match.players[1] ?? '')
  }
}
