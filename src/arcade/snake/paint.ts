import type { Point } from './snake'

export type Ctx = CanvasRenderingContext2D

/** Canvas points for one pixel of the page. More of them cost frames and hardly show in motion. */
export const RATIO = Math.min(globalThis.devicePixelRatio ?? 1, 1.5)

export function disc(ctx: Ctx, { x, y }: Point, radius: number, color?: string) {
  if (color) ctx.fillStyle = color
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.fill()
}

export function ring(ctx: Ctx, { x, y }: Point, radius: number, width: number, color: string) {
  ctx.strokeStyle = color
  ctx.lineWidth = width
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.stroke()
}

export function shadow(ctx: Ctx, x: number, y: number, radiusX: number, radiusY: number, opacity: number) {
  ctx.fillStyle = `rgba(0,0,0,${opacity})`
  ctx.beginPath()
  ctx.ellipse(x, y, radiusX, radiusY, 0, 0, 2 * Math.PI)
  ctx.fill()
}

export function polygon(ctx: Ctx, points: readonly Point[]) {
  ctx.beginPath()
  for (const { x, y } of points) ctx.lineTo(x, y)
  ctx.closePath()
}

export const polar = ({ x, y }: Point, angle: number, length: number): Point => ({
  x: x + Math.cos(angle) * length,
  y: y + Math.sin(angle) * length,
})

/** Older browsers lack the canvas's own `roundRect`. */
export function roundedRect(ctx: Ctx, x: number, y: number, width: number, height: number, radius: number) {
  ctx.beginPath()
  ctx.moveTo(x + radius, y)
  ctx.arcTo(x + width, y, x + width, y + height, radius)
  ctx.arcTo(x + width, y + height, x, y + height, radius)
  ctx.arcTo(x, y + height, x, y, radius)
  ctx.arcTo(x, y, x + width, y, radius)
  ctx.closePath()
}

// Blurred and coloured glyphs are slow to draw: each is drawn once and stamped from then on.
const stamps = new Map<string, HTMLCanvasElement>()

export function stamp(ctx: Ctx, key: string, { x, y }: Point, size: number, draw: (stampCtx: Ctx) => void) {
  let canvas = stamps.get(key)
  if (!canvas) {
    canvas = document.createElement('canvas')
    canvas.width = canvas.height = Math.ceil(size * RATIO)
    const stampCtx = canvas.getContext('2d')!
    stampCtx.scale(RATIO, RATIO)
    stampCtx.translate(size / 2, size / 2)
    draw(stampCtx)
    stamps.set(key, canvas)
  }
  ctx.drawImage(canvas, x - size / 2, y - size / 2, size, size)
}

interface Glow {
  color: string
  blur: number
}

export function emoji(ctx: Ctx, text: string, at: Point, fontSize: number, glow?: Glow) {
  const size = 1.6 * fontSize + 2 * (glow?.blur ?? 0)
  stamp(ctx, `${text} ${fontSize} ${glow?.color}`, at, size, (stampCtx) => {
    stampCtx.font = `${fontSize}px system-ui, sans-serif`
    stampCtx.textAlign = 'center'
    stampCtx.textBaseline = 'middle'
    setGlow(stampCtx, glow)
    stampCtx.fillStyle = '#fff'
    stampCtx.fillText(text, 0, 0)
  })
}

/** The blurred light around a disc, without the disc itself. */
export function halo(ctx: Ctx, at: Point, radius: number, glow: Glow) {
  stamp(ctx, `halo ${radius} ${glow.color} ${glow.blur}`, at, 2 * (radius + glow.blur), (stampCtx) => {
    setGlow(stampCtx, glow)
    // The disc lies outside the stamp, only its shadow falls on it.
    const away = 1000
    stampCtx.shadowOffsetX = away * RATIO
    disc(stampCtx, { x: -away, y: 0 }, radius, '#000')
  })
}

/** A light that fades toward its rim. */
export function light(ctx: Ctx, at: Point, inner: number, outer: number, color: string) {
  // It is large, and has no edges that need smoothing.
  ctx.imageSmoothingEnabled = false
  stamp(ctx, `light ${outer} ${color}`, at, 2 * outer, (stampCtx) => {
    const gradient = stampCtx.createRadialGradient(0, 0, inner, 0, 0, outer)
    gradient.addColorStop(0, color)
    gradient.addColorStop(1, faded(color))
    stampCtx.fillStyle = gradient
    stampCtx.fillRect(-outer, -outer, 2 * outer, 2 * outer)
  })
  ctx.imageSmoothingEnabled = true
}

/** The same colour, invisible: plain "transparent" is black, and shows on the way there. */
export const faded = (color: string) => color.replace(/[\d.]+\)$/, '0)')

function setGlow(ctx: Ctx, glow: Glow | undefined) {
  ctx.shadowColor = glow?.color ?? 'transparent'
  // Shadows ignore the scale of the drawing.
  ctx.shadowBlur = (glow?.blur ?? 0) * RATIO
}
