import { navigationFor } from '@/core/navigation/navigation'

/** Sections whose pages the navigation doesn't list. */
const OTHERS: readonly (readonly [path: string, section: string])[] = [
  ['/games', 'games'],
  ['/admin', 'admin'],
  ['/affiliates', 'affiliates'],
]

const sections = [...navigationFor(undefined).map(({ url, key }) => [url, key] as const), ...OTHERS].toSorted(
  ([one], [other]) => other.length - one.length,
)

/** The section whose notifications a page shows; the longest address that leads there wins. */
export function sectionOfPath(path: string): string | null {
  if (path === '') return 'dashboard'
  const own = sections.find(([url]) => path === url || (url !== '/' && path.startsWith(`${url}/`)))
  return own?.[1] ?? null
}
