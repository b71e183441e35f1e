import type { Way } from '@/games/backgammon/legal-moves'
import { countAt, DIRECTION, ENTRY, EXIT, type Position, type Side } from '@/games/backgammon/sides'
import { pointLabel } from '@/games/backgammon/table-places'

/** As players write a move: "bar/3", "7/13", "21/off". */
export function notation(side: Side, { from, to }: Way): string {
  const start = from === ENTRY[side] ? 'bar' : pointLabel(side, from)
  return `${start}/${to === EXIT[side] ? 'off' : pointLabel(side, to)}`
}

/** The ways of a side's checkers from one position to a later one; those that were hit are left out. */
export function playedBetween(before: Position, after: Position, side: Side): Way[] {
  const onTheWay = [ENTRY[side], ...before.board.keys(), EXIT[side]].toSorted((one, other) => (one - other) * DIRECTION[side])
  const left: number[] = []
  return onTheWay.flatMap((point) => {
    const change = countAt(after, side, point) - countAt(before, side, point)
    for (let gone = change; gone < 0; gone += 1) left.push(point)
    const arrived = change > 0 ? left.splice(-change) : []
    return arrived.map((from) => ({ from, to: point }))
  })
}
