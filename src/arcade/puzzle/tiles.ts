/*
 * Builds the puzzle's draggable tiles and keeps each element in step with its record in the shared
 * `game` state. buildTiles needs game.rows, game.cols and game.imgURL set beforehand; it fills
 * game.tiles, then sizeTiles and scatter lay the tiles out from the board's measured size. Every
 * change of position goes through moveTile, which runs it through keepOnBoard and writes the
 * result to both record and element. lockTile ends a tile's play on its home place.
 */
import { element } from '../shared/element'
import { game, type Tile } from './puzzle-game'
import { keepOnBoard, type Place, type Size, snapPos } from './puzzle-rules'
import { attachDrag, type TileControls } from './tile-controls'

const board = element('board')
/** Free tiles lie above the placed ones, and the last one held above them all. */
let topLevel = 500

export const boardPlace = () => board.getBoundingClientRect()

/**
 * Measured afresh at each call, so it follows a resized board: 600 px over 4 columns gives 150 px,
 * and fractions are kept.
 */
export function tileSize(): Size {
  const { width, height } = boardPlace()
  return { width: width / game.cols, height: height / game.rows }
}

export function buildTiles(controls: TileControls): void {
  clearBoard()
  for (let row = 0; row < game.rows; row += 1) {
    for (let col = 0; col < game.cols; col += 1) game.tiles.push(makeTile(row, col, controls))
  }
  game.total = game.tiles.length
  // Tab follows the order of the elements: the picture's order would give the solution away.
  const shuffled = game.tiles.map((tile) => ({ tile, chance: Math.random() })).sort((a, b) => a.chance - b.chance)
  board.append(...shuffled.map(({ tile }) => tile.element))
  sizeTiles()
  scatter()
}

function makeTile(row: number, col: number, controls: TileControls): Tile {
  const tile: Tile = { row, col, x: 0, y: 0, rot: 0, locked: false, element: document.createElement('div') }
  tile.element.className = 'tile'
  tile.element.tabIndex = 0
  tile.element.role = 'button'
  tile.element.ariaLabel = 'قطعة'
  tile.element.style.backgroundImage = `url("${game.imgURL}")`
  attachDrag(tile, controls)
  return tile
}

function clearBoard(): void {
  // The elements go first, while game.tiles still lists them.
  for (const tile of game.tiles) tile.element.remove()
  Object.assign(game, { tiles: [], placed: 0, total: 0 })
}

export function sizeTiles(): void {
  const { width, height } = boardPlace()
  const size = tileSize()
  board.style.setProperty('--tile-width', `${size.width}px`)
  board.style.setProperty('--tile-height', `${size.height}px`)
  for (const tile of game.tiles) {
    // The picture is as large as the board and is shifted by minus the tile's home, so a home x of
    // 300 gives an offset of -300px.
    const home = snapPos(tile, size)
    Object.assign(tile.element.style, {
      width: `${size.width}px`,
      height: `${size.height}px`,
      backgroundSize: `${width}px ${height}px`,
      backgroundPosition: `${-home.x}px ${-home.y}px`,
    })
    moveTile(tile, tile.locked ? home : tile)
  }
}

export function moveTile(tile: Tile, place: Place): void {
  Object.assign(tile, keepOnBoard(place, boardPlace(), tileSize()))
  tile.element.style.translate = `${tile.x}px ${tile.y}px`
}

export function scatter(): void {
  const { width, height } = boardPlace()
  const size = tileSize()
  for (const tile of game.tiles) {
    if (tile.locked) continue
    moveTile(tile, { x: Math.random() * (width - size.width), y: Math.random() * (height - size.height) })
    // With rotation on, the turn is 0, 90, 180 or 270 degrees.
    setTurn(tile, game.rotate ? 90 * Math.floor(Math.random() * 4) : 0)
  }
}

export function setTurn(tile: Tile, degrees: number): void {
  tile.rot = degrees
  tile.element.style.rotate = `${degrees}deg`
}

export function raiseTile({ element: { style } }: Tile): void {
  topLevel += 1
  style.zIndex = String(topLevel)
}

export function lockTile(tile: Tile): void {
  // Read before the tabindex goes, since the element may lose the focus with it. The focus then
  // passes to the first tile that still has a tabindex, so keyboard play can go on.
  const hadFocus = tile.element === document.activeElement
  tile.locked = true
  moveTile(tile, snapPos(tile, tileSize()))
  setTurn(tile, 0)
  tile.element.classList.add('placed')
  tile.element.style.zIndex = ''
  tile.element.removeAttribute('tabindex')
  tile.element.role = 'presentation'
  if (hadFocus) board.querySelector<HTMLElement>('.tile[tabindex]')?.focus()
}
