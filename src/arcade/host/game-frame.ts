const DEFAULT_PERMISSIONS = 'allow-scripts allow-same-origin'
const OWN_ORIGIN = 'allow-same-origin'

/** How a game's frame is loaded and spoken to. */
export interface GameFrame {
  address: string
  sandbox: string
  /** Null for a frame whose sandbox takes its origin away: then only its window tells it from others. */
  origin: string | null
}

/**
 * Null for an address that isn't on the web. A game served beside the client never keeps its origin: it could read the
 * player's session and lift the limits of its own frame.
 */
export function gameFrame(gameUrl: string, permissions: string, pageAddress: string): GameFrame | null {
  if (gameUrl.trim() === '' || !URL.canParse(gameUrl, pageAddress)) return null
  const { href, origin, protocol } = new URL(gameUrl, pageAddress)
  if (protocol !== 'https:' && protocol !== 'http:') return null
  const isForeign = origin !== new URL(pageAddress).origin
  const given = (permissions.trim() || DEFAULT_PERMISSIONS).toLowerCase().split(/\s+/)
  const kept = given.filter((permission) => isForeign || permission !== OWN_ORIGIN)
  return { address: href, sandbox: kept.join(' '), origin: kept.includes(OWN_ORIGIN) ? origin : null }
}
