/*
 * Settles what each living snake's head touches: the arena's edge, walls, bodies and heads, then
 * fruits and power-ups. checkCollisions copies the head's place once and hands it to the tests in
 * turn. A test may kill the snake, spend its shield or move its head, so the later ones look at
 * `alive` again. Outcomes are written straight into the round and its snakes, and reported in
 * round.events.
 */
import { ARENA_H, ARENA_W } from './data'
import { addBurst, addRemains } from './particles'
import { type PowerUpItem, type Round, uniform } from './round'
import { clamp, distance, drawnBody, has, headOf, placeHead, type Point, type Snake } from './snake'

/** How long a head can't touch the body that it has just laid, in frame units. */
const NECK = 30

/** The order of snakes and of the tests decides who survives when several things meet in one frame. */
export function checkCollisions(round: Round, now: number) {
  for (const snake of round.snakes) {
    if (!snake.alive) continue
    // All tests are made where the head came to, also after it has bounced or crossed an edge.
    const head = { x: headOf(snake).x, y: headOf(snake).y }
    // A ghost crosses edges and passes through walls and other snakes, but its own body can still
    // kill it, and others can still run into it.
    const isGhost = has(snake, 'ghost', now)
    if (isGhost) crossEdges(snake)
    else {
      hitEdge(round, snake, head, now)
      hitWalls(round, snake, head, now)
    }
    hitOwnBody(round, snake, head, now)
    if (!isGhost) hitOthers(round, snake, head, now)
    if (!snake.alive) continue
    eatFruits(round, snake, head, now)
    takePowerUps(round, snake, head, now)
  }
}

function crossEdges(snake: Snake) {
  const { x, y } = headOf(snake)
  const crossed = { x: wrapped(x, ARENA_W), y: wrapped(y, ARENA_H) }
  if (crossed.x !== x || crossed.y !== y) placeHead(snake, crossed)
}

/**
 * A head at -3 comes out at the far edge and one past the far edge at 0; a value exactly on either
 * edge stays.
 */
const wrapped = (value: number, size: number) => (value < 0 ? size : value > size ? 0 : value)

function hitEdge(round: Round, snake: Snake, { x, y }: Point, now: number) {
  const { headR } = snake.tier
  const isInside = x >= headR && x <= ARENA_W - headR && y >= headR && y <= ARENA_H - headR
  if (!isInside) bounceOrDie(round, snake, now)
}

function hitWalls(round: Round, snake: Snake, { x, y }: Point, now: number) {
  const { headR } = snake.tier
  for (const wall of round.walls) {
    // A bounce doesn't end the loop. Since `head` is still the old place, a second wall touching
    // it finds the shield already spent.
    if (!snake.alive) return
    const isHit =
      x > wall.x - headR && x < wall.x + wall.w + headR && y > wall.y - headR && y < wall.y + wall.h + headR
    if (isHit) bounceOrDie(round, snake, now)
  }
}

function bounceOrDie(round: Round, snake: Snake, now: number, killer?: Snake) {
  if (!has(snake, 'shield', now)) return killSnake(round, snake, now, killer)
  spendShield(round, snake)
  bounceSnake(round, snake)
}

/** A spent shield carries the head across: it doesn't bounce, and the same body can't hurt it until it is through. */
function hitOwnBody(round: Round, snake: Snake, head: Point, now: number) {
  if (!snake.alive) return
  const reach = 1.5 * snake.tier.bodyR
  // At a snake age of 100, only points with an age up to 70 count.
  const isHit = drawnBody(snake).some((point) => point.age <= snake.age - NECK && distance(point, head) < reach)
  if (isHit && !snake.crossing) {
    if (!has(snake, 'shield', now)) return killSnake(round, snake, now, snake)
    spendShield(round, snake)
  }
  // Cleared once the head is free of the body, so the next touch counts anew.
  snake.crossing = isHit
}

function hitOthers(round: Round, snake: Snake, head: Point, now: number) {
  for (const other of round.snakes) {
    if (!snake.alive) return
    if (other === snake || !other.alive) continue
    // Heads come before bodies because this case strikes both snakes. It also ends the search,
    // whether or not the snake survived.
    if (distance(head, headOf(other)) < snake.tier.headR + other.tier.headR) {
      hitHeads(round, snake, other, now)
      return
    }
    // Two snakes of the first tier touch at less than 0.9 * (10 + 8) = 16.2 units.
    const reach = 0.9 * (snake.tier.headR + other.tier.bodyR)
    if (!drawnBody(other).some((point) => distance(point, head) < reach)) continue
    bounceOrDie(round, snake, now, other)
    // The other snake is rewarded only for a kill, not for a shield that took the blow.
    if (snake.alive) continue
    other.kills += 1
    other.score += 200
  }
}

function hitHeads(round: Round, snake: Snake, other: Snake, now: number) {
  const both = [snake, other]
  // Gathered before any shield is spent. One shield is enough to save both snakes, and both
  // bounce.
  const shielded = both.filter((each) => has(each, 'shield', now))
  if (shielded.length === 0) {
    killSnake(round, snake, now, other)
    killSnake(round, other, now, snake)
    return
  }
  for (const each of shielded) spendShield(round, each)
  for (const each of both) bounceSnake(round, each)
}

function killSnake(round: Round, snake: Snake, now: number, killer?: Snake) {
  snake.alive = false
  snake.deathTime = now
  addRemains(round, snake)
  round.events.push({ type: 'died', snake, killer })
}

/** The wanted heading stays, so the snake turns back toward it. */
function bounceSnake(round: Round, snake: Snake) {
  const { x, y } = headOf(snake)
  snake.angle += Math.PI + uniform(-0.25, 0.25)
  // The head is kept 20 units from the edges, more than the largest headR of 13, so the edge test
  // doesn't strike again at once.
  placeHead(snake, {
    x: clamp(x + 20 * Math.cos(snake.angle), 20, ARENA_W - 20),
    y: clamp(y + 20 * Math.sin(snake.angle), 20, ARENA_H - 20),
  })
  round.events.push({ type: 'bounced' })
}

function spendShield(round: Round, snake: Snake) {
  delete snake.effects.shield
  addBurst(round, headOf(snake), '#38bdf8', 20)
  round.events.push({ type: 'shieldSpent' })
}

function eatFruits(round: Round, snake: Snake, head: Point, now: number) {
  const reach = snake.tier.headR + 13
  // filter makes a new array, so taking fruits out of round.items during the loop skips none. Each
  // index is looked up anew because earlier removals shift it.
  for (const item of round.items.filter((each) => distance(each, head) < reach).reverse()) {
    // Only the points are doubled, not the growth: a fruit worth 50 gives 100.
    const points = item.fruit.value * (has(snake, 'multi', now) ? 2 : 1)
    round.items.splice(round.items.indexOf(item), 1)
    snake.score += points
    snake.length += item.fruit.growth
    snake.fruitsEaten += 1
    addBurst(round, headOf(snake), snake.col.head, snake.fruitsEaten >= 3 ? 20 : 8)
    round.events.push({ type: 'eaten', item, points })
  }
}

function takePowerUps(round: Round, snake: Snake, head: Point, now: number) {
  const reach = snake.tier.headR + 15
  for (const item of round.powerups.filter((each) => distance(each, head) < reach).reverse()) {
    round.powerups.splice(round.powerups.indexOf(item), 1)
    activatePU(round, snake, item, now)
  }
}

function activatePU(round: Round, snake: Snake, item: PowerUpItem, now: number) {
  const { type, dur } = item.powerUp
  const head = headOf(snake)
  round.events.push({ type: 'taken', item, at: { x: head.x, y: head.y } })
  addBurst(round, head, '#a78bfa', 18)
  if (type !== 'freeze') {
    // The new end replaces the old one instead of adding to it: a second shield taken with 3 s
    // left lasts 8 s, not 11.
    snake.effects[type] = now + dur
    return
  }
  for (const other of round.snakes) {
    if (other === snake || !other.alive) continue
    other.frozenUntil = now + dur
    addBurst(round, headOf(other), '#38bdf8', 15)
  }
}
