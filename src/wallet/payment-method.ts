import { isRecord, readNumber, readText, textOf } from '@/core/records/read-values'

/** A way to pay in or out that the platform offers. */
export interface PaymentMethod {
  id: string
  name: string
  /** "bank_transfer", "e_wallet", "crypto" or "card". */
  type: string
  /** "ALL" for every country. */
  countryCode: string
  /** In dollars, as the server writes them. */
  minAmount?: string
  maxAmount?: string
  processingTime: string
  instructions: string
  /** Whether players can use it now. */
  isOpen: boolean
}

export function readPaymentMethod(value: unknown): PaymentMethod | undefined {
  const id = isRecord(value) ? readText(value.id) : undefined
  if (!isRecord(value) || id === undefined) return undefined
  const limit = (amount: unknown) => (readNumber(amount) === undefined ? undefined : readText(amount))
  return {
    id,
    name: textOf(value.name),
    type: textOf(value.type),
    countryCode: readText(value.countryCode) ?? 'ALL',
    minAmount: limit(value.minAmount),
    maxAmount: limit(value.maxAmount),
    processingTime: textOf(value.processingTime),
    instructions: textOf(value.instructions),
    isOpen: value.isActive === true && value.isAvailable !== false,
  }
}
