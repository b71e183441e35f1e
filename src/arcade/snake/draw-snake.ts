/*
 * Paints one snake per call, from back to front: shadow, a glowing line through the whole body,
 * the segments from tail to neck, then head, eyes, effect rings and speed streaks. The points in
 * `segments` run from the head at index 0 to the tail and are shared by all these steps. Opacity
 * travels through `ctx.globalAlpha`: `drawSnake` sets it for the segments and the head parts,
 * while the shadow, line and streak helpers get a number and set it themselves. The order of the
 * calls is therefore also the order of the layers, and the alpha goes back to 1 at the end.
 */
import { SEG_SP, type SkinId, type Tier } from './data'
import { type Ctx, disc, emoji, halo, polar, polygon, ring, shadow } from './paint'
import { getSegments, has, isFrozen, isJump, type Point, type Snake } from './snake'

/**
 * Milliseconds a dead snake takes to vanish: 300 ms after its death the alpha is 1 - 300 / 1200 =
 * 0.75.
 */
const FADE = 1200

/**
 * The ratio grows from near 0 at the neck to just under 1 at the tail, so most gradients darken
 * tailwards: fire at 0.5 gives hsl(22.5, 100%, 42.5%). A tier's own colour shows on the body only
 * with the default skin.
 */
function getSegColor(snake: Snake, skin: SkinId, tier: Tier, index: number, ratio: number, t: number): string {
  switch (skin) {
    case 'rainbow':
      // The hue turns by 40 degrees a second and by 18 from one segment to the next, so 20
      // segments span the whole circle.
      return `hsl(${(40 * t + 18 * index) % 360}, 85%, 55%)`
    case 'fire':
      return `hsl(${15 + 15 * ratio}, 100%, ${50 - 15 * ratio}%)`
    case 'golden':
      return `hsl(45, 80%, ${55 - 15 * ratio}%)`
    case 'metallic':
      return `hsl(0, 0%, ${65 - 25 * ratio}%)`
    case 'neon':
      return snake.col.body
    case 'default':
      return tier.color ?? snake.col.body
  }
}

/**
 * Skins without an entry, such as neon, fall back to the snake's own head colour.
 */
function getHeadColor(snake: Snake, skin: SkinId, t: number): string {
  const colors: Partial<Record<SkinId, string>> = { fire: '#ff4500', golden: '#ffd700', metallic: '#e0e0e0' }
  return skin === 'rainbow' ? `hsl(${(40 * t) % 360}, 90%, 60%)` : (colors[skin] ?? snake.col.head)
}

export function drawSnake(ctx: Ctx, snake: Snake, skin: SkinId, now: number, isSeen: (point: Point) => boolean) {
  const alpha = snake.alive ? 1 : Math.max(0, 1 - (now - snake.deathTime) / FADE)
  const segments = getSegments(snake.path, snake.length, SEG_SP)
  // Beyond a fully faded snake, this also drops bodies too short to draw: the code below needs a
  // head and at least one segment behind it.
  if (alpha === 0 || snake.path.length < 3 || segments.length < 2) return
  const isGhost = has(snake, 'ghost', now)
  const t = now / 1000
  // The factors multiply, so a frozen ghost casts a shadow at 0.4 * 0.6 = 0.24 of the usual
  // strength.
  drawBodyShadow(ctx, snake, segments, alpha * (isGhost ? 0.4 : 1) * (isFrozen(snake, now) ? 0.6 : 1))
  drawBodyLine(ctx, snake, segments, skin, 0.65 * alpha * (isGhost ? 0.3 : 1))
  const drawSegment = shapes[snake.tier.bodyStyle]
  // Running from the tail lets each segment overlap the one behind it. Index 0 is left to
  // `drawHead`, which also means a shape may always read the segment at index - 1.
  for (let index = segments.length - 1; index > 0; index--) {
    if (!isSeen(segments[index]!)) continue
    const ratio = index / segments.length
    ctx.globalAlpha = alpha * (isGhost ? 0.3 : 1) * (1 - 0.4 * ratio)
    // Needed anew for each segment, because the dragon shape leaves its fin colour in `fillStyle`.
    ctx.fillStyle = getSegColor(snake, skin, snake.tier, index, ratio, t)
    drawSegment(ctx, segments, index, snake.tier.bodyR * (1 - 0.25 * ratio), t)
  }
  // Head, eyes and status rings all draw with this alpha and don't set their own.
  ctx.globalAlpha = alpha * (isGhost ? 0.4 : 1)
  drawHead(ctx, snake, segments[0]!, skin, now)
  drawEyes(ctx, snake, segments[0]!, isFrozen(snake, now))
  drawStatus(ctx, snake, segments[0]!, now)
  if (snake.dashing || has(snake, 'speed', now)) drawSpeedStreaks(ctx, snake, segments[0]!, alpha * (isGhost ? 0.2 : 1))
  // Whatever is drawn next on this context would otherwise inherit the streaks' faint alpha.
  ctx.globalAlpha = 1
}

function drawBodyShadow(ctx: Ctx, { tier }: Snake, segments: Point[], opacity: number) {
  ctx.globalAlpha = opacity
  // A shadow under every third segment is enough, as neighbouring ones overlap.
  for (let index = 0; index < segments.length; index += 3) {
    const { x, y } = segments[index]!
    const radius = tier.bodyR * (1 - (0.3 * index) / segments.length)
    shadow(ctx, x + 3, y + 5, radius, 0.4 * radius, 0.12)
  }
}

function drawBodyLine(ctx: Ctx, { tier, col }: Snake, segments: Point[], skin: SkinId, opacity: number) {
  const width = 1.7 * tier.bodyR
  const line = bodyLine(segments)
  ctx.lineCap = ctx.lineJoin = 'round'
  ctx.strokeStyle = col.glow
  // Faint, wider lines are the glow: a real blur of a whole body takes longer than all the rest.
  ctx.globalAlpha = 0.2 * opacity
  // Neon gets five strokes, 18, 14, 10, 6 and 2 wider than the body, the other skins two, 8 and 4
  // wider. They lie on top of each other, so the glow is densest next to the body.
  for (let spread = skin === 'neon' ? 18 : 8; spread > 0; spread -= 4) {
    ctx.lineWidth = width + spread
    ctx.stroke(line)
  }
  ctx.globalAlpha = opacity
  ctx.strokeStyle = col.body
  ctx.lineWidth = width
  ctx.stroke(line)
  ctx.lineCap = 'butt'
}

/** A smooth line from the tail to the head, in two pieces while a ghost crosses an edge. */
function bodyLine(segments: Point[]): Path2D {
  const line = new Path2D()
  const tail = segments.at(-1)!
  line.moveTo(tail.x, tail.y)
  for (let index = segments.length - 1; index > 0; index--) {
    const control = segments[index]!
    const next = segments[index - 1]!
    // Lifting the pen here keeps a stroke from running right across the arena between the two
    // edges.
    if (isJump(control, next)) {
      line.lineTo(control.x, control.y)
      line.moveTo(next.x, next.y)
    } else {
      // The segments are control points and the curves meet halfway between them, where both have
      // the same direction, so no corner shows.
      line.quadraticCurveTo(control.x, control.y, (control.x + next.x) / 2, (control.y + next.y) / 2)
    }
  }
  // The last curve stops halfway between segments 1 and 0; this adds the missing half up to the
  // head.
  line.lineTo(segments[0]!.x, segments[0]!.y)
  return line
}

/**
 * The index must be above 0, since `scales` looks at the segment in front. The time is in seconds.
 */
type DrawSegment = (ctx: Ctx, segments: Point[], index: number, radius: number, t: number) => void

const directionOf = (from: Point, to: Point) => Math.atan2(to.y - from.y, to.x - from.x)

const shapes: Record<Tier['bodyStyle'], DrawSegment> = {
  smooth: (ctx, segments, index, radius) => disc(ctx, segments[index]!, radius),
  scales(ctx, segments, index, radius) {
    const centre = segments[index]!
    // The triangle's tip points to the tail; the other two corners lie 2.2 radians, about 126
    // degrees, to either side of it.
    const tailward = directionOf(segments[index - 1]!, centre)
    polygon(ctx, [0, 2.2, -2.2].map((turn) => polar(centre, tailward + turn, radius)))
    ctx.fill()
    ctx.strokeStyle = 'rgba(255,255,255,.08)'
    ctx.lineWidth = 0.5
    ctx.stroke()
  },
  dragon(ctx, segments, index, radius) {
    const centre = segments[index]!
    disc(ctx, centre, radius)
    if (index % 3 !== 0) return
    // The neighbour at index + 1 is nearer the tail, so the angle from it to here points to the
    // head. The last segment has none and measures from itself, which gives angle 0.
    const headward = directionOf(segments[index + 1] ?? centre, centre)
    ctx.fillStyle = 'rgba(255,100,0,.4)'
    polygon(ctx, [centre, polar(centre, headward + Math.PI / 2, 1.3 * radius), polar(centre, headward, 0.5 * radius)])
    ctx.fill()
  },
  electric(ctx, segments, index, radius) {
    const centre = segments[index]!
    disc(ctx, centre, radius)
    // The dice are thrown in every frame, so the sparks on every fourth segment flicker.
    if (index % 4 !== 0 || Math.random() < 0.5) return
    // A random offset of up to 1.5 radii to either side.
    const jolt = () => (Math.random() * 2 - 1) * 1.5 * radius
    ctx.strokeStyle = 'rgba(96,165,250,.6)'
    ctx.lineWidth = 1
    ctx.beginPath()
    ctx.moveTo(centre.x, centre.y)
    for (let corner = 0; corner < 3; corner++) ctx.lineTo(centre.x + jolt(), centre.y + jolt())
    ctx.stroke()
  },
  royal(ctx, segments, index, radius, t) {
    const { x, y } = segments[index]!
    // Taken before the halo and put back after it, so that the body disc has the skin's colour
    // whatever fill the halo leaves.
    const color = ctx.fillStyle
    halo(ctx, { x, y }, 8, { color: 'rgba(255,215,0,.3)', blur: 6 })
    ctx.fillStyle = color
    disc(ctx, { x, y }, radius)
    // The opacity swings between 0.03 and 0.13, and the index shifts its phase, so the shimmer
    // travels along the body.
    disc(ctx, { x: x - 1, y: y - 2 }, 0.5 * radius, `rgba(255,255,255,${0.08 + 0.05 * Math.sin(4 * t + index)})`)
  },
}

function drawHead(ctx: Ctx, snake: Snake, head: Point, skin: SkinId, now: number) {
  const { x, y } = head
  const { headR, color, crown } = snake.tier
  const isShielded = has(snake, 'shield', now)
  shadow(ctx, x + 2, y + 4, headR, headR / 2, 0.15)
  halo(ctx, head, headR, { color: isShielded ? 'rgba(56,189,248,.8)' : snake.col.glow, blur: 22 })
  const ownColor = color ?? getHeadColor(snake, skin, now / 1000)
  // A shield hides the frozen colour, and both hide the colour of tier or skin.
  disc(ctx, head, headR, isShielded ? '#38bdf8' : isFrozen(snake, now) ? '#93c5fd' : ownColor)
  disc(ctx, { x: x - 2, y: y - 3 }, 0.45 * headR, 'rgba(255,255,255,.22)')
  if (crown) emoji(ctx, '👑', { x, y: y - headR - 6 }, 12)
}

function drawEyes(ctx: Ctx, { angle, tier }: Snake, head: Point, frozen: boolean) {
  const pupils: Partial<Record<Tier['bodyStyle'], string>> = { electric: '#3b82f6', dragon: '#dc2626' }
  for (const side of [-1, 1]) {
    // From a point 3 ahead of the centre, each eye goes a quarter turn to its side: with a head
    // radius of 10, by 4.
    const eye = polar(polar(head, angle, 3), angle + (side * Math.PI) / 2, 0.4 * tier.headR)
    disc(ctx, eye, 3.5, frozen ? '#93c5fd' : '#fff')
    // Moving the pupil forward makes the snake look where it is heading.
    disc(ctx, polar(eye, angle, 1.8), 1.8, pupils[tier.bodyStyle] ?? '#111')
  }
}

/**
 * The effects are tested independently, so several rings can show at once.
 */
function drawStatus(ctx: Ctx, snake: Snake, head: Point, now: number) {
  const { headR } = snake.tier
  const t = now / 1000
  if (has(snake, 'shield', now)) {
    const radius = headR + 8 + 2 * Math.sin(6 * t)
    ring(ctx, head, radius, 7, 'rgba(56,189,248,.12)')
    ring(ctx, head, radius, 2.5, `rgba(56,189,248,${0.35 + 0.15 * Math.sin(5 * t)})`)
  }
  if (has(snake, 'magnet', now)) {
    ctx.setLineDash([4, 4])
    ring(ctx, head, 150, 1.5, `rgba(168,85,247,${0.3 + 0.15 * Math.sin(4 * t)})`)
    // Without this reset all later strokes on the context would be dashed too.
    ctx.setLineDash([])
  }
  if (has(snake, 'ghost', now)) ring(ctx, head, headR + 12, 2, `rgba(255,255,255,${0.15 + 0.1 * Math.sin(6 * t)})`)
  if (isFrozen(snake, now)) {
    ring(ctx, head, headR + 5, 3, 'rgba(147,197,253,.5)')
    emoji(ctx, '❄️', { x: head.x, y: head.y - headR - 8 }, 10)
  }
}

function drawSpeedStreaks(ctx: Ctx, { angle, dashing }: Snake, head: Point, opacity: number) {
  ctx.strokeStyle = dashing ? 'rgba(168,85,247,.5)' : 'rgba(255,69,0,.5)'
  ctx.lineWidth = 2
  for (let streak = 0; streak < 5; streak++) {
    // The negative distance lies behind the head: streaks start at 12, 19, 26, 33 and 40 and are
    // 10 long, each fainter than the one before.
    const from = polar(head, angle, -(12 + 7 * streak))
    const to = polar(from, angle, -10)
    ctx.globalAlpha = opacity * (0.4 - 0.07 * streak)
    ctx.beginPath()
    ctx.moveTo(from.x, from.y)
    ctx.lineTo(to.x, to.y)
    ctx.stroke()
  }
}
