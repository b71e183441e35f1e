import { queryOptions } from '@tanstack/react-query'
import { isRecord, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export const FREEZE_PROGRAM = '/api/admin/p2p/freeze-program'

/** The terms for one currency, as the form holds them. */
interface FreezeTerms {
  isEnabled: boolean
  benefitRatePercent: string
  baseReductionPercent: string
  maxReductionPercent: string
  minAmount: string
  /** Empty for no maximum. */
  maxAmount: string
  methodIds: string[]
}

export const usualTerms: FreezeTerms = {
  isEnabled: false,
  benefitRatePercent: '0',
  baseReductionPercent: '50',
  maxReductionPercent: '90',
  minAmount: '10',
  maxAmount: '',
  methodIds: [],
}

interface ProgramMethod {
  id: string
  name: string
  countryCode: string
  type: string
}

function readTerms(value: unknown): [string, FreezeTerms] | undefined {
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

const readMethod = (value: unknown): ProgramMethod | undefined =>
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

export interface AdminFreezeRequest {
  id: string
  username: string
  currencyCode: string
  status: string
  amount: string
  approvedAmount: string
  remainingAmount: string
  paymentMethodName: string
  paymentReference: string
  payerName: string
  requestNote: string
  rejectionReason: string
}

function readRequest(value: unknown): AdminFreezeRequest | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const text = (name: keyof AdminFreezeRequest) => textOf(value[name])
  return {
    id: text('id'),
    username: text('username'),
    currencyCode: text('currencyCode'),
    status: text('status'),
    amount: text('amount'),
    approvedAmount: text('approvedAmount') || '0',
    remainingAmount: text('remainingAmount') || '0',
    paymentMethodName: text('paymentMethodName'),
    paymentReference: text('paymentReference'),
    payerName: text('payerName'),
    requestNote: text('requestNote'),
    rejectionReason: text('rejectionReason'),
  }
}

export const freezeRequestsQuery = (status: string) =>
  queryOptions({
    queryKey: [`${FREEZE_PROGRAM}/requests`, { status }],
    select: (answer: unknown) => readList(answer, readRequest),
    refetchInterval: 15_000,
  })
