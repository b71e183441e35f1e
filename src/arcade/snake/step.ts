/*
 * Advances a round by one frame, changing the Round in place. Snakes move first and walls second,
 * so collisions are checked on the positions of this frame; particles, weather and spawning come
 * after. Movement is scaled by dt, while `now` decides whether timed effects such as freezing, the
 * magnet or the speed boost still hold.
 */
import { checkCollisions } from './collisions'
import {
  ACCEL,
  ARENA_H,
  ARENA_W,
  BASE_SPEED,
  BOOST_SPEED,
  DASH_SPEED,
  DRIFT_FACTOR,
  getTier,
  SEG_SP,
  TURN_SPEED,
} from './data'
import { addBurst, addTierParticle, addTrail, updateParticles, updateWeather } from './particles'
import { type Round, spawnLogic } from './round'
import { clamp, distance, has, headOf, isFrozen, placeHead, type Point, type Snake } from './snake'

/** Path kept beyond the drawn tail, from which the next segments grow. */
const SPARE_PATH = 20 * BASE_SPEED
const MAGNET_RANGE = 150

/** One frame of play; dt counts sixtieths of a second. */
export function stepRound(round: Round, dt: number, now: number) {
  updateSnakes(round, dt, now)
  updateWalls(round, dt)
  checkCollisions(round, now)
  updateParticles(round, dt, now)
  updateWeather(round, dt, now)
  spawnLogic(round, now)
}

function updateSnakes(round: Round, dt: number, now: number) {
  for (const snake of round.snakes) {
    if (!snake.alive || isFrozen(snake, now)) continue
    moveSnake(snake, dt, now)
    grow(round, snake)
    trimPath(snake)
    if (!snake.dashing) snake.dashEnergy = Math.min(100, snake.dashEnergy + 0.3 * dt)
    if (has(snake, 'magnet', now)) pullFruits(round, headOf(snake), dt)
    if (Math.random() < 0.25) addTierParticle(round, snake)
    if (Math.random() < 0.35) addTrail(round, snake)
  }
}

function moveSnake(snake: Snake, dt: number, now: number) {
  const diff = turnLeft(snake)
  // Bounds the turn of this frame; a dashing snake gets 60 percent of it, so it steers more
  // heavily.
  const limit = TURN_SPEED * 2.5 * dt * (snake.dashing ? 0.6 : 1)
  if (Math.abs(diff) > 0.01) snake.angle += Math.sign(diff) * Math.min(Math.abs(diff), limit)

  snake.velocity += (targetSpeed(snake, dt, now) - snake.velocity) * ACCEL * dt
  const step = snake.velocity * dt
  // `diff` was measured before the turn above, so the sideways push grows with how far the snake
  // still had to turn.
  const drift = diff * DRIFT_FACTOR * snake.velocity * dt
  const { angle } = snake
  // The coordinates are taken before the blank point goes to the front of the path; placeHead then
  // receives the new position.
  const { x, y } = headOf(snake)
  snake.age += dt
  snake.path.unshift({ x: 0, y: 0, travelled: 0, age: snake.age })
  placeHead(snake, {
    x: x + Math.cos(angle) * step - Math.sin(angle) * drift,
    y: y + Math.sin(angle) * step + Math.cos(angle) * drift,
  })
}

/** The way from the heading to the wanted one, within half a turn. */
function turnLeft({ angle, targetAngle }: Snake): number {
  // From 3 to -3 the plain difference is -6; adding a full turn gives about 0.28, so the snake
  // crosses the half-turn mark instead of swinging all the way back.
  let diff = targetAngle - angle
  while (diff > Math.PI) diff -= 2 * Math.PI
  while (diff < -Math.PI) diff += 2 * Math.PI
  return diff
}

function targetSpeed(snake: Snake, dt: number, now: number): number {
  if (!snake.dashing) return has(snake, 'speed', now) ? BOOST_SPEED : BASE_SPEED
  // Asking for the speed also spends the energy, so call this once a frame. The frame that empties
  // it still runs at dash speed.
  snake.dashEnergy = Math.max(0, snake.dashEnergy - 1.2 * dt)
  snake.dashing = snake.dashEnergy > 0
  return DASH_SPEED
}

function grow(round: Round, snake: Snake) {
  const tier = getTier(snake.score)
  if (tier === snake.tier) return
  snake.tier = tier
  // A tier may lengthen a snake but doesn't shorten one that is already longer.
  snake.length = Math.max(snake.length, tier.segments)
  addBurst(round, headOf(snake), '#ffd700', 30)
  round.events.push({ type: 'tier', snake })
}

function trimPath(snake: Snake) {
  const end = headOf(snake).travelled - snake.length * SEG_SP - SPARE_PATH
  while (snake.path.at(-1)!.travelled < end) snake.path.pop()
}

function pullFruits({ items }: Round, head: Point, dt: number) {
  for (const item of items) {
    const d = distance(item, head)
    // Stopping at 5 units avoids dividing by zero and, at a dt of 1, jumping past the head with a
    // step of 4.5.
    if (d <= 5 || d >= MAGNET_RANGE) continue
    item.x += ((head.x - item.x) / d) * 4.5 * dt
    item.y += ((head.y - item.y) / d) * 4.5 * dt
  }
}

function updateWalls({ walls, snakes }: Round, dt: number) {
  const heads = snakes.filter(({ alive }) => alive).map(headOf)
  for (const wall of walls) {
    if (wall.moving) {
      const right = ARENA_W - wall.w
      const bottom = ARENA_H - wall.h
      wall.x += wall.vx * dt
      wall.y += wall.vy * dt
      // Sets the sign by the nearer edge instead of flipping it, so a wall still inside the margin
      // next frame keeps heading inward.
      wall.vx = turnedInside(wall.vx, wall.x, right)
      wall.vy = turnedInside(wall.vy, wall.y, bottom)
      wall.x = clamp(wall.x, 5, right - 5)
      wall.y = clamp(wall.y, 5, bottom - 5)
    }
    const centre = { x: wall.x + wall.w / 2, y: wall.y + wall.h / 2 }
    // Fades from 1 at the centre to 0 at 100 units; a head 25 away gives 0.75. The leading 0 also
    // covers a round with no living heads.
    wall.glow = Math.max(0, ...heads.map((head) => 1 - distance(head, centre) / 100))
  }
}

function turnedInside(speed: number, place: number, end: number): number {
  if (place < 15) return Math.abs(speed)
  return place > end - 15 ? -Math.abs(speed) : speed
}
