import type { Match } from '../games/match'

/** A quiet game of chess, so that nobody has to think about it. */
const CHESS = `e2e4 e7e5 g1f3 b8c6 f1c4 f8c5 c2c3 g8f6 d2d3 d7d6 e1g1 e8g8 f1e1 a7a6 c4b3 c5a7 h2h3 h7h6 b1d2 f8e8 d2f1 c8e6`
const chessMoves = CHESS.split(' ').map((move) => ({ from: move.slice(0, 2), to: move.slice(2) }))

/** Plays the first moves of a match that has been going on for a while when somebody looks at it. */
export function playOpening(match: Match, moves: number): void {
  for (let count = 0; count < moves && match.turn !== null; count += 1) {
    const move = match.game === 'chess' ? chessMoves[count] : match.suggestion(match.turn)
    if (move === undefined) return
    match.play(match.turn, move)
  }
}
