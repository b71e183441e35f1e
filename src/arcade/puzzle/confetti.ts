/**
 * Draws a shower of coloured squares on a canvas, one animation frame after another, with a single
 * pending frame shared by all calls.
 */
const PIECES = 100
const FRAMES = 200
const GRAVITY = 0.03

const between = (low: number, high: number) => low + Math.random() * (high - low)

let frame = 0

function throwPiece(width: number) {
  return {
    x: between(0, width),
    y: between(-40, -10),
    across: between(-1.25, 1.25),
    down: between(2, 5),
    side: between(2, 6),
    colour: `hsl(${Math.floor(between(0, 360))} 80% 60%)`,
  }
}

export function fireConfetti(canvas: HTMLCanvasElement): void {
  const pen = canvas.getContext('2d')
  if (!pen || matchMedia('(prefers-reduced-motion: reduce)').matches) return
  // Stops a shower that still runs and sizes the canvas, so the width and height are read only
  // afterwards.
  endConfetti(canvas)
  const { width, height } = canvas
  const pieces = Array.from({ length: PIECES }, () => throwPiece(width))

  // Counts down from 200; the call with 0 wipes the last pieces and asks for no further frame.
  const draw = (left: number) => {
    pen.clearRect(0, 0, width, height)
    if (left === 0) return
    for (const piece of pieces) {
      piece.x += piece.across
      piece.y += piece.down
      // Speeds are in pixels per frame, so a piece falls faster with each one.
      piece.down += GRAVITY
      pen.fillStyle = piece.colour
      pen.fillRect(piece.x, piece.y, piece.side, piece.side)
    }
    frame = requestAnimationFrame(() => draw(left - 1))
  }
  draw(FRAMES)
}

/** Clears the canvas and gives it its present size. */
export function endConfetti(canvas: HTMLCanvasElement): void {
  cancelAnimationFrame(frame)
  canvas.width = canvas.clientWidth
  canvas.height = canvas.clientHeight
}
