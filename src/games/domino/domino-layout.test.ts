/*
 * Checks the geometry of the chain: exact positions round a corner, no overlaps, touching values,
 * a readable scale and a steady anchor. Full chains come from a search over the 28 tiles, and
 * helpers turn laid tiles back into boxes or half centres to measure them. The helpers repeat the
 * tile sizes of the layout and must change with them.
 */
import { expect, test } from 'vitest'
import { usualRotation } from '@/games/domino/domino-board-state'
import {
  anchorOf,
  boardHeight,
  boardScale,
  type ChainLayout,
  isSideways,
  type LaidTile,
  layoutChain,
  tilesPerRow,
} from '@/games/domino/domino-layout'
import { type DominoTile, dominoTileKey, isDouble } from '@/games/domino/domino-tile'

const tile = (left: number, right: number): DominoTile => ({ left, right })
/**
 * The layout takes just the anchor's rotation from here and works out the others itself.
 */
const placed = (tiles: readonly DominoTile[]) => tiles.map((each) => ({ tile: each, rotation: usualRotation(each) }))

/** All 28 tiles in one chain; another start gives another place to each double. */
function fullChain(start: number): DominoTile[] {
  const values = [0, 1, 2, 3, 4, 5, 6]
  // Slicing from `left` yields each pair once: 7 + 6 + 5 + 4 + 3 + 2 + 1 = 28.
  const rest = values.flatMap((left) => values.slice(left).map((right) => tile(left, right)))
  const chain: DominoTile[] = []
  // Depth-first search: lays a tile that fits the open value and goes on from its other value.
  // Returns false at a dead end, so that the caller tries its next tile.
  const extend = (open: number): boolean => {
    if (rest.length === 0) return true
    for (const [index, next] of rest.entries()) {
      if (next.left !== open && next.right !== open) continue
      // With 2 open, the tile 0-2 is laid as 2-0 and leaves 0 open.
      const outer = next.left === open ? next.right : next.left
      rest.splice(index, 1)
      chain.push(tile(open, outer))
      if (extend(outer)) return true
      chain.pop()
      // Goes back to the same index, or the loop over `rest` would skip or repeat tiles.
      rest.splice(index, 0, next)
    }
    return false
  }
  extend(start)
  return chain
}

/** The widest strip, in pixels at scale 1, by which one tile lies over another. */
function deepestCover({ tiles }: ChainLayout, compact: boolean): number {
  // Length and width of a tile at scale 1, for phones and for wider screens.
  const [long, short] = compact ? [48, 24] : [64, 32]
  const boxes = tiles.map(({ x, y, rotation }) => (isSideways(rotation) ? [x, y, long, short] : [x, y, short, long]))
  const covers = boxes.flatMap(([x = 0, y = 0, width = 0, height = 0], index) =>
    boxes.slice(index + 1).map(([x2 = 0, y2 = 0, width2 = 0, height2 = 0]) => {
      // How far two boxes overlap on each axis; negative means a gap. Tiles cover each other only
      // if both are positive, so the smaller one decides. Two level tiles 62.8 apart give 64 -
      // 62.8 = 1.2 across and 32 down, hence 1.2.
      const [across, down] = [(width + width2) / 2 - Math.abs(x - x2), (height + height2) / 2 - Math.abs(y - y2)]
      return Math.min(across, down)
    }),
  )
  return Math.max(...covers)
}

test('an arm goes out, turns at its last tile and comes back', () => {
  const chain = [tile(0, 1), tile(1, 2), tile(3, 3), tile(4, 5), tile(5, 6), tile(6, 6), tile(2, 4)]
  // The anchor is the first tile, so the left arm is empty and the right one is tested alone.
  const { tiles } = layoutChain(placed(chain), '0-1', { compact: false, perRow: 5 })
  const centres = tiles.slice(1).map(({ x, y, rotation }) => [x, y, rotation].map((value) => Math.round(value * 10) / 10))
  // Two lying tiles are 32 + 32 - 1.2 = 62.8 apart, a lying one and a double 32 + 16 - 1.2 = 46.8.
  // The fifth tile fills the run, so the sixth goes up by 62.8 at the same x.
  expect(centres).toEqual([
    [62.8, 0, 90],
    [109.6, 0, 0],
    [156.4, 0, 90],
    [219.2, 0, 90],
    [266, 0, 0],
    [266, -62.8, 180],
  ])
})

test('no tile of a full chain covers another, wherever the anchor is', () => {
  for (const start of [0, 1, 2, 3, 4, 5, 6]) {
    const chain = fullChain(start)
    expect(chain).toHaveLength(28)
    // Tries each tile as anchor with the smallest and the largest row length of both sizes.
    for (const [anchor, compact, perRow] of chain.flatMap((each) => [
      [each, true, 3] as const,
      [each, true, 6] as const,
      [each, false, 4] as const,
      [each, false, 8] as const,
    ])) {
      const layout = layoutChain(placed(chain), dominoTileKey(anchor), { compact, perRow })
      // Neighbours overlap by 1.2 on purpose, or 0.8 on phones; the limit leaves a little for
      // rounding.
      expect(deepestCover(layout, compact)).toBeLessThan(1.3)
    }
  }
})

/** The middle of a tile's half, by how its rotation is drawn. */
function middleOf({ x, y, rotation }: LaidTile, half: 'left' | 'right'): [number, number] {
  // Half centres lie 16 pixels from the middle of a 64-pixel tile, so this fits the wide size
  // alone. At 90 the left half is at -16, at 270 at +16.
  const away = (half === 'left') === rotation < 180 ? -16 : 16
  return isSideways(rotation) ? [x + away, y] : [x, y + away]
}

test('equal values touch on both arms, there and back', () => {
  const { tiles } = layoutChain(placed(fullChain(2)), '1-4', { compact: false, perRow: 4 })
  for (const [index, next] of tiles.slice(1).entries()) {
    // The slice starts one later, so the same index in `tiles` is the tile before `next`.
    const last = tiles[index]
    // Doubles stand across the line and have equal halves, so the comparison would say nothing
    // about them.
    if (last === undefined || isDouble(last.tile) || isDouble(next.tile)) continue
    const distances = (['right', 'left'] as const).flatMap((of) =>
      (['left', 'right'] as const).map((to) => {
        const [[x, y], [x2, y2]] = [middleOf(last, of), middleOf(next, to)]
        return Math.hypot(x - x2, y - y2)
      }),
    )
    // The first distance joins the right half of one tile to the left half of the next, which hold
    // the same value in this chain.
    expect(distances[0]).toBe(Math.min(...distances))
  }
})

test('a full chain stays readable on the narrowest phone', () => {
  const chain = placed(fullChain(3))
  const width = 320
  for (const { tile: anchor } of chain) {
    // Here (160 - 24) / 47.2 rounds down to 2, which is raised to the minimum of 3 per row.
    const layout = layoutChain(chain, dominoTileKey(anchor), { compact: true, perRow: tilesPerRow(width, true) })
    const height = boardHeight(layout.bounds.height, true, false)
    // For 28 tiles the scale is capped at 1 - 0.018 * 12 = 0.784, so the bound lies below that
    // cap.
    expect(boardScale(layout, { width, height }, true)).toBeGreaterThan(0.65)
  }
})

test('the anchor stays while tiles join on its left', () => {
  const first = placed([tile(5, 2)])
  const anchor = anchorOf(first, null)
  const later = placed([tile(6, 5), tile(5, 2), tile(2, 2)])
  // The known anchor wins while it is on the board, although 6-5 is now the first tile.
  expect(anchorOf(later, anchor)).toBe('2-5')
  expect(layoutChain(later, '2-5', { compact: false, perRow: 8 }).tiles[1]).toMatchObject({ x: 0, y: 0 })
  // An empty board drops the anchor, so the next chain picks a new one.
  expect(anchorOf([], anchor)).toBeNull()
})
