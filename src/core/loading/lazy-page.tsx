import { type ComponentType, type ReactNode, Suspense, use, useEffect, useReducer } from 'react'
import { failToLoad } from '@/core/releases/import-again'

export interface LazyPage<Props = object> {
  (props: Props): React.JSX.Element
  /** Loads the page's module ahead of time. */
  preload: () => Promise<void>
}

const failedPages = new Set<() => void>()

const boundaries = new Set<() => void>()

/**
 * Shows something else until the lazy pages in it have come. Left to itself, React keeps that for 300 ms at least;
 * drawn anew as a module arrives, the page stands as soon as it can.
 */
export function UntilLoaded({ fallback, children }: { fallback: ReactNode; children: ReactNode }) {
  'use no memo' // The same boundary once more would change nothing.
  const [, drawAnew] = useReducer((times: number) => times + 1, 0)
  useEffect(() => {
    boundaries.add(drawAnew)
    return () => void boundaries.delete(drawAnew)
  }, [])
  return <Suspense fallback={fallback}>{children}</Suspense>
}

/** Lets pages whose module didn't load try again. */
export function forgetFailedPages(): void {
  for (const forget of failedPages) forget()
  failedPages.clear()
}

/** A page, or a large part of one, that loads when it is first shown, and can be tried again after a failed load. */
export function lazyPage<Props extends object = object>(load: () => Promise<{ default: ComponentType<Props> }>): LazyPage<Props> {
  let module: Promise<{ default: ComponentType<Props> }> | undefined
  const forget = () => {
    module = undefined
  }
  const start = () => {
    if (module === undefined) {
      const loading = load().catch(load).catch(failToLoad)
      module = loading
      loading.then(
        // Marked like this, a page that came ahead of time shows at once, without a glimpse of the loading mark.
        (value) => {
          Object.assign(loading, { status: 'fulfilled', value })
          for (const drawAnew of boundaries) drawAnew()
        },
        () => failedPages.add(forget),
      )
    }
    return module
  }
  function Page(props: Props) {
    const Loaded = use(start()).default
    return <Loaded {...props} />
  }
  Page.preload = async () => {
    try {
      await start()
    } catch (error) {
      forget()
      throw error
    }
  }
  return Page
}
