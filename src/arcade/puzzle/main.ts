/*
 * Runs the puzzle page: buttons, keys and settings change the shared `game` object, and small
 * functions write the result out. `newGame` loads a picture and takes over the grid size, then
 * `doReset` builds the tiles and restarts clock and counts. From there the tiles report through
 * `tileControls`: a drop or a turn goes to `trySnap`, which locks a tile that is home, and the
 * last one leads to `onWin`. The score is computed from placed tiles, moves and time, so
 * `updScore` runs after those are up to date.
 */
import '../shared/game-page.css'
import './puzzle.css'
import { element, onClick, write } from '../shared/element'
import { initAudio } from '../shared/game-audio'
import { pressedKey } from '../shared/pressed-key'
import { shareResult } from '../shared/share-result'
import { loadBest, saveBest } from './best-times'
import { pauseTimer, playedTime, resetTimer, startTimer, tickTimer } from './clock'
import { endConfetti, fireConfetti } from './confetti'
import { attachGallery, isGalleryOpen } from './gallery'
import { loadImage, randomImg, releasePicture } from './pictures'
import { attachPreview } from './preview'
import { game, type Tile } from './puzzle-game'
import { calcScore, fmt, isHome, nextLine } from './puzzle-rules'
import { sfxPlace, sfxWin } from './sounds'
import type { TileControls } from './tile-controls'
import { boardPlace, buildTiles, lockTile, moveTile, raiseTile, scatter, setTurn, sizeTiles, tileSize } from './tiles'

const HINT_TIME = 900

const stage = element('stage')
const confetti = element<HTMLCanvasElement>('confetti')
const winWindow = element<HTMLDialogElement>('winWindow')
const pauseWindow = element<HTMLDialogElement>('pauseWindow')
const diffSel = element<HTMLSelectElement>('diffSel')
const rotChk = element<HTMLInputElement>('rotChk')
const gridChk = element<HTMLInputElement>('gridChk')
const soundChk = element<HTMLInputElement>('soundChk')

function showBest(): void {
  const best = loadBest()
  write('best', best ? fmt(best) : '—')
}

function updMoves(count: number): void {
  game.moveCount = count
  write('moves', count)
}

function updProgress(): void {
  game.placed = game.tiles.filter((tile) => tile.locked).length
  write('progress', `${game.placed}/${game.total}`)
}

/**
 * The clock's tick doesn't call this, so the score shown changes with the player's actions, not
 * with each second.
 */
function updScore(): void {
  game.score = calcScore(game, playedTime())
  write('score', game.score)
}

const tileControls: TileControls = {
  isFree: (tile) => !tile.locked && !game.paused,
  corner: boardPlace,
  lift(tile) {
    initAudio()
    raiseTile(tile)
    tile.element.classList.add('held')
  },
  move: moveTile,
  step(tile, columns, rows) {
    const { width, height } = tileSize()
    // `nextLine` takes a direction of 0 for a step back, so an axis that isn't moved must skip it.
    const x = columns ? nextLine(tile.x, width, columns) : tile.x
    const y = rows ? nextLine(tile.y, height, rows) : tile.y
    moveTile(tile, { x, y })
  },
  drop(tile) {
    tile.element.classList.remove('held')
    // Counted before `trySnap`, because the last tile shows the moves in the result. A drop that
    // misses counts too.
    updMoves(game.moveCount + 1)
    if (!trySnap(tile)) updScore()
  },
  turn(tile, degrees) {
    // The answer false lets the wheel scroll the page as usual.
    if (!game.rotate || !tileControls.isFree(tile)) return false
    // Turns may be negative: −270 − 90 gives −360, which becomes −0 and still counts as upright in
    // `isHome`. A turn adds no move, but it can bring a tile home.
    setTurn(tile, (tile.rot + degrees) % 360)
    trySnap(tile)
    return true
  },
}

function trySnap(tile: Tile): boolean {
  if (!isHome(tile, tileSize())) return false
  lockTile(tile)
  // `updProgress` refreshes `game.placed`, which both the score and the check for the last tile
  // read.
  updProgress()
  updScore()
  sfxPlace()
  if (game.placed === game.total) onWin()
  return true
}

function onWin(): void {
  // Stopping first fixes the time in `game.elapsed`, so clock, score, best time and result all use
  // the same value.
  pauseTimer()
  tickTimer()
  updScore()
  const best = loadBest()
  // A best of 0 means that none is stored.
  if (!best || game.elapsed < best) {
    saveBest(game.elapsed)
    write('best', fmt(game.elapsed))
  }
  write('winTime', fmt(game.elapsed))
  write('winMoves', game.moveCount)
  write('winScore', game.score)
  stage.classList.add('solved')
  winWindow.show()
  sfxWin()
  fireConfetti(confetti)
}

let choices = 0

/** The latest choice counts, however long an earlier picture takes; one that can't be loaded changes nothing. */
async function newGame(picture: string | Promise<string> = randomImg()): Promise<void> {
  choices += 1
  // If choice 1 is still loading when choice 2 is made, 1 later finds `choices` at 2, gives its
  // picture back and stops.
  const choice = choices
  let address = ''
  try {
    address = await picture
    await loadImage(address)
  } catch (error) {
    // The address is still empty when the picture itself failed; `releasePicture` passes over
    // that.
    releasePicture(address)
    if (choice !== choices) return
    // The old game stays, so the select returns to its size.
    diffSel.value = String(game.cols)
    throw error
  }
  if (choice !== choices) return releasePicture(address)
  if (address !== game.imgURL) releasePicture(game.imgURL)
  game.imgURL = address
  // The size is read only after loading, and before `doReset` and `showBest`, which depend on it.
  game.cols = game.rows = Number(diffSel.value)
  stage.style.setProperty('--picture', `url("${address}")`)
  doReset()
  showBest()
}

/** A game that the player asked for: a picture that can't be shown is told. */
function playWith(picture?: string | Promise<string>): void {
  newGame(picture).catch(() => alert('تعذّر تحميل الصورة'))
}

function doReset(): void {
  if (!game.imgURL) return
  game.paused = false
  winWindow.close()
  pauseWindow.close()
  endConfetti(confetti)
  stage.classList.remove('solved')
  // `startTimer` keeps `elapsed`, so without this the new game would begin with the old time.
  resetTimer()
  buildTiles(tileControls)
  startTimer()
  updMoves(0)
  updProgress()
  updScore()
}

/** The same game goes on: its time and its moves count as before. */
function doShuffle(): void {
  scatter()
  updProgress()
  updScore()
}

function doHint(): void {
  const free = game.tiles.filter((tile) => !tile.locked)
  const tile = free[Math.floor(Math.random() * free.length)]
  // With no free tile the index is 0 and the list empty, so there is nothing to hint at.
  if (!tile) return
  raiseTile(tile)
  tile.element.classList.add('hinted')
  setTimeout(() => tile.element.classList.remove('hinted'), HINT_TIME)
}

function togglePause(): void {
  // A solved game must not be resumed, as that would start its clock again. Before the first
  // tiles, 0 equals 0 and pausing does nothing either.
  if (game.placed === game.total) return
  game.paused = !game.paused
  if (game.paused) {
    pauseTimer()
    pauseWindow.show()
  } else {
    startTimer()
    pauseWindow.close()
  }
}

diffSel.addEventListener('change', () => playWith())
gridChk.addEventListener('change', () => stage.classList.toggle('gridded', gridChk.checked))
soundChk.addEventListener('change', () => (game.soundOn = soundChk.checked))
rotChk.addEventListener('change', () => {
  game.rotate = rotChk.checked
  // Best times are kept apart for games with and without turning.
  showBest()
  doShuffle()
})

onClick('btnNew', () => playWith())
onClick('wNew', () => playWith())
onClick('btnShuffle', doShuffle)
onClick('btnReset', doReset)
onClick('btnHint', doHint)
onClick('btnPause', togglePause)
onClick('btnResume', togglePause)
onClick('wShare', () => {
  const text = `حليت لغز JEBO (${game.cols}×${game.rows}) في ${fmt(game.elapsed)} بـ ${game.moveCount} حركة! 🧩`
  void shareResult('JEBO Puzzle', text)
})
attachGallery(playWith)
attachPreview()
window.addEventListener('resize', sizeTiles)

const shortcuts: Record<string, () => void> = { p: togglePause, h: doHint, n: () => playWith() }
document.addEventListener('keydown', (event) => {
  // A held key repeats, and would pause and resume over and over.
  if (!event.repeat && !isGalleryOpen()) shortcuts[pressedKey(event)]?.()
})

// If the first random picture fails, one more is tried; only a second failure is told to the
// player.
newGame().catch(() => playWith())
