import type { ReactNode } from 'react'

/** Two buttons side by side, or one below the other where a label is too long for that. */
export function ButtonPair({ children }: { children: ReactNode }) {
  return <div className="flex flex-wrap gap-2 *:grow *:basis-[calc(50%-0.25rem)]">{children}</div>
}
