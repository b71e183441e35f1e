import { type ComponentType, useEffect, useState } from 'react'
import { importAgain } from '@/core/loading/import-again'

/** A part that comes after the page, which works without it. Once loaded, it stands from the start. */
export function laterPart<Props extends object>(load: () => Promise<{ default: ComponentType<Props> }>): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null
  return function LaterPart(props: Props) {
    const [Part, setPart] = useState(() => loaded)
    useEffect(() => {
      if (Part !== null) return
      importAgain(load).then(
        (module) => {
          loaded = module.default
          setPart(() => module.default)
        },
        () => undefined,
      )
    }, [Part])
    return Part && <Part {...props} />
  }
}
