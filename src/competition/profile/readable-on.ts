/** The brightness of a colour's red, green or blue part, as contrast is computed from it. */
function brightness(part: string): number {
  const share = Number.parseInt(part, 16) / 255
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
}

/** Black or white, whichever reads better on a colour of six hexadecimal digits. */
export function readableOn(colour: string): string {
  const [red, green, blue] = [colour.slice(1, 3), colour.slice(3, 5), colour.slice(5, 7)].map(brightness) as [
    number,
    number,
    number,
  ]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue > 0.179 ? '#000000' : '#ffffff'
}

/** Any solid colour that the browser knows, in six hexadecimal digits; `otherwise` in place of what is none. */
export function solidColour(colour: string, otherwise: string): string {
  const pen = document.createElement('canvas').getContext('2d')
  if (pen === null) return otherwise
  pen.fillStyle = otherwise
  // A canvas ignores a text that is no colour, and keeps the colour before.
  pen.fillStyle = colour
  const drawn = String(pen.fillStyle)
  return drawn.startsWith('#') ? drawn : otherwise
}
