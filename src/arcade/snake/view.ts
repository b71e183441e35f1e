/*
 * Draws a round on the main canvas and the minimap, and owns the camera through which it is seen.
 * `start` has to come first, because it sizes the canvas and then creates the camera that the
 * other methods read. After that `follow` moves the camera and tilts the canvas element, and
 * `render` paints the round from where the camera stands.
 */
import { type Camera, createCamera, type Size, updateCamera } from './camera'
import {
  drawBackground,
  drawBorder,
  drawGround,
  drawItems,
  drawParticles,
  drawSpotlights,
  drawTrails,
  drawWalls,
  renderWeather,
} from './draw-arena'
import { drawSnake } from './draw-snake'
import { renderMinimap } from './minimap'
import { RATIO } from './paint'
import { type Round, uniform } from './round'
import { equippedSkin, type SnakeSave } from './save'
import { headOf, type Point, type Snake } from './snake'

const TOP_BAR = 38
const PAD_ROOM = 170
const PAD_WINDOW = { width: 768, height: 500 }
/** How far the largest things, clouds of the nebula, reach into the picture from outside. */
const MARGIN = 80

/** Solo play on a narrow window has buttons below the canvas; on a low one they would take half of it. */
export const hasPad = (solo: boolean) =>
  solo && window.innerWidth <= PAD_WINDOW.width && window.innerHeight > PAD_WINDOW.height

export type View = ReturnType<typeof createView>

export function createView(canvas: HTMLCanvasElement, minimap: HTMLCanvasElement, save: SnakeSave) {
  const ctx = canvas.getContext('2d', { alpha: false })!
  const mapCtx = minimap.getContext('2d')!
  // Multiplies the element's own size, so a minimap should be passed in only once. Setting the
  // size resets the context, which is why the scale comes after it.
  minimap.width *= RATIO
  minimap.height *= RATIO
  mapCtx.scale(RATIO, RATIO)

  // One object for the life of the view: resizing changes its members, and later camera updates
  // are handed the new values.
  const size: Size = { width: 0, height: 0 }
  let camera: Camera

  function resizeCanvas(solo: boolean) {
    size.width = Math.max(window.innerWidth, 300)
    size.height = Math.max(window.innerHeight - TOP_BAR - (hasPad(solo) ? PAD_ROOM : 0), 200)
    // Assigning the width clears the canvas and its transform; `render` sets the transform anew
    // each time.
    canvas.width = size.width * RATIO
    canvas.height = size.height * RATIO
    canvas.style.width = `${size.width}px`
    canvas.style.height = `${size.height}px`
  }

  function render(round: Round, now: number) {
    // The visible part in arena units: 900 pixels at a zoom of 1.5 show 600 units.
    const view = { x: camera.x, y: camera.y, width: size.width / camera.zoom, height: size.height / camera.zoom }
    const isSeen = ({ x, y }: Point) =>
      x > view.x - MARGIN && x < view.x + view.width + MARGIN && y > view.y - MARGIN && y < view.y + view.height + MARGIN
    const scale = RATIO * camera.zoom
    // Puts the camera's corner at the canvas origin, so the drawing functions can work in arena
    // coordinates.
    ctx.setTransform(scale, 0, 0, scale, -scale * camera.x, -scale * camera.y)
    drawGround(ctx, round, view)
    drawBackground(ctx, round, isSeen)
    drawSpotlights(ctx, round)
    renderWeather(ctx, round, isSeen)
    drawTrails(ctx, round)
    drawWalls(ctx, round, isSeen)
    drawItems(ctx, round, now / 1000, isSeen)
    drawParticles(ctx, round)
    for (const snake of round.snakes) {
      drawSnake(ctx, snake, snake.idx === 0 ? equippedSkin(save) : 'default', now, isSeen)
    }
    drawBorder(ctx, round)
    renderMinimap(mapCtx, round, view)
    minimap.classList.toggle('above-snake', round.snakes.some(isBelowMinimap))
  }

  /** The map lies on the arena's corner, where nobody should lose sight of a snake. */
  function isBelowMinimap(snake: Snake): boolean {
    const { x, y } = onScreen(headOf(snake))
    // These are window pixels, matching onScreen, which adds the top bar to the canvas position.
    return snake.alive && x < 180 && y > window.innerHeight - 150
  }

  const onScreen = ({ x, y }: Point): Point => ({
    x: (x - camera.x) * camera.zoom,
    y: (y - camera.y) * camera.zoom + TOP_BAR,
  })

  /** Leans the picture toward where the snake is heading. */
  function tilt() {
    // Called once per axis, so the two offsets differ; a shake of 10 gives whole pixels from -5 to
    // 5.
    const shake = () => Math.round(uniform(-camera.shake / 2, camera.shake / 2))
    canvas.style.transform =
      `perspective(900px) rotateX(${camera.tiltY.toFixed(2)}deg) rotateY(${camera.tiltX.toFixed(2)}deg)` +
      ` translate(${shake()}px, ${shake()}px)`
  }

  return {
    resizeCanvas,
    render,
    onScreen,
    start(round: Round) {
      resizeCanvas(round.solo)
      camera = createCamera(round.snakes, size)
      tilt()
    },
    follow(round: Round, dt: number, now: number) {
      updateCamera(camera, round.snakes, size, dt, now)
      tilt()
    },
    shake(pixels: number) {
      camera.shake = pixels
    },
  }
}
