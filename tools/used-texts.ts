import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const source = fileURLToPath(new URL('../src/', import.meta.url))
const TEXTS = /\/(catalogues\/\w+|core\/translation\/english)\.ts$/
/** The platform names texts of these by itself, when it refuses a move. */
const NAMED_BY_THE_PLATFORM = /^(game|chess|backgammon|domino|tarneeb|baloot|languageduel)\./

/** Which keys the client can ask for: what stands in quotes, and what begins as a key that is put together. */
function keysInUse(): (key: string) => boolean {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' })
    .map((file) => source + file.replaceAll('\\', '/'))
    .filter((file) => /\.tsx?$/.test(file) && !TEXTS.test(file))
  const code = files.map((file) => readFileSync(file, 'utf8')).join('\n')
  const named = new Set([...code.matchAll(/['"`]([\w.]+)['"`]/g)].map(([, key]) => key))
  const beginnings = [...code.matchAll(/`(\w+\.[\w.]*)\$\{/g)].map(([, beginning]) => beginning ?? '')
  return (key) => named.has(key) || NAMED_BY_THE_PLATFORM.test(key) || beginnings.some((beginning) => key.startsWith(beginning))
}

/** The catalogues hold more texts than pages show: the others stay out of what phones have to load. */
export function usedTextsOnly(): Plugin {
  let isUsed: (key: string) => boolean
  return {
    name: 'used-texts',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      isUsed = keysInUse()
    },
    transform(code, id) {
      if (!TEXTS.test(id)) return
      return code.replace(/^ {2}'([\w.]+)': .*\n/gm, (line, key: string) => (isUsed(key) ? line : ''))
    },
  }
}
