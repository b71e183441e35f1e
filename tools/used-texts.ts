import type { Plugin } from 'vite'
import { englishCatalogue } from '../src/core/translation/english.ts'
import { findStartModules, readModules, source } from './start-modules.ts'

const TEXTS = /^(catalogues\/\w+|core\/translation\/english)\.ts$/
const LATER = 'core/translation/later-texts'
/** The platform names texts of these by itself, too, when it refuses a move. */
const OF_A_GAME = /^(game|chess|backgammon|domino|tarneeb|baloot|languageduel)\./

const allKeys = Object.keys(englishCatalogue)

/** Where a module asks for a text: by a key that stands in quotes, or by one that is put together with something, as "chess.title" with the game. */
function keysIn(code: string): string[] {
  const named = new Set(Array.from(code.matchAll(/['"`]([\w.]+)['"`]/g), ([, key]) => key))
  const beginnings = Array.from(code.matchAll(/`(\w+\.[\w.]*)\$\{/g), ([, beginning = '']) => beginning)
  const ends = Array.from(code.matchAll(/`\$\{\w+\}(\.\w+)`/g), ([, end = '']) => end)
  const isPutTogether = (key: string) =>
    beginnings.some((beginning) => key.startsWith(beginning)) || (OF_A_GAME.test(key) && ends.some((end) => key.endsWith(end)))
  return allKeys.filter((key) => named.has(key) || isPutTogether(key))
}

function findUses() {
  const modules = readModules()
  const uses = new Map([...modules].flatMap(([file, code]) => (TEXTS.test(file) ? [] : [[file, keysIn(code)]])))
  const atStart = new Set([...findStartModules(modules)].flatMap((file) => uses.get(file) ?? []))
  const everywhere = new Set([...allKeys.filter((key) => OF_A_GAME.test(key)), ...[...uses.values()].flat()])
  return {
    atStart,
    everywhere,
    laterTexts: Object.fromEntries(
      Object.entries(englishCatalogue).filter(([key]) => everywhere.has(key) && !atStart.has(key)),
    ),
    namesLaterTexts: (file: string) => (uses.get(file) ?? []).some((key) => !atStart.has(key)),
  }
}

/**
 * The catalogues hold more texts than pages show: the others stay out of what phones have to load, and English ones that
 * no start shows come with the first module that names one.
 * It reads them line by line, so it has to come before every plugin that writes code anew.
 */
export function usedTextsOnly(): Plugin {
  let uses: ReturnType<typeof findUses>
  return {
    name: 'used-texts',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      uses = findUses()
    },
    transform(code, id) {
      if (!id.startsWith(source)) return
      const file = id.slice(source.length)
      if (file === `${LATER}.ts`) return code.replace('({})', `(${JSON.stringify(uses.laterTexts)})`)
      if (uses.namesLaterTexts(file)) return `import '@/${LATER}'\n${code}`
      if (!TEXTS.test(file)) return
      const staying = file.startsWith('catalogues/') ? uses.everywhere : uses.atStart
      const used = code.replace(/^ {2}'([\w.]+)': .*\n/gm, (line, key: string) => (staying.has(key) ? line : ''))
      if (used === code) this.error(`${id} isn't written with a text on each line.`)
      return used
    },
  }
}
