import { countAt, ENTRY, EXIT, type Position, type Side } from '@/games/backgammon/sides'

/** Keeps its id through the whole match, so that a move is seen as one checker on its way. */
export interface Checker {
  id: number
  side: Side
  point: number
  /** Its height in the stack, from 0. */
  level: number
}

/** The checkers in a new position: those that can stay do, the others take the free places. */
export function rearranged(checkers: readonly Checker[], position: Position): Checker[] {
  return [...ofSide('white', checkers, position), ...ofSide('black', checkers, position)]
}

function ofSide(side: Side, checkers: readonly Checker[], position: Position): Checker[] {
  const own = checkers.filter((checker) => checker.side === side)
  const staying = own.filter(({ point, level }) => level < countAt(position, side, point))
  const leaving = own.filter((checker) => !staying.includes(checker))
  const places = [ENTRY[side], ...position.board.keys(), EXIT[side]].flatMap((point) => {
    const taken = staying.filter((checker) => checker.point === point).length
    return Array.from({ length: countAt(position, side, point) - taken }, (_, index) => ({ point, level: taken + index }))
  })
  const freshId = Math.max(-1, ...own.map(({ id }) => id)) + 1
  const arriving = places.map((place, index) => ({ id: leaving[index]?.id ?? freshId + index, side, ...place }))
  return [...staying, ...arriving].sort((one, other) => one.id - other.id)
}
