import type { User } from '@/core/session/user'

interface Referral {
  code: string
  link: string
}

// As one value of the query: a code may hold "&", "#" and "+".
const referral = (path: string, code: string): Referral => ({
  code,
  link: `${location.origin}${path}?ref=${encodeURIComponent(code)}`,
})

/** What the page of free rewards shares. */
export const freeReferral = (user: User | null): Referral => referral('/login', user?.accountId || user?.username || '')

/** What the referral page shares. */
export const friendReferral = (user: User | null): Referral =>
  referral('/register', user?.accountId || user?.id.slice(0, 8) || 'JEBOUSER')
