function segment(id: string | number): string {
  const text = String(id)
  if (text === '' || text === '.' || text === '..') throw new Error(`"${text}" can't be part of an address`)
  return encodeURIComponent(text)
}

/**
 * apiPath`/api/p2p/trades/${id}/pay`: each id is encoded as one segment,
 * so that an id from outside can't reach another endpoint.
 */
export function apiPath(fixed: TemplateStringsArray, ...ids: (string | number)[]): string {
  return fixed.reduce((path, part, index) => path + segment(ids[index - 1] ?? '') + part)
}

type QueryValue = string | number | boolean | null | undefined

/** "?a=1&b=2" without the absent members; nothing when none is left. */
export function queryText(parameters: Record<string, unknown>): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(parameters) as [string, QueryValue][]) {
    if (value !== undefined && value !== null) query.set(name, String(value))
  }
  // Not every server reads "+" as a blank.
  const text = query.toString().replaceAll('+', '%20')
  return text === '' ? '' : `?${text}`
}

function keyElement(element: unknown, isLast: boolean, base: unknown): string {
  if (isLast && typeof element === 'object' && element !== null) return queryText(element as Record<string, unknown>)
  if (typeof element === 'string' || typeof element === 'number') return `/${segment(element)}`
  throw new Error(`${JSON.stringify(element)} in the key of ${String(base)} names no address`)
}

/**
 * The address that a query key names: the fixed path, ids as segments, then one record of filters.
 * An absent id throws, since the address without it would read something else.
 */
export function keyToAddress([base, ...rest]: readonly unknown[]): string {
  return String(base) + rest.map((element, index) => keyElement(element, index === rest.length - 1, base)).join('')
}
