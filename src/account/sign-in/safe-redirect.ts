import { toSafeInternalPath } from '@/core/links/internal-links'

const LONGEST = 2048

/** The path, query and fragment of a place on this site to go on at after signing in, or null. */
export function toSafeRedirectPath(text: unknown, origin = location.origin): string | null {
  const path = typeof text === 'string' ? text.trim() : ''
  const isAcceptable = path.length <= LONGEST && path.startsWith('/') && !/[\r\n]/.test(path)
  return isAcceptable ? toSafeInternalPath(path, origin) : null
}

/** Where a completed social sign-in leads. */
export function socialSignInTarget(redirect: unknown, isNew: unknown, origin = location.origin): string {
  if (isNew === true) return '/profile?setup=true'
  const path = toSafeRedirectPath(redirect, origin)
  return path === null || path.startsWith('/auth/callback') ? '/' : path
}

/** The same, but home in place of the sign-in page itself. */
export function targetFromSignInPage(redirect: unknown, isNew?: unknown, origin = location.origin): string {
  const target = socialSignInTarget(redirect, isNew, origin)
  return /^\/(login|register)($|[?#])/.test(target) ? '/' : target
}
