import { type Read, readNumber, readText, textOf, withId } from '@/core/records/read-values'

const limit = (amount: unknown) => (readNumber(amount) === undefined ? undefined : readText(amount))

/** A way to pay in or out that the platform offers. */
export type PaymentMethod = Read<typeof readPaymentMethod>

export const readPaymentMethod = withId((method, id) => ({
  id,
  name: textOf(method.name),
  /** "bank_transfer", "e_wallet", "crypto" or "card". */
  type: textOf(method.type),
  /** "ALL" for every country. */
  countryCode: readText(method.countryCode) ?? 'ALL',
  /** In dollars, as the server writes them. */
  minAmount: limit(method.minAmount),
  maxAmount: limit(method.maxAmount),
  processingTime: textOf(method.processingTime),
  instructions: textOf(method.instructions),
  /** Whether players can use it now. */
  isOpen: method.isActive === true && method.isAvailable !== false,
}))
