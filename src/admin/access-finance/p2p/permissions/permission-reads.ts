import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readNumber, readText, textOf } from '@/core/records/read-values'

function readPermission(value: unknown) {
  if (!isRecord(value) || !readText(value.userId)) return undefined
  return {
    userId: textOf(value.userId),
    username: textOf(value.username),
    email: textOf(value.email),
    canTradeP2P: value.canTradeP2P === true,
    canCreateOffers: value.canCreateOffers === true,
    verificationBypassed: value.verificationBypassed === true,
    p2pBanned: value.p2pBanned === true,
    p2pBanReason: textOf(value.p2pBanReason),
    /** "none" where nothing is known. */
    verification: textOf(value.profileVerificationLevel) || textOf(value.idVerificationStatus) || 'none',
    emailVerified: value.emailVerified === true,
    phoneVerified: value.phoneVerified === true,
    activePaymentMethodCount: numberOf(value.activePaymentMethodCount),
    activeOfferCount: numberOf(value.activeOfferCount),
    monthlyTradedAmount: numberOf(value.monthlyTradedAmount),
    /** Undefined for none. */
    monthlyTradeLimit: readNumber(value.monthlyTradeLimit),
  }
}

export type P2PUserPermission = Read<typeof readPermission>

export const PERMISSIONS = '/api/admin/p2p/ad-permissions'

export const permissionsQuery = (q: string) =>
  queryOptions({ queryKey: [PERMISSIONS, { q }], select: (answer: unknown) => readList(answer, readPermission) })

/** What "Save Limit" would change: at two decimals, an empty text being no limit. */
export function isNewLimit(text: string, saved: number | undefined): boolean {
  const typed = text.trim() === '' ? undefined : Number(text)
  if (typed !== undefined && !(Number.isFinite(typed) && typed >= 0)) return false
  return typed?.toFixed(2) !== saved?.toFixed(2)
}
