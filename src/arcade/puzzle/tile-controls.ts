import type { Tile } from './puzzle-game'
import type { Place } from './puzzle-rules'

/** How near in time and place two taps are one double tap. */
const DOUBLE_TAP = { ms: 400, distance: 24 }

export interface TileControls {
  isFree: (tile: Tile) => boolean
  /** Where the board's corner is on the screen. */
  corner: () => Place
  lift: (tile: Tile) => void
  move: (tile: Tile, place: Place) => void
  drop: (tile: Tile) => void
  /** Answers whether the tile may be turned at all. */
  turn: (tile: Tile, degrees: number) => boolean
  /** Moves the tile to the next line of the grid. */
  step: (tile: Tile, columns: number, rows: number) => void
}

const STEPS: Record<string, [columns: number, rows: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}

/** Lets a tile be dragged and turned: by mouse, by touch and by keys. */
export function attachDrag(tile: Tile, board: TileControls): void {
  attachPointer(tile, board)
  attachKeys(tile, board)
  tile.element.addEventListener('dblclick', () => board.turn(tile, 90))
  const onWheel = (event: WheelEvent) => {
    if (board.turn(tile, event.deltaY > 0 ? 90 : -90)) event.preventDefault()
  }
  tile.element.addEventListener('wheel', onWheel, { passive: false })
}

function attachPointer(tile: Tile, board: TileControls): void {
  const { element } = tile
  let grab: (Place & { pointer: number }) | undefined
  let lastTap = { x: 0, y: 0, time: -Infinity }

  element.addEventListener('pointerdown', (event) => {
    if (grab || event.button !== 0 || !board.isFree(tile)) return
    const corner = board.corner()
    grab = { pointer: event.pointerId, x: event.clientX - corner.x - tile.x, y: event.clientY - corner.y - tile.y }
    element.setPointerCapture(event.pointerId)
    board.lift(tile)
  })

  element.addEventListener('pointermove', (event) => {
    if (grab?.pointer !== event.pointerId || !board.isFree(tile)) return
    const corner = board.corner()
    board.move(tile, { x: event.clientX - corner.x - grab.x, y: event.clientY - corner.y - grab.y })
  })

  const release = (event: PointerEvent) => {
    if (grab?.pointer !== event.pointerId) return
    grab = undefined
    // The game was paused meanwhile: the tile stays where it is.
    if (!board.isFree(tile)) return
    board.drop(tile)
    if (event.type === 'pointerup' && event.pointerType !== 'mouse' && isDoubleTap(event)) board.turn(tile, 90)
  }
  const isDoubleTap = ({ clientX: x, clientY: y, timeStamp: time }: PointerEvent) => {
    const isSecond = time - lastTap.time < DOUBLE_TAP.ms && Math.hypot(x - lastTap.x, y - lastTap.y) < DOUBLE_TAP.distance
    lastTap = { x, y, time: isSecond ? -Infinity : time }
    return isSecond
  }
  element.addEventListener('pointerup', release)
  element.addEventListener('pointercancel', release)

  // A press neither scrolls the page nor selects, and two taps aren't a double click as well.
  for (const press of ['mousedown', 'touchstart']) {
    element.addEventListener(press, (event) => event.preventDefault(), { passive: false })
  }
}

/** Arrows carry the tile from cell to cell, Enter puts it down; a tile that lies is turned by Enter. */
function attachKeys(tile: Tile, board: TileControls): void {
  const { element } = tile
  let isCarried = false

  const putDown = () => {
    if (!isCarried || !board.isFree(tile)) return
    isCarried = false
    board.drop(tile)
  }

  element.addEventListener('keydown', (event) => {
    if (!board.isFree(tile)) return
    const step = STEPS[event.key]
    if (step) {
      event.preventDefault()
      if (!isCarried) board.lift(tile)
      isCarried = true
      board.step(tile, ...step)
    } else if (event.key === 'Enter' && !event.repeat) {
      // The last tile opens the result: the same press must not push its button too.
      event.preventDefault()
      if (isCarried) putDown()
      else board.turn(tile, 90)
    }
  })
  element.addEventListener('blur', putDown)
}
