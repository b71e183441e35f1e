import { isRecord } from '@/core/records/read-values'

const RENEW_WITHIN_SECONDS = 86_400
const RESTS_FOR = 0.1

function readExpiry(token: string): number | null {
  const [, claims, signature, ...more] = token.split('.')
  if (claims === undefined || signature === undefined || more.length > 0) return null
  try {
    const record: unknown = JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/')))
    return isRecord(record) && typeof record.exp === 'number' ? record.exp : null
  } catch {
    return null
  }
}

/**
 * A token close to its end, or past it, is renewed; one without a readable end never.
 * A short-lived one is close to its end from the start: known to be new, it rests for a tenth of its life.
 */
export function isRenewable(token: string, now: number, receivedAt?: number): boolean {
  const expiry = readExpiry(token)
  if (expiry === null || expiry - Math.floor(now / 1000) > RENEW_WITHIN_SECONDS) return false
  return receivedAt === undefined || now - receivedAt >= RESTS_FOR * (expiry * 1000 - receivedAt)
}
