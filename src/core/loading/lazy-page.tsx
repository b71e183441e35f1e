import { type ComponentType, use } from 'react'
import { failToLoad } from '@/core/loading/import-again'

export interface LazyPage<Props = object> {
  (props: Props): React.JSX.Element
  /** Loads the page's module ahead of time. */
  preload: () => Promise<void>
}

const failedPages = new Set<() => void>()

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
        (value) => Object.assign(loading, { status: 'fulfilled', value }),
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
