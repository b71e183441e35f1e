/*
 * Creates the loose bits of a round, such as bursts, remains, flames and trails, and moves them
 * together with the drifting background and the weather. The adding functions push plain objects
 * into the lists of the round. `updateParticles` then moves the bursts, ages bursts and trails,
 * and lets the background sway, while `updateWeather` looks up one mover for the current weather.
 * Speeds and lives count in units of `dt`; `now` is in milliseconds and feeds the sine waves.
 */
import { ARENA_H, ARENA_W } from './data'
import { type BurstParticle, type Round, type TrailParticle, uniform, type WeatherParticle } from './round'
import { headOf, type Point, type Snake } from './snake'

export function addBurst(round: Round, { x, y }: Point, color: string, count: number) {
  for (let left = count; left > 0; left--) {
    round.particles.push({ x, y, ...toward(uniform(1, 4.5)), ...lasting(25), size: uniform(2, 5.5), color })
  }
}

/** The remains of a snake: a cloud at its head and pieces all along its body. */
export function addRemains(round: Round, { path, tier, col }: Snake) {
  const [head] = path
  for (let left = 35; left > 0; left--) {
    round.particles.push({ ...place(head!), ...toward(uniform(1, 6)), ...lasting(40), size: uniform(2, 7), color: col.head })
  }
  // Every third path point leaves a piece, smaller toward the tail: with 60 points, index 30 gives
  // 1 - 0.5 * 30 / 60, three quarters of `bodyR`.
  for (let index = 0; index < path.length; index += 3) {
    round.particles.push({
      ...place(path[index]!),
      vx: uniform(-1.5, 1.5),
      vy: uniform(-2.5, 0.5),
      ...lasting(50),
      size: tier.bodyR * (1 - (0.5 * index) / path.length),
      color: col.body,
    })
  }
}

/** Flames, sparks and glitter of the higher tiers. */
export function addTierParticle(round: Round, snake: Snake) {
  const head = headOf(snake)
  const { particles } = snake.tier
  if (particles === 'fire') {
    // Flames start around a point 10 units behind the head. Gravity adds at most 18 * 0.04 = 0.72
    // to `vy` during their life, so even one that starts at -1 rises to its end.
    round.particles.push({
      x: head.x - Math.cos(snake.angle) * 10 + uniform(-3, 3),
      y: head.y - Math.sin(snake.angle) * 10 + uniform(-3, 3),
      vx: uniform(-0.25, 0.25),
      vy: uniform(-2, -1),
      ...lasting(18),
      size: uniform(3, 6),
      color: `hsl(${uniform(15, 40)}, 100%, 55%)`,
    })
  } else if (particles === 'lightning') {
    const { vx, vy } = toward(2)
    // The spark starts 8 units from the head, four steps along its own way, and flies on outward.
    round.particles.push({ x: head.x + vx * 4, y: head.y + vy * 4, vx, vy, ...lasting(8), size: 1.5, color: '#60a5fa' })
  } else if (particles === 'sparkle') {
    round.particles.push({
      x: head.x + uniform(-6, 6),
      y: head.y + uniform(-6, 6),
      vx: uniform(-0.5, 0.5),
      vy: uniform(-0.5, 0.5),
      ...lasting(20),
      size: uniform(2, 4),
      color: `hsl(${uniform(45, 60)}, 90%, 65%)`,
    })
  }
}

export function addTrail(round: Round, snake: Snake) {
  const size = snake.dashing ? 7 : 4
  round.trailParts.push({
    ...place(headOf(snake)),
    ...lasting(12),
    size,
    color: snake.col.trail,
    type: snake.tier.trailType,
  })
}

/**
 * Copies the coordinates alone, since spreading a path point would carry its `travelled` and `age`
 * into the particle.
 */
const place = ({ x, y }: Point) => ({ x, y })
/**
 * `maxLife` keeps the starting value while `aged` lowers `life`, so the share still left can be
 * told.
 */
const lasting = (life: number) => ({ life, maxLife: life })

function toward(speed: number) {
  const direction = uniform(0, 2 * Math.PI)
  return { vx: Math.cos(direction) * speed, vy: Math.sin(direction) * speed }
}

export function updateParticles(round: Round, dt: number, now: number) {
  for (const particle of round.particles) {
    particle.x += particle.vx * dt
    particle.y += particle.vy * dt
    particle.vy += 0.04 * dt
  }
  round.particles = aged(round.particles, dt)
  round.trailParts = aged(round.trailParts, dt)
  for (const particle of round.bgParts) {
    particle.x -= particle.speed * dt
    if (particle.x < -20) particle.x = ARENA_W + 10
    // The height is computed afresh from `baseY`, not added up, so the sway stays within 15 units
    // of it however long the round lasts.
    particle.y = particle.baseY + 15 * Math.sin((now / 1000) * particle.speed + particle.phase)
  }
}

/**
 * Lowers the lives in place but returns a new array, which the caller must store. A particle whose
 * life reaches exactly 0 is dropped.
 */
function aged<T extends BurstParticle | TrailParticle>(particles: T[], dt: number): T[] {
  for (const particle of particles) particle.life -= dt
  return particles.filter(({ life }) => life > 0)
}

export function updateWeather({ currentWeather, weatherParts }: Round, dt: number, now: number) {
  // Clear weather has no mover, so nothing happens then.
  const move = weatherMoves[currentWeather]
  if (move) for (const particle of weatherParts) move(particle, dt, now)
}

type Move = (particle: WeatherParticle, dt: number, now: number) => void

const fall: Move = (particle, dt) => {
  particle.y += 2 * particle.speed * dt
  particle.x -= 0.3 * particle.speed * dt
  if (particle.y > ARENA_H) Object.assign(particle, { x: uniform(0, ARENA_W), y: -10 })
}

const weatherMoves: Partial<Record<Round['currentWeather'], Move>> = {
  rain: fall,
  storm: fall,
  meteor(particle, dt) {
    particle.x += Math.cos(particle.angle) * particle.speed * dt
    particle.y += Math.sin(particle.angle) * particle.speed * dt
    particle.life -= dt
    // Time, not position, ends a flight. The next one starts above the top edge, within 0.25
    // radians of straight down.
    if (particle.life > 0) return
    const angle = Math.PI / 2 + uniform(-0.25, 0.25)
    Object.assign(particle, { x: uniform(0, ARENA_W), y: -20, angle, life: uniform(100, 300) })
  },
  fog(particle, dt, now) {
    // Here the angle is a phase, not a direction: it keeps the patches from swaying in step.
    particle.x += 0.3 * dt * Math.sin(now / 2000 + particle.angle)
    particle.y += 0.1 * dt
    if (particle.y > ARENA_H) particle.y = -50
  },
  nebula(particle, dt, now) {
    particle.x += 0.2 * dt * Math.sin(now / 3000 + particle.angle)
    particle.alpha = 0.15 + 0.1 * Math.sin(now / 1000 + particle.angle)
  },
  glitch(particle, dt) {
    // Scaling the chance by `dt` keeps the rate about equal at any frame rate: one jump in 50
    // units on average.
    if (Math.random() < 0.02 * dt) Object.assign(particle, { x: uniform(0, ARENA_W), y: uniform(0, ARENA_H) })
  },
  pulse(particle, _dt, now) {
    // Between its beats it is gone.
    particle.alpha = Math.max(0, 0.1 + 0.15 * Math.sin(now / 500 + particle.angle))
  },
}
