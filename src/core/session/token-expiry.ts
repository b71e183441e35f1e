import { isRecord } from '@/core/storage/is-record'

const RENEW_WITHIN_SECONDS = 86_400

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

/** A token close to its end, or past it, is renewed; one without a readable end never. */
export function isRenewable(token: string, now: number): boolean {
  const expiry = readExpiry(token)
  return expiry !== null && expiry - Math.floor(now / 1000) <= RENEW_WITHIN_SECONDS
}
