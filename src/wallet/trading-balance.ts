import { isRecord, readNumber, readText } from '@/core/records/read-values'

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
    available: readNumber(value.available) ?? 0,
    frozen: readNumber(value.frozen) ?? 0,
    reservedOutgoing: readNumber(value.reservedOutgoing) ?? 0,
    total: readNumber(value.total) ?? 0,
    nextReleaseAt: readText(value.nextReleaseAt) || undefined,
    freezeHours: readNumber(value.freezeHours) ?? 0,
  }
}
