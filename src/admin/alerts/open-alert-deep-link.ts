import { navigate } from 'wouter/use-browser-location'

/** Follows an alert's link inside the console, whatever host it names; any other place is left alone. */
export function openAlertDeepLink(link: string): void {
  if (!URL.canParse(link, location.origin)) return
  const { pathname, search, hash } = new URL(link, location.origin)
  if (/^\/admin(\/|$)/.test(pathname)) navigate(pathname + search + hash)
}
