/*
 * Defines the state of one round, sets it up and keeps it supplied with fruits and power-ups.
 * `initRound` creates the snakes first, then walls, fruits and perhaps a power-up, because each
 * placement measures its distance to what is already there. `drawPlace` does the random search for
 * all of these. During play `spawnLogic` tops up the same lists, using the clock times stored in
 * the round.
 */
import {
  type Arena,
  ARENA_H,
  ARENA_W,
  type Fruit,
  FRUITS,
  getSpawnPositions,
  POWER_UPS,
  type PowerUp,
  type Tier,
  WALL_SZ,
  type Weather,
} from './data'
import { createSnake, distance, headOf, type Point, type Snake } from './snake'

export interface ArenaWall extends Point {
  w: number
  h: number
  moving: boolean
  vx: number
  vy: number
  /** How near the closest head is, 0 to 1. */
  glow: number
}

interface FruitItem extends Point {
  fruit: Fruit
  phase: number
}

export interface PowerUpItem extends Point {
  powerUp: PowerUp
  phase: number
}

export interface BurstParticle extends Point {
  vx: number
  vy: number
  life: number
  maxLife: number
  size: number
  color: string
}

export interface TrailParticle extends Point {
  life: number
  maxLife: number
  size: number
  color: string
  type: Tier['trailType']
}

interface BackgroundParticle extends Point {
  emoji: string
  /**
   * The height around which the particle sways; `y` itself is overwritten at each update.
   */
  baseY: number
  speed: number
  phase: number
  alpha: number
  size: number
}

/**
 * One shape serves all weathers, and each mover uses the fields it needs: `life` counts for
 * meteors, while `angle` is a direction for them and a phase for fog, nebula and pulse.
 */
export interface WeatherParticle extends Point {
  speed: number
  size: number
  alpha: number
  angle: number
  life: number
}

/** What happened in a frame, for those who show and sound it. */
export type RoundEvent =
  | { type: 'eaten'; item: FruitItem; points: number }
  | { type: 'taken'; item: PowerUpItem; at: Point }
  | { type: 'tier'; snake: Snake }
  | { type: 'died'; snake: Snake; killer?: Snake }
  | { type: 'shieldSpent' }
  | { type: 'bounced' }

export interface Round {
  arena: Arena
  solo: boolean
  snakes: Snake[]
  walls: ArenaWall[]
  items: FruitItem[]
  powerups: PowerUpItem[]
  particles: BurstParticle[]
  trailParts: TrailParticle[]
  bgParts: BackgroundParticle[]
  weatherParts: WeatherParticle[]
  currentWeather: Weather
  lastFruitSpawn: number
  lastPUSpawn: number
  events: RoundEvent[]
}

export const uniform = (from: number, to: number) => from + Math.random() * (to - from)
/**
 * The list must not be empty: the `!` would hide an undefined result from the type checker.
 */
const pick = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)]!

export function initRound(players: number, arena: Arena, solo: boolean, now: number): Round {
  const round: Round = {
    arena,
    solo,
    snakes: getSpawnPositions(players).map((spawn, idx) => createSnake(idx, spawn)),
    walls: [],
    items: [],
    powerups: [],
    particles: [],
    trailParts: [],
    bgParts: [],
    weatherParts: [],
    currentWeather: 'clear',
    lastFruitSpawn: now,
    lastPUSpawn: now,
    events: [],
  }
  // Walls come before fruits and power-ups, which keep clear of them, and after the snakes, whose
  // heads they avoid.
  generateWalls(round)
  for (let count = 6 + players; count > 0; count--) spawnFruit(round)
  if (Math.random() < 0.6) spawnPowerUp(round)
  fillBackground(round)
  initWeather(round)
  return round
}

/** The first drawn place that is free, or the last one when all draws are used up. */
function drawPlace(margin: number, draws: number, isFree: (place: Point) => boolean): Point {
  // The loop has no condition of its own: the last draw returns without being tested. A crowded
  // arena therefore cannot hang the game, but callers may get a place that is not free.
  for (let left = draws; ; left--) {
    const place = { x: uniform(margin, ARENA_W - margin), y: uniform(margin, ARENA_H - margin) }
    if (left <= 1 || isFree(place)) return place
  }
}

function generateWalls({ snakes, walls }: Round) {
  const isFree = (place: Point) => snakes.every((snake) => distance(place, headOf(snake)) >= 150)
  // Two snakes give 24 walls. They are not tested against each other, so they may overlap.
  for (let count = 14 + 5 * snakes.length; count > 0; count--) {
    const place = drawPlace(150, 40, isFree)
    const speed = uniform(0.3, 0.9)
    const direction = uniform(0, 2 * Math.PI)
    // Each wall gets a velocity, even the three in four or so whose `moving` is false.
    walls.push({
      ...place,
      w: WALL_SZ + uniform(0, 8),
      h: WALL_SZ + uniform(0, 8),
      moving: Math.random() < 0.25,
      vx: Math.cos(direction) * speed,
      vy: Math.sin(direction) * speed,
      glow: 0,
    })
  }
}

/**
 * Measures to the point `x`, `y` of the wall and takes no account of its width and height.
 */
const isClearOfWalls = ({ walls }: Round, place: Point) => walls.every((wall) => distance(place, wall) >= 35)

function spawnFruit(round: Round) {
  const isFree = (place: Point) =>
    isClearOfWalls(round, place) &&
    round.snakes.every((snake) => !snake.alive || distance(place, headOf(snake)) >= 70)
  round.items.push({ ...drawPlace(40, 80, isFree), fruit: drawFruit(), phase: uniform(0, 2 * Math.PI) })
}

function drawFruit(): Fruit {
  let roll = Math.random() * FRUITS.reduce((sum, { chance }) => sum + chance, 0)
  // A draw weighted by `chance`: with chances of 50, 30 and 20, a roll of 60 drops to 10 after the
  // first and to -20 at the second, which is taken. The fallback covers a rounding remainder.
  return FRUITS.find(({ chance }) => (roll -= chance) <= 0) ?? FRUITS[0]
}

function spawnPowerUp(round: Round) {
  // Snakes are not considered here, so a power-up can appear right at a head.
  const place = drawPlace(40, 80, (candidate) => isClearOfWalls(round, candidate))
  round.powerups.push({ ...place, powerUp: pick(POWER_UPS), phase: uniform(0, 2 * Math.PI) })
}

function fillBackground({ arena, bgParts }: Round) {
  for (const { emoji, count, speed } of arena.layers) {
    for (let left = count; left > 0; left--) {
      const y = uniform(0, ARENA_H)
      bgParts.push({
        emoji,
        x: uniform(0, ARENA_W),
        y,
        baseY: y,
        speed,
        phase: uniform(0, 2 * Math.PI),
        alpha: uniform(0.15, 0.35),
        size: uniform(10, 20),
      })
    }
  }
}

const weatherCounts: Record<Weather, number> = {
  clear: 0,
  rain: 80,
  storm: 80,
  meteor: 12,
  fog: 20,
  nebula: 30,
  glitch: 30,
  pulse: 30,
}

function initWeather(round: Round) {
  round.currentWeather = pick(round.arena.weather)
  round.weatherParts = Array.from({ length: weatherCounts[round.currentWeather] }, () => ({
    x: uniform(0, ARENA_W),
    y: uniform(0, ARENA_H),
    speed: uniform(2, 6),
    size: uniform(1, 4),
    alpha: uniform(0.2, 0.6),
    angle: uniform(0, 2 * Math.PI),
    life: uniform(100, 300),
  }))
}

/** Places what has been eaten anew. */
export function spawnLogic(round: Round, now: number) {
  // The wait runs from the last spawn, not from the eating. After a long full spell the next fruit
  // therefore comes at once, and later ones at least 1.8 seconds apart. Two players start with 8
  // fruits, but refilling begins below 6.
  if (round.items.length < 4 + round.snakes.length && now - round.lastFruitSpawn > 1800) {
    spawnFruit(round)
    round.lastFruitSpawn = now
  }
  if (round.powerups.length < 3 && now - round.lastPUSpawn > 6000) {
    spawnPowerUp(round)
    round.lastPUSpawn = now
  }
}
