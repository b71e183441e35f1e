import { checkersAt, DIRECTION, ENTRY, EXIT, type Position, type Side } from '@/games/backgammon/sides'
import { pointLabel } from '@/games/backgammon/table-places'

interface Way {
  from: number
  to: number
}

/** As players write a move: "bar/3", "7/13", "21/off". */
export function notation(side: Side, { from, to }: Way): string {
  const start = from === ENTRY[side] ? 'bar' : pointLabel(side, from)
  return `${start}/${to === EXIT[side] ? 'off' : pointLabel(side, to)}`
}

/** How a side's checkers have come on from one position to another, whatever lay between; hit ones aside. */
export function playedBetween(before: Position, after: Position, side: Side): Way[] {
  const countAt = (position: Position, point: number) =>
    point === EXIT[side] ? position.borneOff[side] : checkersAt(position, side, point)
  const onTheWay = [ENTRY[side], ...before.board.keys(), EXIT[side]].toSorted((one, other) => (one - other) * DIRECTION[side])
  const left: number[] = []
  return onTheWay.flatMap((point) => {
    const change = countAt(after, point) - countAt(before, point)
    for (let gone = change; gone < 0; gone += 1) left.push(point)
    const arrived = change > 0 ? left.splice(-change) : []
    return arrived.map((from) => ({ from, to: point }))
  })
}
