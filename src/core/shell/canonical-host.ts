/** The address that a page on an alias host moves to, or null where it may stay. */
export function canonicalAddress(address: string, siteHost: string): string | null {
  const url = new URL(address)
  const aliases = new Map([
    ['127.0.0.1', 'localhost'],
    [`www.${siteHost}`, siteHost],
  ])
  const host = aliases.get(url.hostname.toLowerCase())
  if (host === undefined || host === url.hostname) return null
  url.hostname = host
  return url.href
}
