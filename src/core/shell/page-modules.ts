import { createContext } from 'react'
import type { LazyPage } from '@/core/loading/lazy-page'

/** What the frame needs of the pages, which it can't import itself. */
export interface PageModules {
  /** The direct messages, which phones open over any page. */
  chat: LazyPage | null
  /** Pages worth loading when the pointer rests on their link, by path. */
  ahead: ReadonlyMap<string, LazyPage>
  /** Patterns of the pages with a match on them, which get the whole height of a phone held sideways. */
  tables: readonly string[]
}

export const PageModulesContext = createContext<PageModules>({ chat: null, ahead: new Map(), tables: [] })
