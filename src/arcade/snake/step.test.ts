/*
 * Checks `stepRound` for collisions, the arena's edge, feeding and power-ups. Each test places
 * snakes by hand through `arrange`, advances the round with `run` or single steps, and then looks
 * at lives, scores and events. The clock is an argument and stands still during `run`, so effects
 * expire just where a test passes a later time.
 */
import { describe, expect, test } from 'vitest'
import { ARENA_W, ARENAS, DOWN, type Effect, FRUITS, LEFT, POWER_UPS, RIGHT, SEG_SP, UP } from './data'
import { initRound, type Round } from './round'
import { createSnake, getSegments, has, headOf, isFrozen, type Snake } from './snake'
import { stepRound } from './step'

const NOW = 1000

/** An empty arena with snakes at the given heads and headings. */
function arrange(...spawns: [x: number, y: number, heading: number][]): Round {
  // `initRound` scatters walls, fruits and power-ups at random; emptying those lists makes the
  // outcome repeatable.
  const round = initRound(spawns.length, ARENAS[0], spawns.length === 1, NOW)
  const snakes = spawns.map(([x, y, heading], idx) => createSnake(idx, { x, y, heading }))
  return { ...round, snakes, walls: [], items: [], powerups: [] }
}

function run(round: Round, units: number, dt = 1) {
  // `units` is game time, not a number of steps: 60 units at a `dt` of 0.25 take 240 steps.
  for (let passed = 0; passed < units; passed += dt) stepRound(round, dt, NOW)
}

const give = (snake: Snake, ...effects: Effect[]) => {
  // `run` keeps passing `NOW`, so these effects last until something spends them.
  for (const effect of effects) snake.effects[effect] = NOW + 1000
}

describe('own body', () => {
  // Three step sizes show that survival does not hang on the frame rate.
  test.each([1, 0.5, 0.25])('a quick turn back is survived at a step of %d', (dt) => {
    const round = arrange([900, 600, RIGHT])
    const [snake] = round.snakes
    run(round, 60, dt)
    snake!.targetAngle = DOWN
    run(round, 6, dt)
    snake!.targetAngle = LEFT
    run(round, 60, dt)
    expect(snake!.alive).toBe(true)
  })

  test.each([false, true])('a loop across the body with a shield: %s', (shielded) => {
    const round = arrange([900, 600, RIGHT])
    const [snake] = round.snakes
    // Set by hand, without the score that would bring it, so that the body is long enough to be
    // still there when the loop closes.
    snake!.length = 40
    run(round, 120)
    if (shielded) give(snake!, 'shield')
    // Three quarter turns of 14 units each lead the head back to its own body.
    for (const heading of [DOWN, LEFT, UP]) {
      snake!.targetAngle = heading
      run(round, 14)
    }
    run(round, 6)
    expect(snake!.alive).toBe(shielded)
    // Exactly one event may occur: a spent shield must not be reported again while the head is
    // still crossing.
    expect(round.events.map(({ type }) => type)).toEqual([shielded ? 'shieldSpent' : 'died'])
  })
})

describe('other snakes', () => {
  // A new snake has 15 segments, so the last lies 14 gaps behind the head.
  test.each([
    { where: 'the last segment', behind: 14 * SEG_SP, survives: false },
    { where: 'what is drawn no more', behind: 14 * SEG_SP + 25, survives: true },
  ])('a head on $where', ({ behind, survives }) => {
    // The second one stands still, so that the first meets the same place whatever the tail does.
    const round = arrange([900 - behind, 530, DOWN], [900, 600, RIGHT])
    const [first, second] = round.snakes
    // The copy of the round lists the second snake alone but shares the object, so it moves while
    // the first one waits.
    run({ ...round, snakes: [second!] }, 60)
    second!.frozenUntil = NOW + 1
    // Shifts the whole first snake by the way the second has come, so that it again aims `behind`
    // units back from that head.
    first!.path.forEach((point) => (point.x += headOf(second!).x - 900))
    run(round, 50)
    expect(first!.alive).toBe(survives)
    expect([second!.kills, second!.score]).toEqual(survives ? [0, 0] : [1, 200])
  })

  test('of two that run into each other at once, the lower number dies', () => {
    const round = arrange([900, 600, RIGHT], [900, 600, UP])
    const [first, second] = round.snakes
    // Each head lies beside the other's body.
    first!.path.forEach((point, index) => Object.assign(point, { x: 895 - 11 * index, y: 610 }))
    // The heads are about 20 units apart, more than the 18 of the head-on test below, while each
    // is about 15 or less from a body point of the other.
    second!.path.forEach((point, index) => Object.assign(point, { x: 880, y: 596.5 + 11 * index }))
    // A `dt` of 0 lets no time pass, so the places arranged above are what is judged.
    stepRound(round, 0, NOW)
    expect([first!.alive, second!.alive]).toEqual([false, true])
    expect([second!.kills, second!.score]).toEqual([1, 200])
  })

  // Pairs name the first snake, then the second. One shield saves both, but a ghost passes
  // unharmed only through another ghost.
  test.each<{ effects: [Effect[], Effect[]]; alive: [boolean, boolean] }>([
    { effects: [[], []], alive: [false, false] },
    { effects: [['shield'], []], alive: [true, true] },
    { effects: [['shield'], ['shield']], alive: [true, true] },
    { effects: [[], ['ghost']], alive: [false, false] },
    { effects: [['ghost'], ['ghost']], alive: [true, true] },
  ])('heads that meet with $effects', ({ effects, alive }) => {
    const round = arrange([890, 600, RIGHT], [908, 600, LEFT])
    round.snakes.forEach((snake, idx) => give(snake, ...effects[idx]!))
    stepRound(round, 0.1, NOW)
    expect(round.snakes.map((snake) => snake.alive)).toEqual(alive)
    // Neither number can be negative here, so a sum of 0 shows that nobody was credited.
    expect(round.snakes.map(({ kills, score }) => kills + score)).toEqual([0, 0])
    expect(round.snakes.some((snake) => has(snake, 'shield', NOW))).toBe(false)
  })
})

test('a ghost crosses the edge in one piece, anybody else dies there', () => {
  for (const ghost of [true, false]) {
    const round = arrange([ARENA_W - 20, 600, RIGHT])
    const [snake] = round.snakes
    if (ghost) give(snake!, 'ghost')
    run(round, 30)
    expect(snake!.alive).toBe(ghost)
    if (!ghost) continue
    const segments = getSegments(snake!.path, snake!.length, SEG_SP)
    expect(headOf(snake!).x).toBeLessThan(100)
    expect(segments.filter(({ x }) => x < 100).length).toBeGreaterThan(3)
    expect(segments.filter(({ x }) => x > ARENA_W - 100).length).toBeGreaterThan(3)
    // Nothing may lie in the middle: the body must be split between both edges, not stretched
    // across the arena.
    expect(segments.filter(({ x }) => x > 100 && x < ARENA_W - 100)).toEqual([])
  }
})

test('a dash or a late frame leaves the tail in its place', () => {
  const round = arrange([300, 600, RIGHT])
  const [snake] = round.snakes
  run(round, 90)
  snake!.dashing = true
  // Four long steps of 3 units, as after late frames.
  run(round, 12, 3)
  const segments = getSegments(snake!.path, snake!.length, SEG_SP)
  // The path is straight, so the difference in x is the full length of the body.
  expect(segments[0]!.x - segments.at(-1)!.x).toBeCloseTo(14 * SEG_SP)
})

test('fruits feed, and a score lifts the tier with its length', () => {
  const round = arrange([900, 600, RIGHT])
  const [snake] = round.snakes
  give(snake!, 'multi')
  const star = FRUITS.find(({ value }) => value === 100)!
  round.items = [0, 1].map(() => ({ x: 905, y: 600, fruit: star, phase: 0 }))
  run(round, 2)
  // Two stars of 100, each doubled by `multi`, make 400.
  expect(snake).toMatchObject({ score: 400, fruitsEaten: 2, length: 21, tier: { minScore: 200 } })
  expect(round.items).toEqual([])
  expect(round.events.filter(({ type }) => type === 'tier')).toHaveLength(1)
})

test('power-ups last their time from the latest one on, a freeze stops all others', () => {
  const round = arrange([300, 300, RIGHT], [900, 900, RIGHT])
  const [first, second] = round.snakes
  const take = (type: string, now: number) => {
    const head = headOf(first!)
    // Laid right on the head, the power-up is taken in the very next step.
    round.powerups = [{ x: head.x, y: head.y, powerUp: POWER_UPS.find((each) => each.type === type)!, phase: 0 }]
    stepRound(round, 1, now)
  }
  take('shield', NOW)
  take('shield', NOW + 5000)
  // The second shield runs 8 seconds from `NOW + 5000`; the first alone would have ended at `NOW +
  // 8000`.
  expect([has(first!, 'shield', NOW + 12_999), has(first!, 'shield', NOW + 13_000)]).toEqual([true, false])

  take('freeze', NOW)
  const stopped = headOf(second!)
  expect([isFrozen(first!, NOW), isFrozen(second!, NOW)]).toEqual([false, true])
  stepRound(round, 1, NOW + 3999)
  // `toBe` compares identity: a frozen snake keeps the same first point, whereas moving puts a new
  // one in front.
  expect(headOf(second!)).toBe(stopped)
  stepRound(round, 1, NOW + 4000)
  expect(headOf(second!)).not.toBe(stopped)
})
