import { navigate } from 'wouter/use-browser-location'
import { queryClient } from '@/core/api/query-client'

/** Follows an alert's link inside the console, whatever host it names; any other place is left alone. */
export function openAlertDeepLink(link: string): void {
  if (!URL.canParse(link, location.origin)) return
  const { pathname, search, hash } = new URL(link, location.origin)
  if (!/^\/admin(\/|$)/.test(pathname)) return
  // The page may be open already: its list was read before the alert came, and its tab stays as it is.
  const isOpen = pathname === location.pathname
  if (isOpen) void queryClient.invalidateQueries({ type: 'active' })
  if (!isOpen || search !== '') navigate(pathname + search + hash)
}
