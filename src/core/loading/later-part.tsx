import { type ComponentType, useEffect, useState } from 'react'
import { importAgain } from '@/core/releases/import-again'

/**
 * A part that comes after the page, which works without it. Once loaded, it stands from the start.
 * One that reads for itself waits for `delay` milliseconds, so that the page's own reads come first.
 */
export function laterPart<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  delay = 0,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null
  let loading: Promise<unknown> | undefined
  // Wherever it stands on a page, it is asked for once; what didn't come is asked for by the next one that appears.
  const bring = () =>
    (loading ??= importAgain(load).then(
      (module) => {
        loaded = module.default
      },
      () => {
        loading = undefined
      },
    ))
  return function LaterPart(props: Props) {
    const [Part, setPart] = useState(() => loaded)
    useEffect(() => {
      if (Part !== null) return
      const timer = setTimeout(() => void bring().then(() => setPart(() => loaded)), delay)
      return () => clearTimeout(timer)
    }, [Part])
    return Part && <Part {...props} />
  }
}
