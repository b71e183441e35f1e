import type { LazyPage } from '@/core/loading/lazy-page'

/** An address and its page. */
export interface PageRoute {
  path: string
  page: LazyPage
  /** Loaded when the pointer rests on a link to it. */
  ahead?: boolean
  /** What its first view shows of the platform's answers: a start asks for them before the page is there. */
  firstReads?: readonly string[]
  /** A page with a match on it: on phones the table has the whole height. */
  isTable?: boolean
  /** An address that exists on the local platform, where the path has parameters. */
  example?: string
}
