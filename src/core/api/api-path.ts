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
  const text = query.toString()
  return text === '' ? '' : `?${text}`
}

/** The address that a query key names: its first element as it stands, then segments, filters or a ready query. */
export function keyToAddress(key: readonly unknown[]): string {
  const [base, ...rest] = key
  let address = String(base ?? '')
  rest.forEach((element, index) => {
    if (element === undefined || element === null) return
    if (typeof element === 'object') address += queryText(element as Record<string, unknown>)
    else if (typeof element === 'string' && element.startsWith('?')) address += element
    else if (element !== '' || index < rest.length - 1) address += `/${segment(String(element))}`
  })
  return address
}
