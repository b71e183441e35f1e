import { ENTRY, EXIT, POINTS, type Side } from '@/games/backgammon/sides'

/** Measures of the playing area; its unit is the width of a point, which is a checker's place too. */
const BAR_WIDTH = 1.2
const ROW_HEIGHT = 5.7
const LABEL_HEIGHT = 0.65
const FIELD_HEIGHT = 2 * ROW_HEIGHT
const STEP = 0.94
export const MOST_DRAWN = 5

export interface Place {
  x: number
  y: number
}

/** A row's points from left to right, from high to low in both rows; black sees the rows swapped. */
export function rowOf(viewer: Side, row: 'top' | 'bottom'): number[] {
  const first = (viewer === 'white') === (row === 'top') ? POINTS - 1 : POINTS / 2 - 1
  return Array.from({ length: POINTS / 2 }, (_, column) => first - column)
}

/** From 1, where the viewer's checkers enter, to 24. */
export const pointLabel = (viewer: Side, point: number): number => (viewer === 'white' ? point + 1 : POINTS - point)

/** Where the checker at that height of a stack lies; the ones above the fifth lie on it. */
export function placeOf(viewer: Side, side: Side, point: number, level: number): Place {
  const up = Math.min(level, MOST_DRAWN - 1) * STEP
  if (point === EXIT[side]) return { x: 0, y: side === viewer ? FIELD_HEIGHT + 0.5 : -1.5 }
  if (point === ENTRY[side]) {
    const x = 6 + (BAR_WIDTH - 1) / 2
    return { x, y: side === viewer ? ROW_HEIGHT + 0.35 + up : ROW_HEIGHT - 1.35 - up }
  }
  const column = (POINTS - 1 - point) % 12
  const x = column + (column < 6 ? 0 : BAR_WIDTH)
  const isTop = rowOf(viewer, 'top').includes(point)
  return { x, y: isTop ? LABEL_HEIGHT + up : FIELD_HEIGHT - LABEL_HEIGHT - 1 - up }
}
