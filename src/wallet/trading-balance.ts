import { isRecord, numberOf, type Read, readText } from '@/core/records/read-values'

/** What a player holds of one currency for trading with others. */
export type TradingBalance = Read<typeof readTradingBalance>

export function readTradingBalance(value: unknown) {
  const currency = isRecord(value) ? readText(value.currency) : undefined
  if (!isRecord(value) || currency === undefined) return undefined
  return {
    currency,
    available: numberOf(value.available),
    /** Held back for some hours after a purchase. */
    frozen: numberOf(value.frozen),
    /** Kept for the player's open sells. */
    reservedOutgoing: numberOf(value.reservedOutgoing),
    total: numberOf(value.total),
    nextReleaseAt: readText(value.nextReleaseAt) || undefined,
    freezeHours: numberOf(value.freezeHours),
  }
}
