/*
 * Decides which part of the arena the canvas shows. With several snakes the view holds the whole
 * arena; with one it eases toward the head and stops at the arena's edges. createCamera gives the
 * starting view, and updateCamera then changes that same object in place. Both need at least one
 * snake.
 */
import { ARENA_H, ARENA_W } from './data'
import { has, headOf, type Snake } from './snake'

export interface Size {
  width: number
  height: number
}

/** The part of the arena that the canvas shows. */
export interface Camera {
  /** The arena's point in the canvas's top left corner. */
  x: number
  y: number
  /** Canvas pixels for one unit. */
  zoom: number
  /** Degrees. */
  tiltX: number
  tiltY: number
  /** Pixels. */
  shake: number
}

export function createCamera(snakes: Snake[], size: Size): Camera {
  const still = { tiltX: 0, tiltY: 0, shake: 0 }
  if (snakes.length > 1) return { ...fitArena(size), ...still }
  const head = headOf(snakes[0]!)
  const x = within(head.x - size.width / 2, ARENA_W - size.width)
  const y = within(head.y - size.height / 2, ARENA_H - size.height)
  return { x, y, zoom: 1, ...still }
}

/** Several players share one picture, so it holds the whole arena. */
function fitArena({ width, height }: Size) {
  // The smaller ratio lets both sides fit. A 900 x 900 canvas gives min(0.5, 0.75) = 0.5, so 1800
  // x 1800 units are seen and y is -300, with equal margins above and below.
  const zoom = Math.min(width / ARENA_W, height / ARENA_H)
  return { zoom, x: (ARENA_W - width / zoom) / 2, y: (ARENA_H - height / zoom) / 2 }
}

export function updateCamera(camera: Camera, snakes: Snake[], size: Size, dt: number, now: number) {
  // When all are dead, the first snake still sets the tilt and the view.
  const target = snakes.find(({ alive }) => alive) ?? snakes[0]!
  if (snakes.length > 1) Object.assign(camera, fitArena(size))
  else follow(camera, target, size, dt, now)
  camera.tiltX += (0.8 * Math.sin(target.angle) - camera.tiltX) * 0.04 * dt
  camera.tiltY += (-0.8 * Math.cos(target.angle) - camera.tiltY) * 0.04 * dt
  camera.shake = camera.shake < 0.1 ? 0 : camera.shake * 0.88
}

function follow(camera: Camera, target: Snake, { width, height }: Size, dt: number, now: number) {
  const zoom = target.dashing ? 0.88 : has(target, 'speed', now) ? 0.92 : 1
  const head = headOf(target)
  camera.x += (head.x - width / (2 * camera.zoom) - camera.x) * 0.08 * dt
  camera.y += (head.y - height / (2 * camera.zoom) - camera.y) * 0.08 * dt
  camera.zoom += (zoom - camera.zoom) * 0.03 * dt
  camera.x = within(camera.x, ARENA_W - width / camera.zoom)
  camera.y = within(camera.y, ARENA_H - height / camera.zoom)
}

/**
 * If the view is larger than the arena, `most` is negative and the result is 0.
 */
const within = (value: number, most: number) => Math.max(0, Math.min(value, most))

