export interface Size {
  width: number
  height: number
}

export interface Place {
  x: number
  y: number
}

/** A tile's home on the grid and where it lies now: its top-left corner in pixels and its turn in degrees. */
export interface Pose extends Place {
  row: number
  col: number
  rot: number
}

export interface Counts {
  moveCount: number
  placed: number
  total: number
}

const LEAST_REACH = 14
const REACH = 0.1

export function snapPos({ row, col }: Pick<Pose, 'row' | 'col'>, tile: Size): Place {
  return { x: col * tile.width, y: row * tile.height }
}

export function isHome(pose: Pose, tile: Size): boolean {
  const home = snapPos(pose, tile)
  const isNear = (distance: number, side: number) => Math.abs(distance) < Math.max(LEAST_REACH, REACH * side)
  return isNear(pose.x - home.x, tile.width) && isNear(pose.y - home.y, tile.height) && pose.rot % 360 === 0
}

export function keepOnBoard({ x, y }: Place, board: Size, tile: Size): Place {
  const clamp = (value: number, room: number) => Math.min(Math.max(0, value), Math.max(0, room))
  return { x: clamp(x, board.width - tile.width), y: clamp(y, board.height - tile.height) }
}

/** The next line of the grid in that direction (1 or -1): by keys a tile goes from cell to cell. */
export function nextLine(position: number, side: number, direction: number): number {
  const cells = position / side
  // A tile that stands on a line, but for rounding, goes on to the next one.
  const line = direction > 0 ? Math.floor(cells + 0.01) + 1 : Math.ceil(cells - 0.01) - 1
  return line * side
}

export function calcScore({ moveCount, placed, total }: Counts, ms: number): number {
  const ratio = total === 0 ? 0 : placed / total
  const score = Math.floor(ratio * 1000) - Math.floor(ms / 1000) - Math.max(0, moveCount - total)
  return Math.min(1000, Math.max(0, score))
}

/** Minutes and seconds, "01:15". */
export function fmt(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`
}
