import { queryOptions } from '@tanstack/react-query'
import { isRecord, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export const FREEZE_PROGRAM = '/api/admin/p2p/freeze-program'

/** The terms for one currency, as the form holds them. */
export const usualTerms = {
  isEnabled: false,
  benefitRatePercent: '0',
  baseReductionPercent: '50',
  maxReductionPercent: '90',
  minAmount: '10',
  /** Empty for no maximum. */
  maxAmount: '',
  methodIds: [] as string[],
}

function readTerms(value: unknown): [currency: string, terms: typeof usualTerms] | undefined {
  if (!isRecord(value) || !readText(value.currencyCode)) return undefined
  const number = (name: 'benefitRatePercent' | 'baseReductionPercent' | 'maxReductionPercent' | 'minAmount') =>
    readNumber(value[name])?.toString() ?? usualTerms[name]
  return [
    textOf(value.currencyCode),
    {
      isEnabled: value.isEnabled === true,
      benefitRatePercent: number('benefitRatePercent'),
      baseReductionPercent: number('baseReductionPercent'),
      maxReductionPercent: number('maxReductionPercent'),
      minAmount: number('minAmount'),
      maxAmount: readNumber(value.maxAmount) ? String(readNumber(value.maxAmount)) : '',
      methodIds: readList(value.methods, (method) => (isRecord(method) ? readText(method.countryPaymentMethodId) : undefined)),
    },
  ]
}

const readMethod = (value: unknown) =>
  isRecord(value) && readText(value.id) && value.isActive === true && value.isAvailable === true
    ? { id: textOf(value.id), name: textOf(value.name), countryCode: textOf(value.countryCode), type: textOf(value.type) }
    : undefined

export const freezeProgramQuery = queryOptions({
  queryKey: [FREEZE_PROGRAM],
  select: (answer: unknown) => {
    const { configs, paymentMethods } = recordOf(answer)
    return { terms: new Map(readList(configs, readTerms)), methods: readList(paymentMethods, readMethod) }
  },
})

function readRequest(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    username: textOf(value.username),
    currencyCode: textOf(value.currencyCode),
    status: textOf(value.status),
    amount: textOf(value.amount),
    approvedAmount: textOf(value.approvedAmount) || '0',
    remainingAmount: textOf(value.remainingAmount) || '0',
    paymentMethodName: textOf(value.paymentMethodName),
    paymentReference: textOf(value.paymentReference),
    payerName: textOf(value.payerName),
    requestNote: textOf(value.requestNote),
    rejectionReason: textOf(value.rejectionReason),
  }
}

export type AdminFreezeRequest = Read<typeof readRequest>

export const freezeRequestsQuery = (status: string) =>
  queryOptions({
    queryKey: [`${FREEZE_PROGRAM}/requests`, { status }],
    select: (answer: unknown) => readList(answer, readRequest),
    refetchInterval: 15_000,
  })
