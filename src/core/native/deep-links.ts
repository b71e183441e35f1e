import { nativeBridge } from '@/core/native/native-bridge'
import { site } from '@/core/site'

const APP_SCHEME = 'jeboapp:'

/** Where a social sign-in that ended outside the app goes on inside it, or null for any other address. */
export function callbackPathOf(address: unknown, siteHost: string): string | null {
  if (typeof address !== 'string' || !URL.canParse(address)) return null
  const { protocol, hostname, pathname, search, hash } = new URL(address)
  const isOurs = protocol === APP_SCHEME || hostname === siteHost || hostname.endsWith(`.${siteHost}`)
  return isOurs && pathname.startsWith('/auth/callback') ? pathname + search + hash : null
}

export function handleAppUrlOpen({ url }: { url: string }): void {
  const path = callbackPathOf(url, site.host)
  if (path === null) return
  history.replaceState(null, '', path)
  window.dispatchEvent(new PopStateEvent('popstate'))
  nativeBridge()
    .browser.close()
    .catch(() => undefined)
}
