import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { findStartModules, readModules, source } from './start-modules.ts'

const START = `${source}start-styles.css`

/**
 * Half of the styles are for what no start shows. A start gets those that it draws with; every other module that draws
 * brings the whole sheet, not only what is missing: among utilities the later one wins, so their order has to stay.
 * Stands behind the plugin that writes the utilities.
 */
export function startStyles(): Plugin {
  let atStart: ReadonlySet<string>
  return {
    name: 'start-styles',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      atStart = findStartModules(readModules())
    },
    resolveId: (id) => (id.endsWith('/start-styles.css') ? START : undefined),
    load(id) {
      if (id !== START) return
      const sources = [...atStart].map((file) => `@source './${file}';`).join('\n')
      return readFileSync(`${source}styles.css`, 'utf8').replace("@import 'tailwindcss';", `@import 'tailwindcss' source(none);\n${sources}`)
    },
    transform(code, id) {
      if (!id.startsWith(source)) return
      // In layers of their own, over which the whole sheet wins wherever the browser has put it.
      if (id === START) return code.replace(/@layer ([\w, ]+)/g, (_, names: string) => `@layer ${names.replace(/\w+/g, 'start.$&')}`)
      const file = id.slice(source.length)
      if (file === 'main.tsx') return code.replace('@/styles.css', '@/start-styles.css')
      if (file.endsWith('.tsx') && !atStart.has(file)) return `import '@/styles.css'\n${code}`
    },
  }
}
