export interface DominoTile {
  left: number
  right: number
  id?: string
}

export type ChainEnd = 'left' | 'right'

/** The same text for a tile however it is turned. */
export function dominoTileKey({ id, left, right }: DominoTile): string {
  return id || `${Math.min(left, right)}-${Math.max(left, right)}`
}

type Pips = Pick<DominoTile, 'left' | 'right'>

/** What a tile is called: "6-4". */
export const pipsText = ({ left, right }: Pips) => `${left}-${right}`

export const isDouble = ({ left, right }: Pips) => left === right

export const flipDominoTile = (tile: DominoTile): DominoTile => ({ ...tile, left: tile.right, right: tile.left })

/** Whether both show the same pips, however they are turned. */
export function isSameTile(one: Pips, other: Pips): boolean {
  return (one.left === other.left && one.right === other.right) || (one.left === other.right && one.right === other.left)
}

/** The tile turned so that its matching half touches the chain. */
export function orientTileForEnd(tile: DominoTile, end: ChainEnd, leftEnd: number, rightEnd: number): DominoTile {
  const [open, touching, outer] =
    end === 'left' ? [leftEnd, tile.right, tile.left] : [rightEnd, tile.left, tile.right]
  return touching !== open && outer === open ? flipDominoTile(tile) : tile
}

interface OpenEnds {
  leftEnd: number
  rightEnd: number
  /** No tile has been played yet. */
  isEmpty: boolean
}

/** The ends that a tile fits. On an empty board both are one place, and the left stands for it. */
export function fittingEnds({ left, right }: DominoTile, { leftEnd, rightEnd, isEmpty }: OpenEnds): ChainEnd[] {
  if (isEmpty) return ['left']
  const ends: ChainEnd[] = []
  if (left === leftEnd || right === leftEnd) ends.push('left')
  if (left === rightEnd || right === rightEnd) ends.push('right')
  return ends
}
