export type Side = 'white' | 'black'
export type PerSide = Readonly<Record<Side, number>>

/** Where all checkers stand: points from 0 to 23, white counted up and black counted down from zero. */
export interface Position {
  board: readonly number[]
  bar: PerSide
  borneOff: PerSide
}

export const POINTS = 24
export const CHECKERS = 15
/** White moves up and black down; checkers enter from one end and leave at the other. */
export const DIRECTION: PerSide = { white: 1, black: -1 }
export const ENTRY: PerSide = { white: -1, black: POINTS }
export const EXIT: PerSide = { white: POINTS, black: -1 }
const BAR_PIPS = 25

export const otherSide = (side: Side): Side => (side === 'white' ? 'black' : 'white')

/** That side's checkers on a point, or on the bar when the point is where they enter. */
export function checkersAt({ board, bar }: Omit<Position, 'borneOff'>, side: Side, point: number): number {
  return point === ENTRY[side] ? bar[side] : Math.max(0, (board[point] ?? 0) * DIRECTION[side])
}

/** The same, or the checkers that have left the board when the point is where they leave it. */
export const countAt = (position: Position, side: Side, point: number): number =>
  point === EXIT[side] ? position.borneOff[side] : checkersAt(position, side, point)

export const pipsLeft = (side: Side, point: number): number => Math.abs(EXIT[side] - point)

export function pipCount(position: Omit<Position, 'borneOff'>, side: Side): number {
  const onBoard = position.board.map((_, point) => checkersAt(position, side, point) * pipsLeft(side, point))
  return onBoard.reduce((sum, pips) => sum + pips, position.bar[side] * BAR_PIPS)
}
