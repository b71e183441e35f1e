import type { PaymentMethod } from '@/wallet/payment-method'

/** The country code of a method that exists everywhere, and the choice of all countries. */
export const EVERYWHERE = 'ALL'

const countryOf = ({ countryCode }: PaymentMethod): string => countryCode.trim().toUpperCase()

/** "ALL" first, then the countries of the catalogue and the seeds. */
export function methodCountries(catalogue: readonly PaymentMethod[], seeds: readonly string[] = []): string[] {
  const codes = new Set([...seeds, ...catalogue.map(countryOf)].filter((code) => code !== '' && code !== EVERYWHERE))
  return [EVERYWHERE, ...[...codes].sort((one, other) => one.localeCompare(other))]
}

export function methodsIn(catalogue: readonly PaymentMethod[], country: string): PaymentMethod[] {
  return catalogue.filter((method) => country === EVERYWHERE || [country, EVERYWHERE].includes(countryOf(method)))
}
