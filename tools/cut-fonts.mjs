import { readFile, writeFile } from 'node:fs/promises'
import { convert } from 'fontverter'
import subsetFont from 'subset-font'

const preserveNameIds = [13, 14]

// Poppins has no digits of one width, so sums and clocks take theirs from a font that looks like it.
const CHARACTERS = '0123456789$+-.,:−'

for (const weight of [400, 500, 600, 700]) {
  const whole = await readFile(`node_modules/@fontsource/outfit/files/outfit-latin-${weight}-normal.woff2`)
  const cut = await subsetFont(whole, CHARACTERS, { targetFormat: 'woff2', keepFeatures: ['tnum'], preserveNameIds })
  await writeFile(`src/fonts/digits-${weight}.woff2`, cut)
}

// One file for all weights of Arabic text is half as large as one for each.
const ARABIC = [
  [0x600, 0x6ff],
  [0x750, 0x77f],
  [0x870, 0x8ff],
  [0x200c, 0x200e],
  [0xfb50, 0xfdff],
  [0xfe70, 0xfefc],
]
const arabic = ARABIC.flatMap(([first, last]) => Array.from({ length: last - first + 1 }, (_, at) => first + at))

/** Cairo is light for its numbers: its 600 looks like the 500 of other fonts. So its axis is said to end at 550, where its 700 stands. */
function callHeavier(font) {
  const tables = Array.from({ length: font.readUInt16BE(4) }, (_, index) => 12 + 16 * index)
  const fvar = font.readUInt32BE(tables.find((at) => font.toString('latin1', at, at + 4) === 'fvar') + 8)
  const axis = fvar + font.readUInt16BE(fvar + 4)
  font.writeInt32BE(550 << 16, axis + 12)
  return font
}

const cairo = await readFile('node_modules/@fontsource-variable/cairo/files/cairo-arabic-wght-normal.woff2')
const cut = await subsetFont(cairo, String.fromCodePoint(...arabic), {
  targetFormat: 'truetype',
  variationAxes: { wght: { min: 400, max: 700 } },
  preserveNameIds,
})
await writeFile('src/fonts/cairo-arabic.woff2', await convert(callHeavier(cut), 'woff2'))
