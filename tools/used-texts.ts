import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { englishCatalogue } from '../src/core/translation/english.ts'

const source = fileURLToPath(new URL('../src/', import.meta.url))
const TEXTS = /\/(catalogues\/\w+|core\/translation\/english)\.ts$/
/** The platform names texts of these by itself, when it refuses a move. */
const NAMED_BY_THE_PLATFORM = /^(game|chess|backgammon|domino|tarneeb|baloot|languageduel)\./

/** Nobody but the routes imports these pages, which bring their texts along. */
const ACCOUNT_PAGES = /^account\/(settings|install)\//

type Use = 'everywhere' | 'account pages'

/** Where the client asks for a key: one that stands in quotes, or whose beginning is put together with something. */
function findUses(): (key: string) => Use | undefined {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).map((file) => file.replaceAll('\\', '/'))
  const uses = new Map<string, Use>()
  const beginnings = new Set<string>()
  for (const file of files.filter((name) => /\.tsx?$/.test(name) && !TEXTS.test(`/${name}`))) {
    const code = readFileSync(source + file, 'utf8')
    const isAccount = ACCOUNT_PAGES.test(file)
    for (const [, key = ''] of code.matchAll(/['"`]([\w.]+)['"`]/g)) {
      if (!isAccount || !uses.has(key)) uses.set(key, isAccount ? 'account pages' : 'everywhere')
    }
    for (const [, beginning = ''] of code.matchAll(/`(\w+\.[\w.]*)\$\{/g)) beginnings.add(beginning)
  }
  return (key) => {
    const isPutTogether = NAMED_BY_THE_PLATFORM.test(key) || [...beginnings].some((beginning) => key.startsWith(beginning))
    return isPutTogether ? 'everywhere' : uses.get(key)
  }
}

/**
 * The catalogues hold more texts than pages show: the others stay out of what phones have to load.
 * It reads them line by line, so it has to come before every plugin that writes code anew.
 */
export function usedTextsOnly(): Plugin {
  let useOf: (key: string) => Use | undefined
  return {
    name: 'used-texts',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      useOf = findUses()
    },
    transform(code, id) {
      if (id.endsWith('/account/account-texts.ts')) {
        const own = Object.entries(englishCatalogue).filter(([key]) => useOf(key) === 'account pages')
        return code.replace(/^import .*english'\n/m, '').replace('(englishCatalogue)', `(${JSON.stringify(Object.fromEntries(own))})`)
      }
      if (!TEXTS.test(id)) return
      const isEnglish = id.endsWith('/english.ts')
      const stays = (use: Use | undefined) => (isEnglish ? use === 'everywhere' : use !== undefined)
      const used = code.replace(/^ {2}'([\w.]+)': .*\n/gm, (line, key: string) => (stays(useOf(key)) ? line : ''))
      if (used === code) this.error(`${id} isn't written with a text on each line.`)
      return used
    },
  }
}
