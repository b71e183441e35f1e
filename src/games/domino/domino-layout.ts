import type { PlacedTile } from '@/games/domino/domino-board-state'
import { type ChainEnd, type DominoTile, dominoTileKey, isDouble } from '@/games/domino/domino-tile'

type Direction = 'left' | 'right' | 'up' | 'down'

/** A tile's centre, seen from the anchor's centre, in pixels at scale 1; y points down. */
export interface LaidTile {
  tile: DominoTile
  x: number
  y: number
  /** Degrees: at 90 the left value lies on the left, at 270 on the right; at 0 it stands on top, at 180 below. */
  rotation: number
}

interface Size {
  width: number
  height: number
}

/** The room that the chain takes; the offsets move its middle to the centre of the lane. */
interface Bounds extends Size {
  offsetX: number
  offsetY: number
}

export interface ChainLayout {
  /** In the order of the chain. */
  tiles: readonly LaidTile[]
  bounds: Bounds
  /** Where a tile would lie that joins this end. */
  placeAt: (tile: DominoTile, end: ChainEnd) => LaidTile
}

const wide = { long: 64, short: 32, overlap: 1.2, rise: 2, fewestPerRow: 4, mostPerRow: 8, margin: 44 }
const narrow = { long: 48, short: 24, overlap: 0.8, rise: 1, fewestPerRow: 3, mostPerRow: 6, margin: 28 }
const measuresFor = (compact: boolean) => (compact ? narrow : wide)

/** Each arm keeps to its side of the anchor's row and goes there and back in rows ever further out. */
const routes: Record<ChainEnd, readonly Direction[]> = {
  left: ['left', 'down', 'right', 'down'],
  right: ['right', 'up', 'left', 'up'],
}

const isLevel = (direction: Direction) => direction === 'left' || direction === 'right'
const signOf = (direction: Direction) => (direction === 'left' || direction === 'up' ? -1 : 1)
const clamp = (least: number, value: number, most: number) => Math.max(least, Math.min(most, value))

export const isSideways = (rotation: number) => Math.abs(rotation % 180) === 90

/** Doubles stand across the line of play; the others lie along it, with equal values touching. */
function rotationAlong(tile: DominoTile, direction: Direction, side: ChainEnd): number {
  if (isDouble(tile)) return isLevel(direction) ? 0 : 90
  const isTurnedRound = (side === 'right') !== (signOf(direction) === 1)
  return (isLevel(direction) ? 90 : 0) + (isTurnedRound ? 180 : 0)
}

function halfExtents(rotation: number, compact: boolean) {
  const { long, short } = measuresFor(compact)
  const [width, height] = isSideways(rotation) ? [long, short] : [short, long]
  return { halfWidth: width / 2, halfHeight: height / 2 }
}

/** How many tiles go out from the anchor before an arm turns; both arms share the lane. */
export function tilesPerRow(laneWidth: number, compact: boolean): number {
  const { long, overlap, fewestPerRow, mostPerRow } = measuresFor(compact)
  return clamp(fewestPerRow, Math.floor((laneWidth / 2 - 24) / (long - overlap)), mostPerRow)
}

interface Stop extends Omit<LaidTile, 'tile'> {
  /** Counts the straight runs of the arm. */
  run: number
  tilesInRun: number
}

interface Path {
  side: ChainEnd
  compact: boolean
  perRow: number
}

const directionOf = (run: number, side: ChainEnd) => routes[side][run % 4] ?? side

function isRunOver(last: Stop, tile: DominoTile, { side, compact, perRow }: Path): boolean {
  const { run, tilesInRun, rotation } = last
  const { long, overlap, rise } = measuresFor(compact)
  if (run === 0) return tilesInRun === perRow
  const direction = directionOf(run, side)
  // A double alone would leave too little room between two rows.
  if (!isLevel(direction)) return tilesInRun >= rise && (tilesInRun > 1 || !isSideways(rotation))
  const next = halfExtents(rotationAlong(tile, direction, side), compact)
  const end = signOf(direction) * last.x + halfExtents(rotation, compact).halfWidth + 2 * next.halfWidth - overlap
  return end > long * (perRow + 0.5)
}

function nextStop(last: Stop, tile: DominoTile, path: Path): Stop {
  const { side, compact } = path
  const { short, overlap } = measuresFor(compact)
  const turns = isRunOver(last, tile, path)
  const run = turns ? last.run + 1 : last.run
  const [from, to] = [directionOf(last.run, side), directionOf(run, side)]
  const rotation = rotationAlong(tile, to, side)
  const halfAlong = (lying: number, direction: Direction) =>
    halfExtents(lying, compact)[isLevel(direction) ? 'halfWidth' : 'halfHeight']
  const forward = signOf(to) * (halfAlong(last.rotation, to) + halfAlong(rotation, to) - overlap)
  // Round a corner a tile joins the outer half of the one before it.
  const aside = turns ? signOf(from) * (halfAlong(last.rotation, from) - short / 2) : 0
  const [dx, dy] = isLevel(to) ? [forward, aside] : [aside, forward]
  return { x: last.x + dx, y: last.y + dy, rotation, run, tilesInRun: turns ? 1 : last.tilesInRun + 1 }
}

/** Places one arm of the chain, the tile beside the anchor first. */
function layoutSnake(arm: readonly DominoTile[], anchorRotation: number, path: Path): LaidTile[] {
  let stop: Stop = { x: 0, y: 0, rotation: anchorRotation, run: 0, tilesInRun: 0 }
  return arm.map((tile) => {
    stop = nextStop(stop, tile, path)
    return { tile, x: stop.x, y: stop.y, rotation: stop.rotation }
  })
}

function boundsOf(tiles: readonly LaidTile[], compact: boolean): Bounds {
  if (tiles.length === 0) return { offsetX: 0, offsetY: 0, width: 0, height: 0 }
  const boxes = tiles.map(({ x, y, rotation }) => ({ x, y, ...halfExtents(rotation, compact) }))
  const minX = Math.min(...boxes.map(({ x, halfWidth }) => x - halfWidth))
  const maxX = Math.max(...boxes.map(({ x, halfWidth }) => x + halfWidth))
  const minY = Math.min(...boxes.map(({ y, halfHeight }) => y - halfHeight))
  const maxY = Math.max(...boxes.map(({ y, halfHeight }) => y + halfHeight))
  return { offsetX: -(minX + maxX) / 2, offsetY: -(minY + maxY) / 2, width: maxX - minX, height: maxY - minY }
}

/** The tile that the drawing is centred on: it stays the same while others join on either side of it. */
export function anchorOf(boardTiles: readonly PlacedTile[], known: string | null): string | null {
  const keys = boardTiles.map(({ tile }) => dominoTileKey(tile))
  return known !== null && keys.includes(known) ? known : (keys[0] ?? null)
}

/** Lays the whole chain out as two arms around its anchor. */
export function layoutChain(
  boardTiles: readonly PlacedTile[],
  anchorKey: string | null,
  { compact, perRow }: Omit<Path, 'side'>,
): ChainLayout {
  const index = boardTiles.findIndex(({ tile }) => dominoTileKey(tile) === anchorKey)
  const anchor = boardTiles[index]
  const rotation = anchor?.rotation ?? 90
  const arms = {
    left: boardTiles.slice(0, Math.max(0, index)).map(({ tile }) => tile).toReversed(),
    right: boardTiles.slice(index + 1).map(({ tile }) => tile),
  }
  const lay = (side: ChainEnd, joining: DominoTile[] = []) =>
    layoutSnake([...arms[side], ...joining], rotation, { side, compact, perRow })
  const centre = anchor ? [{ tile: anchor.tile, x: 0, y: 0, rotation }] : []
  const tiles = [...lay('left').toReversed(), ...centre, ...lay('right')]

  const placeAt = (tile: DominoTile, end: ChainEnd): LaidTile => {
    const first = { tile, x: 0, y: 0, rotation: isDouble(tile) ? 0 : 90 }
    return anchor ? (lay(end, [tile]).at(-1) ?? first) : first
  }
  return { tiles, bounds: boundsOf(tiles, compact), placeAt }
}

function scaleForCount(count: number): number {
  if (count <= 10) return 1
  return count <= 16 ? 0.95 : Math.max(0.7, 1 - 0.018 * (count - 16))
}

/** The scale at which the chain fits its lane. */
export function boardScale({ tiles, bounds }: ChainLayout, lane: Size, compact: boolean): number {
  const { margin } = measuresFor(compact)
  const fitting = Math.min(
    Math.max(140, lane.width - 2 * margin) / Math.max(1, bounds.width),
    Math.max(120, lane.height - 2 * margin) / Math.max(1, bounds.height),
  )
  return clamp(0.46, fitting, scaleForCount(tiles.length))
}

/** In pixels; the board grows with its chain up to a limit. */
export function boardHeight(chainHeight: number, compact: boolean, isSpectator: boolean): number {
  const [base, threshold, most] = compact ? [isSpectator ? 220 : 252, 120, 44] : [isSpectator ? 290 : 340, 168, 78]
  return Math.round(base + Math.min(most, 0.55 * Math.max(0, chainHeight - threshold)))
}

interface Lane extends Size {
  scale: number
  compact: boolean
}

/** A tile that would stick out of the lane, moved just inside it. */
export function placeInLane(laid: LaidTile, { bounds }: ChainLayout, { scale, width, height, compact }: Lane): LaidTile {
  const { halfWidth, halfHeight } = halfExtents(laid.rotation, compact)
  const within = (centre: number, offset: number, length: number, half: number) => {
    const most = Math.max(0, length / 2 / scale - half - 4)
    return clamp(-most, centre + offset, most) - offset
  }
  return {
    ...laid,
    x: within(laid.x, bounds.offsetX, width, halfWidth),
    y: within(laid.y, bounds.offsetY, height, halfHeight),
  }
}
