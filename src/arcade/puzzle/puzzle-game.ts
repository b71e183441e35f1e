import type { Pose } from './puzzle-rules'

export interface Tile extends Pose {
  element: HTMLElement
  locked: boolean
}

export const game = {
  cols: 4,
  rows: 4,
  rotate: false,
  imgURL: '',
  tiles: [] as Tile[],
  /** When the clock's running stretch began; 0 while it stands. */
  t0: 0,
  /** What earlier stretches took, in ms. */
  elapsed: 0,
  moveCount: 0,
  score: 0,
  paused: false,
  placed: 0,
  total: 0,
  soundOn: true,
}
