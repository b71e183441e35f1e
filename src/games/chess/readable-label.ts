/**
 * Finds the shade nearest to a label colour that can be read on its background. Hex text becomes
 * channel numbers, their luminances give a contrast ratio, and the first shade to reach the least
 * contrast is written back as hex.
 */
const LEAST_CONTRAST = 4.5
/**
 * 0, 0.05 and so on up to 1. The leading 0 tries the colour unchanged.
 */
const SHARES = Array.from({ length: 21 }, (_, step) => step / 20)

type Rgb = readonly number[]

/** "#abc" and "#aabbcc". */
export function readColor(text: string): Rgb {
  // "#abc" becomes "#aabbcc": `\w` doesn't match the "#".
  const digits = text.length === 4 ? text.replace(/\w/g, '$&$&') : text
  return (digits.match(/\w\w/g) ?? []).map((pair) => Number.parseInt(pair, 16))
}

function luminance(color: Rgb): number {
  const [red = 0, green = 0, blue = 0] = color.map((value) => {
    const part = value / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

export function contrastOf(one: Rgb, other: Rgb): number {
  const [first, second] = [luminance(one), luminance(other)]
  // The 0.05 avoids a division by zero on black; black against white gives 21.
  return (Math.max(first, second) + 0.05) / (Math.min(first, second) + 0.05)
}

/** A theme's colour for coordinates, as much darker or lighter as it takes to read them on their square. */
export function readableLabel(label: string, square: string): string {
  const [start, ground] = [readColor(label), readColor(square)]
  // At each share the darker shade comes before the lighter one: at 0.05 a channel of 200 gives
  // 190, then 203.
  const shades = SHARES.flatMap((share) => [0, 255].map((end) => start.map((value) => Math.round(value + (end - value) * share))))
  const shade = shades.find((color) => contrastOf(color, ground) >= LEAST_CONTRAST) ?? start
  return `#${shade.map((value) => value.toString(16).padStart(2, '0')).join('')}`
}
