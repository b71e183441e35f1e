import { targetFromSignInPage, toSafeRedirectPath } from '@/account/sign-in/safe-redirect'

/** The page that the visitor wanted: named by the address or by the page that led here, or the address itself. */
export function wantedPlace(): string {
  const named = toSafeRedirectPath(new URLSearchParams(location.search).get('redirect') ?? history.state?.wanted)
  if (named !== null && !named.startsWith('/auth/callback')) return named
  return targetFromSignInPage(location.pathname + location.search + location.hash)
}

/** Where a player goes after signing in: home, where only the sign-in page itself was asked for. */
export function placeAfterSignIn(): string {
  const place = targetFromSignInPage(wantedPlace())
  return place.startsWith('/?') ? '/' : place
}
