import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { FRAME, PAGES, SIGN_IN } from './load-ahead.ts'

export const source = fileURLToPath(new URL('../src/', import.meta.url))
/** What a module brings along by itself, as opposed to what it loads later. */
const IMPORTS = /^(?:import|export)\s(?!type\b)(?:[\w\s{},*]+?\sfrom\s)?'@\/([^']+)'/gm

/** The client's modules with their code, by their paths in `src/`. */
export function readModules(): Map<string, string> {
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).map((file) => file.replaceAll('\\', '/'))
  const modules = files.filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  return new Map(modules.map((file) => [file, readFileSync(source + file, 'utf8')]))
}

/** The modules of which the sign-in page, the frame and the pages that a start most often opens are made. */
export function findStartModules(modules: ReadonlyMap<string, string>): ReadonlySet<string> {
  const found = new Set<string>()
  const follow = (file: string): void => {
    const code = modules.get(file)
    if (code === undefined || found.has(file)) return
    found.add(file)
    for (const [, name = ''] of code.matchAll(IMPORTS)) [`${name}.ts`, `${name}.tsx`].forEach(follow)
  }
  for (const file of ['src/main.tsx', SIGN_IN, FRAME, ...Object.values(PAGES)]) follow(file.replace('src/', ''))
  return found
}
