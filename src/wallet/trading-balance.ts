import { isRecord, numberOf, readText } from '@/core/records/read-values'

/** What a player holds of one currency for trading with others. */
export interface TradingBalance {
  currency: string
  available: number
  /** Held back for some hours after a purchase. */
  frozen: number
  /** Kept for the player's open sells. */
  reservedOutgoing: number
  total: number
  nextReleaseAt?: string
  freezeHours: number
}

export function readTradingBalance(value: unknown): TradingBalance | undefined {
  const currency = isRecord(value) ? readText(value.currency) : undefined
  if (!isRecord(value) || currency === undefined) return undefined
  return {
    currency,
    available: numberOf(value.available),
    frozen: numberOf(value.frozen),
    reservedOutgoing: numberOf(value.reservedOutgoing),
    total: numberOf(value.total),
    nextReleaseAt: readText(value.nextReleaseAt) || undefined,
    freezeHours: numberOf(value.freezeHours),
  }
}
