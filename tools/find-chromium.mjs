import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome']

function findProgram(names) {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const places = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return places.find((place) => existsSync(place)) ?? null
}

/** The browser for the tests: CHROMIUM names it, else it is looked for on PATH. */
export const findChromium = () => process.env.CHROMIUM || findProgram(NAMES)

/** The same browser without a window and without push messages: it needs half the processor. */
export const findLightChromium = () => process.env.CHROMIUM || findProgram(['chromium-headless-shell', ...NAMES])
