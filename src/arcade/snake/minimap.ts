/*
 * Draws the whole arena in small: walls, items, living snakes and, on top, the frame of the part
 * now in view. Everything is redrawn on each call, and all world coordinates go through `toMap`.
 */
import { ARENA_H, ARENA_W } from './data'
import type { ViewBox } from './draw-arena'
import { type Ctx, disc } from './paint'
import type { Round } from './round'
import { headOf, isJump, type Point } from './snake'

const WIDTH = 130
const HEIGHT = 100
/**
 * Scales without any offset, so it converts widths and heights as well as positions.
 */
const toMap = ({ x, y }: Point) => ({ x: (x * WIDTH) / ARENA_W, y: (y * HEIGHT) / ARENA_H })

export function renderMinimap(ctx: Ctx, { walls, items, snakes }: Round, view: ViewBox) {
  ctx.clearRect(0, 0, WIDTH, HEIGHT)
  ctx.fillStyle = 'rgba(7,6,15,.8)'
  ctx.fillRect(0, 0, WIDTH, HEIGHT)

  ctx.fillStyle = 'rgba(99,102,241,.3)'
  for (const wall of walls) {
    const { x, y } = toMap(wall)
    const size = toMap({ x: wall.w, y: wall.h })
    // Thin walls would shrink to less than a pixel, so at least 2 are drawn.
    ctx.fillRect(x, y, Math.max(2, size.x), Math.max(2, size.y))
  }
  ctx.fillStyle = 'rgba(34,197,94,.5)'
  for (const item of items) {
    const { x, y } = toMap(item)
    ctx.fillRect(x, y, 2, 2)
  }

  ctx.lineWidth = 1
  for (const snake of snakes) {
    if (!snake.alive) continue
    ctx.strokeStyle = snake.col.trail
    ctx.beginPath()
    snake.path.forEach((point, index) => {
      // Every eighth point is enough at this size.
      if (index % 8 !== 0) return
      const { x, y } = toMap(point)
      // Compares with the last point drawn, eight back. After a jump across an edge a new piece
      // begins instead of a line through the map.
      if (index > 0 && !isJump(point, snake.path[index - 8]!)) ctx.lineTo(x, y)
      else ctx.moveTo(x, y)
    })
    ctx.stroke()
    disc(ctx, toMap(headOf(snake)), 3, snake.col.head)
  }

  const corner = toMap(view)
  const size = toMap({ x: view.width, y: view.height })
  ctx.strokeStyle = 'rgba(255,255,255,.2)'
  ctx.strokeRect(corner.x, corner.y, size.x, size.y)
  ctx.strokeStyle = 'rgba(99,102,241,.3)'
  // The half pixel puts the line of width 1 exactly on the outermost pixels instead of blurring it
  // over two.
  ctx.strokeRect(0.5, 0.5, WIDTH - 1, HEIGHT - 1)
}
