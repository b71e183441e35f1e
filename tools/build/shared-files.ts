import type { Rolldown } from 'vite'
import { CHALLENGES, CLIENT, FIRST_PAGES, FRAME, SIGN_IN } from './start-modules.ts'

type Group = Rolldown.CodeSplittingGroup
type Context = Parameters<Extract<Group['name'], (...given: never) => unknown>>[1]

const found = new Map<string, Set<string>>()

/** A module with everything that it imports. */
function reach(id: string, context: Context, modules = new Set<string>()): Set<string> {
  if (!modules.has(id)) {
    modules.add(id)
    for (const next of context.getModuleInfo(id)?.importedIds ?? []) reach(next, context, modules)
  }
  return modules
}

/** What at least so many of these pages import, as far as no file above holds it. */
const usedBy = (file: string, pages: string[], least = 1): Group => ({
  debugName: file,
  name: (id, context) => {
    for (const page of pages) if (!found.has(page)) found.set(page, reach(page, context))
    return pages.filter((page) => found.get(page)?.has(id)).length >= least ? file : null
  },
})

/**
 * The files that a start loads. Left to itself, the build makes one of every part that two pages share, and a start
 * waits for more than a hundred.
 */
export const sharedFiles: Group[] = [
  { name: 'entry', tags: ['$initial'], test: (id) => !/arcade|\/games\//.test(id) },
  usedBy('client', [CLIENT]),
  usedBy('shared', [SIGN_IN, FRAME], 2),
  usedBy('frame', [FRAME]),
  usedBy('fields', [SIGN_IN, CHALLENGES], 2),
  usedBy('sign-in', [SIGN_IN]),
  usedBy('page', FIRST_PAGES, 2),
]
