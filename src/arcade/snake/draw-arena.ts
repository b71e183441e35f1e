/*
 * Paints the arena's share of a frame: ground, scenery, lights, weather, trails, walls, items,
 * particles and border. The functions read the round and draw in arena units, so the camera's
 * transform must already be on the context. They share that context: those that set globalAlpha
 * put it back to 1 for whoever draws next, while fill and stroke styles stay as last set. Where a
 * function takes isSeen, it skips what the caller reports as out of view.
 */
import { type Arena, ARENA_H, ARENA_W } from './data'
import { type Ctx, disc, emoji, faded, halo, light, polygon, roundedRect, shadow, stamp } from './paint'
import { type ArenaWall, type Round, type TrailParticle, uniform, type WeatherParticle } from './round'
import { headOf, type Point } from './snake'

/** The visible part of the arena, in its units. */
export interface ViewBox extends Point {
  width: number
  height: number
}

const GRID = 40

export function drawGround(ctx: Ctx, { arena }: Round, view: ViewBox) {
  ctx.fillStyle = arena.bg
  // The picture below covers only the arena, so a view reaching past its edges is filled first, or
  // the margins would keep what was there before.
  if (view.x < 0 || view.y < 0 || view.x + view.width > ARENA_W || view.y + view.height > ARENA_H) {
    ctx.fillRect(view.x, view.y, view.width, view.height)
  }
  // Its colours differ so little that the coarse points can't be seen.
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(litGround(arena), 0, 0, ARENA_W, ARENA_H)
  ctx.imageSmoothingEnabled = true

  ctx.fillStyle = arena.grid
  // Starts at the last grid line at or before the view's edge, 120 for a view.x of 130, so the
  // lines stay put while the view moves. Each is a bar half a unit wide, centred on its multiple
  // of 40.
  for (let x = Math.floor(view.x / GRID) * GRID; x <= view.x + view.width; x += GRID) {
    ctx.fillRect(x - 0.25, view.y, 0.5, view.height)
  }
  for (let y = Math.floor(view.y / GRID) * GRID; y <= view.y + view.height; y += GRID) {
    ctx.fillRect(view.x, y - 0.25, view.width, 0.5)
  }
}

const grounds = new Map<Arena, HTMLCanvasElement>()

/** The ground with the ambient light on it: a gradient over the whole picture is slow to draw in every frame. */
function litGround(arena: Arena): HTMLCanvasElement {
  const known = grounds.get(arena)
  if (known) return known
  const canvas = document.createElement('canvas')
  // An eighth of the arena, 225 x 150 pixels, is enough for a soft gradient; drawGround stretches
  // it to full size.
  canvas.width = ARENA_W / 8
  canvas.height = ARENA_H / 8
  const ctx = canvas.getContext('2d', { alpha: false })!
  const [x, y] = [canvas.width / 2, canvas.height / 2]
  // The inner radius is 50 arena units, scaled down like the canvas. The corners lie about 135
  // pixels from the centre, outside the outer radius of 112.5, and take the gradient's last
  // colour.
  const ambient = ctx.createRadialGradient(x, y, 50 / 8, x, y, x)
  ambient.addColorStop(0, arena.ambient)
  ambient.addColorStop(1, faded(arena.ambient))
  // The plain colour must come first, since the ambient light is laid over it.
  for (const fill of [arena.bg, ambient]) {
    ctx.fillStyle = fill
    ctx.fillRect(0, 0, canvas.width, canvas.height)
  }
  grounds.set(arena, canvas)
  return canvas
}

export function drawBackground(ctx: Ctx, { bgParts }: Round, isSeen: (point: Point) => boolean) {
  for (const particle of bgParts) {
    if (!isSeen(particle)) continue
    ctx.globalAlpha = particle.alpha
    emoji(ctx, particle.emoji, particle, Math.round(particle.size))
  }
  ctx.globalAlpha = 1
}

export function drawSpotlights(ctx: Ctx, { snakes }: Round) {
  ctx.globalAlpha = 0.12
  for (const snake of snakes) {
    if (snake.alive) light(ctx, headOf(snake), 5, snake.dashing ? 200 : 140, snake.col.glow)
  }
  ctx.globalAlpha = 1
}

export function renderWeather(ctx: Ctx, { currentWeather, weatherParts }: Round, isSeen: (point: Point) => boolean) {
  const draw = weatherDrawings[currentWeather]
  // A weather without a drawing ends here.
  if (!draw) return
  for (const particle of weatherParts) if (isSeen(particle)) draw(ctx, particle)
  ctx.globalAlpha = 1
}

type DrawWeather = (ctx: Ctx, particle: WeatherParticle) => void

function streak(ctx: Ctx, from: Point, dx: number, dy: number, width: number, color: string) {
  ctx.strokeStyle = color
  ctx.lineWidth = width
  ctx.beginPath()
  ctx.moveTo(from.x, from.y)
  ctx.lineTo(from.x + dx, from.y + dy)
  ctx.stroke()
}

/**
 * The line runs up and slightly left from the particle: size 2 gives 8 units up, 2 left and a
 * width of 1. The opacity is in the colour, so globalAlpha isn't touched.
 */
const drawRain: DrawWeather = (ctx, particle) =>
  streak(ctx, particle, -2, -4 * particle.size, particle.size / 2, `rgba(150,200,255,${0.4 * particle.alpha})`)

const weatherDrawings: Partial<Record<Round['currentWeather'], DrawWeather>> = {
  rain: drawRain,
  storm: drawRain,
  fog(ctx, particle) {
    ctx.globalAlpha = 0.2 * particle.alpha
    disc(ctx, particle, 30 + 10 * particle.size, 'rgba(200,200,220,.3)')
  },
  meteor(ctx, particle) {
    const { angle, alpha, size } = particle
    ctx.globalAlpha = alpha
    // The tail points against the particle's angle.
    streak(ctx, particle, -20 * Math.cos(angle), -20 * Math.sin(angle), size, 'rgba(255,150,50,.6)')
  },
  nebula(ctx, particle) {
    ctx.globalAlpha = 0.15 * particle.alpha
    // Here the angle picks the hue: 0 gives 270 and 1 gives 300.
    disc(ctx, particle, 40 + 8 * particle.size, `hsl(${270 + 30 * particle.angle}, 80%, 50%)`)
  },
  glitch(ctx, particle) {
    ctx.globalAlpha = 0.3 * particle.alpha
    // Colour and length are drawn by lot at every call, so the bar flickers.
    ctx.fillStyle = `hsl(${uniform(0, 360)}, 100%, 50%)`
    ctx.fillRect(particle.x, particle.y, uniform(5, 35), 2)
  },
  pulse(ctx, particle) {
    ctx.globalAlpha = 0.15 * particle.alpha
    disc(ctx, particle, 20 + 5 * particle.size, 'rgba(236,72,153,.3)')
  },
}

export function drawTrails(ctx: Ctx, { trailParts }: Round) {
  for (const particle of trailParts) {
    // This is the share life / maxLife. At 10 of 20 it is 0.5, which halves the radius and gives
    // an opacity of 0.25.
    const age = particle.life / particle.maxLife
    ctx.globalAlpha = 0.5 * age
    disc(ctx, particle, particle.size * age, trailColor(particle, age))
  }
  ctx.globalAlpha = 1
}

function trailColor({ type, color, life }: TrailParticle, age: number): string {
  // Uses `life` itself, not the share: 20 gives hue 55 at 85% lightness, and 0 gives hue 15 at
  // 45%.
  if (type === 'fire') return `hsl(${15 + 2 * life}, 100%, ${45 + 2 * life}%)`
  // This opacity is multiplied by globalAlpha: at a share of 0.5, 0.3 * 0.25 makes 0.075.
  if (type === 'electric') return `rgba(96,165,250,${0.6 * age})`
  return type === 'sparkle' ? `rgba(255,215,0,${0.7 * age})` : color
}

export function drawWalls(ctx: Ctx, { walls, arena }: Round, isSeen: (point: Point) => boolean) {
  // isSeen gets the wall's top left corner, so its margin has to allow for the wall's width and
  // height.
  for (const wall of walls) if (isSeen(wall)) drawWall(ctx, wall, arena.wall, arena.wallGlow)
}

function drawWall(ctx: Ctx, { x, y, w, h, glow }: ArenaWall, color: string, glowColor: string) {
  const centre = { x: x + w / 2, y: y + h / 2 }
  if (glow > 0.05) {
    ctx.globalAlpha = glow
    halo(ctx, centre, 12, { color: glowColor, blur: 18 })
    ctx.globalAlpha = 1
  }
  // The key names the width, height and colour, which are all that drawBlock depends on. Anything
  // new that changes the block's look belongs in the key too; the glow is drawn apart from it.
  stamp(ctx, `wall ${Math.round(w)} ${Math.round(h)} ${color}`, centre, 48, (stampCtx) => drawBlock(stampCtx, w, h, color))
  if (glow <= 0.3) return
  roundedRect(ctx, x - 2, y - 2, w + 4, h + 4, 5)
  ctx.strokeStyle = glowColor
  ctx.lineWidth = 1.5
  ctx.stroke()
}

/** A block that stands six units high. */
function drawBlock(ctx: Ctx, w: number, h: number, color: string) {
  // The origin is the block's centre, as the stamp is placed by its centre.
  const [x, y] = [-w / 2, -h / 2]
  ctx.fillStyle = 'rgba(0,0,0,.4)'
  ctx.fillRect(x + 6, y + 6, w, h)
  ctx.globalAlpha = 0.5
  ctx.fillStyle = color
  // The right and lower sides as one shape, joining the top's edges to the same edges moved by 6
  // units.
  polygon(ctx, [
    { x: x + w, y },
    { x: x + w + 6, y: y + 6 },
    { x: x + w + 6, y: y + h + 6 },
    { x: x + 6, y: y + h + 6 },
    { x, y: y + h },
    { x: x + w, y: y + h },
  ])
  ctx.fill()
  ctx.globalAlpha = 1
  // The top keeps the fill colour set for the sides and differs only in its full opacity.
  roundedRect(ctx, x, y, w, h, 3)
  ctx.fill()
  roundedRect(ctx, x + 2, y + 2, w - 4, 0.4 * h, 2)
  ctx.fillStyle = 'rgba(255,255,255,.1)'
  ctx.fill()
}

const gold = { color: 'rgba(251,191,36,.6)', blur: 14 }
const green = { color: 'rgba(34,197,94,.4)', blur: 8 }
const violet = { color: '#a78bfa', blur: 20 }

export function drawItems(ctx: Ctx, { items, powerups }: Round, t: number, isSeen: (point: Point) => boolean) {
  for (const item of items) {
    if (!isSeen(item)) continue
    const { x, y, phase, fruit } = item
    shadow(ctx, x, y + 12, 8, 3, 0.2)
    // The size swings between 0.88 and 1.12, and `phase` keeps items from swinging together. The
    // shadow is drawn outside the turn, so it stays still.
    drawTurned(ctx, { x, y: y - 2 }, 1 + 0.12 * Math.sin(3 * t + phase), 0, () =>
      emoji(ctx, fruit.emoji, { x: 0, y: 0 }, 18, fruit.value >= 50 ? gold : green),
    )
  }
  for (const item of powerups) {
    if (!isSeen(item)) continue
    const { x, y, phase, powerUp } = item
    shadow(ctx, x, y + 14, 10, 4, 0.15)
    const turn = 0.25 * Math.sin(2 * t + phase)
    drawTurned(ctx, { x, y: y - 3 }, 1 + 0.18 * Math.sin(4 * t + phase), turn, () =>
      emoji(ctx, powerUp.emoji, { x: 0, y: 0 }, 18, violet),
    )
  }
}

function drawTurned(ctx: Ctx, { x, y }: Point, scale: number, angle: number, draw: () => void) {
  ctx.save()
  // Moving the origin first makes the scaling and turning work around the item itself, which is
  // why `draw` paints at 0, 0.
  ctx.translate(x, y)
  ctx.scale(scale, scale)
  ctx.rotate(angle)
  draw()
  ctx.restore()
}

export function drawParticles(ctx: Ctx, { particles }: Round) {
  for (const particle of particles) {
    const age = particle.life / particle.maxLife
    ctx.globalAlpha = age
    disc(ctx, particle, particle.size * age, particle.color)
  }
  ctx.globalAlpha = 1
}

export function drawBorder(ctx: Ctx, { arena }: Round) {
  ctx.strokeStyle = arena.wallGlow
  // From widest and faintest to narrowest and full, so the strokes build up a glow around a sharp
  // line.
  for (const [width, opacity] of [
    [15, 0.15],
    [9, 0.25],
    [3, 1],
  ] as const) {
    ctx.globalAlpha = opacity
    ctx.lineWidth = width
    ctx.strokeRect(2, 2, ARENA_W - 4, ARENA_H - 4)
  }
  ctx.globalAlpha = 1
  ctx.strokeStyle = 'rgba(255,255,255,.04)'
  ctx.lineWidth = 1
  ctx.strokeRect(6, 6, ARENA_W - 12, ARENA_H - 12)
}
