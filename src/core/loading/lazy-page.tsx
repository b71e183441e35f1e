import { type ComponentType, createContext, type ReactNode, useContext, useEffect, useState } from 'react'
import { failToLoad } from '@/core/releases/import-again'

export interface LazyPage<Props = object> {
  (props: Props): ReactNode
  /** Loads the page's module ahead of time. */
  preload: () => Promise<void>
}

const LoadingMark = createContext<ReactNode>(null)

/** What stands in place of the lazy pages in it until they have come. */
export const UntilLoaded = ({ fallback, children }: { fallback: ReactNode; children: ReactNode }) => (
  <LoadingMark value={fallback}>{children}</LoadingMark>
)

/**
 * A page, or a large part of one, that loads when it is first shown, and can be tried again after a failed load.
 * React's own `lazy` would show the loading mark for 300 ms at least, however fast the module comes.
 */
export function lazyPage<Props extends object = object>(load: () => Promise<{ default: ComponentType<Props> }>): LazyPage<Props> {
  let loaded: ComponentType<Props> | undefined
  let loading: Promise<void> | undefined
  const preload = () =>
    (loading ??= load()
      .catch(load)
      .catch(failToLoad)
      .then(
        (module) => {
          loaded = module.default
        },
        (error) => {
          loading = undefined
          throw error
        },
      ))
  function Page(props: Props) {
    const mark = useContext(LoadingMark)
    const [Part, show] = useState(() => loaded)
    const [failure, fail] = useState<{ error: unknown } | null>(null)
    useEffect(() => {
      if (Part === undefined) preload().then(() => show(() => loaded), (error: unknown) => fail({ error }))
    }, [Part])
    if (failure !== null) throw failure.error
    return Part === undefined ? mark : <Part {...props} />
  }
  Page.preload = preload
  return Page
}
