import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'
import { FRAME, PAGES, SIGN_IN } from './load-ahead.ts'

type Group = Rolldown.CodeSplittingGroup
type Context = Parameters<Extract<Group['name'], (...given: never) => unknown>>[1]

const ICONS = /lucide-react/
/** Knows every icon by all its names. */
const ICON_NAMES = /lucide-react\.m?js$/
const OVERLAYS = /@base-ui|@floating-ui|reselect/
const pages = Object.values(PAGES)
/** Follows every page. */
const WAY_BACK = 'src/competition/way-back/way-back.tsx'
/** The games' pictures, which come after the page: in one file, since each picks from the same pieces. */
const PICTURES = ['src/games/art/game-emblems.tsx', 'src/games/art/game-scenes.tsx']
/** What follows the pages for the first press on a button. */
const DIALOGS = [
  'src/wallet/deposit-dialog.tsx',
  'src/wallet/withdrawal-dialog.tsx',
  'src/wallet/conversion-dialog.tsx',
  'src/challenges/create/create-challenge-dialog.tsx',
  'src/challenges/conversion/conversion-dialogs.tsx',
  'src/challenges/lists/withdrawal-dialog.tsx',
  'src/trading/offers/start-trade-dialog.tsx',
]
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
  const codeOf = (id: string, context: Context) => context.getModuleInfo(id)?.code ?? ''
  let drawn: Set<string | undefined> | undefined
  /** The files of the icons that these pages draw. Only their names tell: the pages ask one module for all of them. */
  const iconsOf = (pages: string[], context: Context) => {
    const modules = new Set(pages.flatMap((page) => [...modulesOf(page, context)]))
    const namesIn = (list = '') => list.split(',').map((name) => name.trim().replace('default as ', ''))
    const index = [...modules].flatMap((id) => context.getModuleInfo(id)?.importedIds ?? []).find((id) => ICON_NAMES.test(id))
    const fileOf = new Map(
      [...codeOf(index ?? '', context).matchAll(/export {([^}]*)} from '\.(\/icons\/[^']*)'/g)].flatMap(([, list, file]) =>
        namesIn(list).map((name) => [name, file]),
      ),
    )
    const imported = [...modules].flatMap((id) => [...codeOf(id, context).matchAll(/import {([^}]*)} from "lucide-react"/g)])
    return new Set(imported.flatMap(([, list]) => namesIn(list)).map((name) => fileOf.get(name.split(' ')[0] ?? '')))
  }
  const startIcons: Group = {
    debugName: 'icons',
    name: (id, context) => {
      if (!ICONS.test(id)) return null
      drawn ??= iconsOf([SIGN_IN, FRAME, ...pages], context)
      return !id.includes('/icons/') || drawn.has(id.slice(id.lastIndexOf('/icons/'))) ? 'icons' : 'more-icons'
    },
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
  /** What one page shares with dialogs: left to those, it would bring them all along. */
  const ownParts = Object.entries(PAGES).map(([path, page]): Group => {
    const name = `${path.slice(1)}-parts`
    return {
      debugName: name,
      name: (id, context) => (countUses(id, [page], context) * countUses(id, DIALOGS, context) > 0 ? name : null),
    }
  })
  return [
    { name: 'entry', tags: ['$initial'], test: (id) => !/arcade|\/games\//.test(id) },
    startIcons,
    { name: 'later', test: /later-texts/ },
    { name: 'overlays', test: OVERLAYS },
    usedBy('shared', [SIGN_IN, FRAME], 2),
    usedBy('frame', [FRAME], 1),
    onBothSides,
    usedBy('sign-in', [SIGN_IN], 1),
    usedBy('page', [...pages, WAY_BACK], 2),
    usedBy('home', [PAGES['/']], 1),
    usedBy('pictures', PICTURES, 1),
    ...ownParts,
    usedBy('dialogs', DIALOGS, 2),
  ]
}
