import { checkersAt, ENTRY, EXIT, otherSide, pipsLeft, type Position, type Side } from '@/games/backgammon/sides'

/** A move that the server allows; points travel as text or as numbers. */
export interface LegalMove {
  type: string
  from?: string | number
  to?: string | number
}

export interface Way {
  from: number
  to: number
}

const readPoint = (value: string | number | undefined): number => Number.parseInt(String(value), 10)

export function waysOf(moves: readonly LegalMove[]): Way[] {
  const ways = moves.map(({ from, to }) => ({ from: readPoint(from), to: readPoint(to) }))
  return ways.filter(({ from, to }) => Number.isInteger(from) && Number.isInteger(to))
}

export function targetsOf(ways: readonly Way[], point: number | null): number[] {
  return ways.filter(({ from }) => from === point).map(({ to }) => to)
}

interface Press {
  selected: number | null
  move?: Way
}

/** What a press on a point does: the checker moves, or the selection changes. */
export function pressPoint(point: number, selected: number | null, isOwn: boolean, ways: readonly Way[]): Press {
  if (selected !== null && targetsOf(ways, selected).includes(point)) {
    return { selected: null, move: { from: selected, to: point } }
  }
  const canSelect = isOwn && (selected !== null || targetsOf(ways, point).length > 0)
  return { selected: canSelect ? point : null }
}

export interface TurnFacts extends Omit<Position, 'borneOff'> {
  side: Side
  validMoves: readonly LegalMove[]
  mustRoll: boolean
  /** Whether the other side has offered a double. */
  isAskedToDouble: boolean
}

type TimeoutAction = { type: 'accept_double' | 'roll' } | ({ type: 'move' } & Way)

function scoreOf({ from, to }: Way, { side, ...position }: TurnFacts): number {
  if (to === EXIT[side]) return 120 + wayScore(side, from, to)
  const isHit = checkersAt(position, otherSide(side), to) === 1
  const makesPoint = checkersAt(position, side, to) === 1
  return (from === ENTRY[side] ? 70 : 0) + (isHit ? 60 : 0) + (makesPoint ? 24 : 0) + wayScore(side, from, to)
}

const wayScore = (side: Side, from: number, to: number) => 3 * (pipsLeft(side, from) - pipsLeft(side, to))

/** What the board does for a player whose time has run out. */
export function pickTimeoutAction(facts: TurnFacts): TimeoutAction | null {
  const { validMoves, mustRoll, isAskedToDouble } = facts
  if (isAskedToDouble) return { type: 'accept_double' }
  if (mustRoll) return { type: 'roll' }
  const ways = waysOf(validMoves.filter(({ type }) => type === 'move'))
  const [best] = ways.sort((one, other) => scoreOf(other, facts) - scoreOf(one, facts))
  if (best !== undefined) return { type: 'move', ...best }
  const other = validMoves[0]?.type
  return other === 'accept_double' || other === 'roll' ? { type: other } : null
}
