import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { englishCatalogue } from '../../src/core/translation/english.ts'
import { CLIENT, FIRST_PAGES, FRAME, SIGN_IN } from './start-modules.ts'

const source = fileURLToPath(new URL('../../src/', import.meta.url))
const TEXTS = /^(catalogues\/\w+|core\/translation\/english)\.ts$/
const LATER = 'core/translation/later-texts'
/** The platform names texts of these by itself, too, when it refuses a move. */
const OF_A_GAME = /^(game|chess|backgammon|domino|tarneeb|baloot|languageduel)\./
/** What a module brings along by itself, as opposed to what it loads later. */
const IMPORTS = /^(?:import|export)\s(?!type\b)(?:[\w\s{},*]+?\sfrom\s)?'@\/([^']+)'/gm

const allKeys = Object.keys(englishCatalogue)

/** The client's modules with their code, by their paths in `src/`. */
function readModules(): Map<string, string> {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).map((file) => file.replaceAll('\\', '/'))
  const modules = files.filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  return new Map(modules.map((file) => [file, readFileSync(source + file, 'utf8')]))
}

/** The modules of which the client, its frame and the pages that a start most often opens are made. */
function findStartModules(modules: ReadonlyMap<string, string>): ReadonlySet<string> {
  const found = new Set([CLIENT, SIGN_IN, FRAME, ...FIRST_PAGES].map((file) => file.slice(source.length)))
  for (const file of found) {
    for (const [, name] of modules.get(file)?.matchAll(IMPORTS) ?? []) {
      for (const next of [`${name}.ts`, `${name}.tsx`]) if (modules.has(next)) found.add(next)
    }
  }
  return found
}

/**
 * The texts that a module asks for: by a key that stands in quotes, or by one that is put together with something,
 * as "chess.title" with the game.
 */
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
 * Leaves out of the catalogues what no page shows. English texts that no first page shows go into a file of their own,
 * which comes with the first module that names one: a start in any language is 22 KB lighter.
 * It reads the catalogues line by line, so it has to come before every plugin that writes code anew.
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
