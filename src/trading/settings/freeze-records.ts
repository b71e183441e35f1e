/*
 * Turns the server's answers about the freeze program into typed records and settles which
 * currency and method a form shows. The queries pass each raw answer through the readers in
 * select, so components get the read form while the cache keeps the answer as it came.
 */
import { queryOptions } from '@tanstack/react-query'
import { isRecord, type Read, readList, readNumber, readText, recordOf, textOf, withId } from '@/core/records/read-values'

/** A currency that can be frozen. Figures stay as the server wrote them. */
export type FreezeProgramOption = Read<typeof readOption>

function readOption(value: unknown) {
  // The currency code is what offeredChoice finds an option by, so an entry without one counts as
  // unreadable and gives undefined. Methods without an id are treated the same way.
  if (!isRecord(value) || !readText(value.currencyCode)) return undefined
  return {
    currencyCode: textOf(value.currencyCode),
    methods: readList(value.methods, (method) =>
      isRecord(method) && readText(method.methodId)
        ? { methodId: textOf(method.methodId), methodName: textOf(method.methodName), countryCode: textOf(method.countryCode) }
        : undefined,
    ),
    benefitRatePercent: textOf(value.benefitRatePercent),
    minAmount: textOf(value.minAmount),
    /** Empty when there is none. */
    maxAmount: readNumber(value.maxAmount) === 0 ? '' : textOf(value.maxAmount),
    baseReductionPercent: textOf(value.baseReductionPercent),
  }
}

export type FreezeRequest = Read<typeof readRequest>

const readRequest = withId((request, id) => ({
  id,
  currencyCode: textOf(request.currencyCode),
  amount: textOf(request.amount),
  remainingAmount: textOf(request.remainingAmount),
  /** "pending", "approved", "rejected", "exhausted" or "cancelled". */
  status: textOf(request.status),
  paymentMethodName: textOf(request.paymentMethodName),
  adminNote: textOf(request.adminNote),
  rejectionReason: textOf(request.rejectionReason),
}))

const readSummary = (value: unknown) =>
  isRecord(value) && readText(value.currencyCode)
    ? {
        currencyCode: textOf(value.currencyCode),
        activeRemainingAmount: textOf(value.activeRemainingAmount),
        estimatedMonthlyBenefit: textOf(value.estimatedMonthlyBenefit),
      }
    : undefined

export const freezeOptionsQuery = queryOptions({
  queryKey: ['/api/p2p/freeze-program/options'],
  select: (answer: unknown) => readList(answer, readOption),
})

export const freezeRequestsQuery = queryOptions({
  queryKey: ['/api/p2p/freeze-program/requests'],
  // One answer carries both lists, and its shape is unknown until recordOf has made a record of
  // it.
  select: (answer: unknown) => {
    const record = recordOf(answer)
    return { summary: readList(record.summary, readSummary), requests: readList(record.requests, readRequest) }
  },
})

/** What the form stands on: the currency and method that were chosen while they are offered, else the first ones. */
export function offeredChoice(options: readonly FreezeProgramOption[], currencyCode: string, methodId: string) {
  // The method is looked up inside the currency settled on here, so this line has to come first.
  // With USD (bank) and EGP (wallet, phone) offered, EGP with cash gives EGP and wallet, while SAR
  // with phone gives USD and bank. Without options both are undefined; a currency without methods
  // leaves just the method undefined.
  const option = options.find((one) => one.currencyCode === currencyCode) ?? options[0]
  const method = option?.methods.find((one) => one.methodId === methodId) ?? option?.methods[0]
  return { option, method }
}
