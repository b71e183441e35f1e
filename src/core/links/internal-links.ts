import { navigate } from 'wouter/use-browser-location'

const FOREIGN_SCHEME = /^(javascript|data|vbscript|blob|file|ftp|wss?):/i

/** The path, query and fragment of a link inside the client, or null. Every link from outside passes here. */
export function toSafeInternalPath(link: unknown, origin = location.origin): string | null {
  const text = typeof link === 'string' ? link.trim() : ''
  if (text === '' || FOREIGN_SCHEME.test(text) || text.startsWith('//') || text.startsWith('\\\\')) return null
  if (!URL.canParse(text, origin)) return null
  const address = new URL(text, origin)
  const path = address.pathname + address.search + address.hash
  // Dot segments can leave a path that starts with two slashes, which names another site when followed.
  return address.origin === origin && path.startsWith('/') && !path.startsWith('//') ? path : null
}

/** Opens a safe link inside the client, with everything that is open there. */
export function openInternalLink(link: unknown): boolean {
  const path = toSafeInternalPath(link)
  if (path === null) return false
  navigate(path)
  return true
}
