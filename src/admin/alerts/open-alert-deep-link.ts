import { navigate } from 'wouter/use-browser-location'

function pathOf(link: string, origin: string): string {
  if (!URL.canParse(link, origin)) return link
  const { pathname, search, hash } = new URL(link, origin)
  return pathname + search + hash
}

/** The place in the console that an alert leads to, whatever host its link names; null for any other place. */
export function alertPath(link: string, origin = location.origin): string | null {
  const path = link === '' ? '' : pathOf(link, origin)
  return /^\/admin(?:[/?#]|$)/.test(path) ? path : null
}

export function openAlertDeepLink(link: string): void {
  const path = alertPath(link)
  if (path !== null) navigate(path)
}
