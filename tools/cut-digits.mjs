import { readFile, writeFile } from 'node:fs/promises'
import subsetFont from 'subset-font'

// Poppins has no digits of one width, so sums and clocks take theirs from a font that looks like it.
const CHARACTERS = '0123456789$+-.,:−'

for (const weight of [400, 500, 600, 700]) {
  const whole = await readFile(`node_modules/@fontsource/outfit/files/outfit-latin-${weight}-normal.woff2`)
  const cut = await subsetFont(whole, CHARACTERS, { targetFormat: 'woff2', keepFeatures: ['tnum'], preserveNameIds: [13, 14] })
  await writeFile(`src/fonts/digits-${weight}.woff2`, cut)
}
