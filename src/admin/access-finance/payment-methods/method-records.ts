import { queryOptions } from '@tanstack/react-query'
import { Building2, Coins, CreditCard, type LucideIcon, Smartphone } from 'lucide-react'
import { isRecord, numberOf, type Read, readList, readText, textOf } from '@/core/records/read-values'

function readMethod(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    type: textOf(value.type),
    countryCode: textOf(value.countryCode),
    minAmount: textOf(value.minAmount),
    maxAmount: textOf(value.maxAmount),
    iconUrl: textOf(value.iconUrl),
    processingTime: textOf(value.processingTime),
    instructions: textOf(value.instructions),
    sortOrder: numberOf(value.sortOrder),
    isActive: value.isActive === true,
    isWithdrawalEnabled: value.isWithdrawalEnabled === true,
  }
}

/** A way to pay in or out. Sums are dollars as decimal text. */
export type PaymentMethod = Read<typeof readMethod>

export const adminMethodsQuery = queryOptions({
  queryKey: ['/api/admin/payment-methods'],
  select: (answer: unknown) => readList(answer, readMethod),
})

/** Players read the methods too. */
export const methodKeys = [adminMethodsQuery.queryKey, ['/api/payment-methods']]

interface TypeLook {
  value: string
  label: string
  icon: LucideIcon
}

export const methodTypes: readonly TypeLook[] = [
  { value: 'bank_transfer', label: 'Bank Transfer', icon: Building2 },
  { value: 'e_wallet', label: 'E-Wallet', icon: Smartphone },
  { value: 'crypto', label: 'Cryptocurrency', icon: Coins },
  { value: 'card', label: 'Credit/Debit Card', icon: CreditCard },
]

export const methodType = (type: string): Omit<TypeLook, 'value'> =>
  methodTypes.find(({ value }) => value === type) ?? { label: '', icon: CreditCard }

const knownCountries = ['ALL', 'EG', 'SA', 'AE', 'US', 'GB', 'EU', 'QA', 'KW', 'OM', 'BH']

/** Each code once, "ALL" first. */
export function countriesOf(methods: readonly PaymentMethod[]): string[] {
  const codes = methods.map(({ countryCode }) => countryCode.trim().toUpperCase()).filter((code) => code !== '')
  const [, ...others] = knownCountries
  return [
    'ALL',
    ...[...new Set([...others, ...codes])].filter((code) => code !== 'ALL').sort((one, other) => one.localeCompare(other)),
  ]
}

export type MethodForm = Omit<PaymentMethod, 'id' | 'sortOrder'> & { sortOrder: string }

export const newMethod = (listed: number): MethodForm => ({
  name: '',
  type: 'bank_transfer',
  countryCode: 'ALL',
  minAmount: '10',
  maxAmount: '10000',
  iconUrl: '',
  processingTime: '',
  instructions: '',
  sortOrder: String(listed + 1),
  isActive: true,
  isWithdrawalEnabled: false,
})

export function methodForm(record: PaymentMethod): MethodForm {
  const { id: _, ...method } = record
  return { ...method, sortOrder: String(method.sortOrder) }
}

/** What stands in the way of a save, by field. */
export function methodErrors(form: MethodForm): Partial<Record<keyof MethodForm, string>> {
  return {
    ...(form.name === '' && { name: 'Name is required' }),
    ...(form.countryCode.length < 2 && { countryCode: 'Country code is required' }),
    ...(form.minAmount === '' && { minAmount: 'Minimum amount is required' }),
    ...(form.maxAmount === '' && { maxAmount: 'Maximum amount is required' }),
  }
}

/** The leading whole number of the order, or 0. */
export const methodBody = (form: MethodForm) => ({ ...form, sortOrder: Number.parseInt(form.sortOrder, 10) || 0 })
