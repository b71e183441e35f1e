import {
  ARENA_H,
  ARENA_W,
  BASE_SPEED,
  type Effect,
  P_COLORS,
  type PlayerColors,
  SEG_SP,
  TIERS,
  type Tier,
} from './data'

export interface Point {
  x: number
  y: number
}

/** Where a head has been. */
export interface PathPoint extends Point {
  /** How far the snake had come by then, in units; a jump across the arena is no distance. */
  travelled: number
  /** The snake's `age` then. */
  age: number
}

export interface Snake {
  idx: number
  /** Newest first: the first point is the head. */
  path: PathPoint[]
  angle: number
  /** The heading that the player last asked for. */
  targetAngle: number
  velocity: number
  /** Segments. */
  length: number
  score: number
  kills: number
  fruitsEaten: number
  alive: boolean
  deathTime: number
  col: PlayerColors
  tier: Tier
  /** The clock times at which the power-ups run out. */
  effects: Partial<Record<Effect, number>>
  frozenUntil: number
  /** 0 to 100. */
  dashEnergy: number
  dashing: boolean
  /** Whether a spent shield is carrying the head across the snake's own body. */
  crossing: boolean
  /** Frame units spent moving. */
  age: number
}

export function createSnake(idx: number, spawn: Point & { heading: number }): Snake {
  const tier = TIERS[0]
  const path = Array.from({ length: tier.segments }, (_, index) => {
    const behind = index * SEG_SP
    return {
      x: spawn.x - Math.cos(spawn.heading) * behind,
      y: spawn.y - Math.sin(spawn.heading) * behind,
      travelled: -behind,
      age: -behind / BASE_SPEED,
    }
  })
  return {
    idx,
    path,
    angle: spawn.heading,
    targetAngle: spawn.heading,
    velocity: BASE_SPEED,
    length: tier.segments,
    score: 0,
    kills: 0,
    fruitsEaten: 0,
    alive: true,
    deathTime: 0,
    col: P_COLORS[idx] ?? P_COLORS[0],
    tier,
    effects: {},
    frozenUntil: 0,
    dashEnergy: 100,
    dashing: false,
    crossing: false,
    age: 0,
  }
}

export const headOf = (snake: Snake) => snake.path[0]!
export const has = (snake: Snake, effect: Effect, now: number) => now < (snake.effects[effect] ?? 0)
export const isFrozen = (snake: Snake, now: number) => now < snake.frozenUntil
export const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)
export const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)

/** Whether a ghost crossed an edge between two neighbouring points of its body. */
export function isJump(a: Point, b: Point): boolean {
  return Math.abs(a.x - b.x) > ARENA_W / 2 || Math.abs(a.y - b.y) > ARENA_H / 2
}

/** As much of the path as the drawn segments cover. */
export function drawnBody({ path, length }: Snake): PathPoint[] {
  const end = path[0]!.travelled - (length - 1) * SEG_SP
  const hidden = path.findIndex((point) => point.travelled < end)
  return hidden < 0 ? path : path.slice(0, hidden)
}

/** Equally spaced points along a path, the head first. */
export function getSegments(path: readonly Point[], count: number, spacing: number): Point[] {
  const [head] = path
  if (!head) return []
  const segments: Point[] = [head]
  let covered = 0
  for (let index = 1; index < path.length && segments.length < count; index++) {
    const from = path[index - 1]!
    const to = path[index]!
    if (isJump(from, to)) continue
    const step = Math.max(distance(from, to), 0.001)
    covered += step
    while (covered >= spacing && segments.length < count) {
      covered -= spacing
      const back = covered / step
      segments.push({ x: to.x - (to.x - from.x) * back, y: to.y - (to.y - from.y) * back })
    }
  }
  const tail = segments.at(-1)!
  while (segments.length < count) segments.push(tail)
  return segments
}

/** Puts the newest point of the path somewhere else. */
export function placeHead({ path }: Snake, { x, y }: Point) {
  const [head, neck] = path
  const way = neck && !isJump({ x, y }, neck) ? distance({ x, y }, neck) : 0
  Object.assign(head!, { x, y, travelled: (neck?.travelled ?? 0) + way })
}
