import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'
import { FRAME, PAGES, SIGN_IN } from './load-ahead.ts'

type Group = Rolldown.CodeSplittingGroup
type Context = Parameters<Extract<Group['name'], (...given: never) => unknown>>[1]

const ICONS = /lucide-react/
const OVERLAYS = /@base-ui|@floating-ui|reselect/
const pages = Object.values(PAGES)
/** Follows every page. */
const WAY_BACK = 'src/competition/way-back/way-back.tsx'
/** The games' pictures, which come after the page: in one file, since each picks from the same pieces. */
const PICTURES = ['src/games/art/game-emblems.tsx', 'src/games/art/game-scenes.tsx']
const moduleOf = (page: string) => fileURLToPath(new URL(`../${page}`, import.meta.url))
const starts = new Set([SIGN_IN, FRAME, ...pages].map(moduleOf))

/**
 * What several pages use lies together in a few files, cut by who needs it at the start.
 * Left to itself the build makes a file of every shared icon and part, and a start waits for a hundred of them.
 */
export function sharedFiles(): Group[] {
  const found = new Map<string, Set<string>>()
  const reach = (id: string, context: Context, modules: Set<string>) => {
    if (modules.has(id) || ICONS.test(id)) return modules
    modules.add(id)
    for (const next of context.getModuleInfo(id)?.importedIds ?? []) reach(next, context, modules)
    return modules
  }
  const modulesOf = (page: string, context: Context) => {
    const modules = found.get(page) ?? reach(moduleOf(page), context, new Set())
    found.set(page, modules)
    return modules
  }
  const countUses = (id: string, pages: string[], context: Context) =>
    starts.has(id) ? 0 : pages.filter((page) => modulesOf(page, context).has(id)).length
  /** What at least so many of these pages use. */
  const usedBy = (name: string, pages: string[], least: number): Group => ({
    debugName: name,
    name: (id, context) => (countUses(id, pages, context) >= least ? name : null),
  })
  const onBothSides: Group = {
    debugName: 'fields',
    name: (id, context) => (countUses(id, [SIGN_IN], context) * countUses(id, pages, context) > 0 ? 'fields' : null),
  }
  return [
    { name: 'entry', tags: ['$initial'], test: (id) => !/arcade|\/games\//.test(id) },
    { name: 'icons', test: ICONS },
    { name: 'overlays', test: OVERLAYS },
    usedBy('shared', [SIGN_IN, FRAME], 2),
    usedBy('frame', [FRAME], 1),
    onBothSides,
    usedBy('sign-in', [SIGN_IN], 1),
    usedBy('page', [...pages, WAY_BACK], 2),
    usedBy('home', [PAGES['/']], 1),
    usedBy('pictures', PICTURES, 1),
  ]
}
