import { latinDigits } from '@/core/shared/latin-digits'

/** Stands before a number that can be read in two ways, so that nobody takes it for one of them. */
const UNCLEAR = '?'
const unclearNumber = /^\?(\d{1,3})[.,](\d{3})$/

export const isUnclear = (value: unknown): value is string => typeof value === 'string' && unclearNumber.test(value)

/**
 * The number in a typed or pasted text, as `Number` reads it. Of a comma and a point the later one stands before the
 * decimals; so does a lone one, unless three digits follow: "10,000" is ten or ten thousand, and is marked as unclear.
 * None for a text that would become another number: "-3", "1e9".
 */
export function typedNumber(text: string, isWhole = false): string | undefined {
  const digits = latinDigits(text)
  if (/[-−]|\d[a-z]+\d/i.test(digits)) return undefined
  const plain = digits.replace(/[^\d.,]/g, '')
  const isGrouped = /^[1-9]\d{0,2}[.,]\d{3}$/.test(plain)
  if (isGrouped && !isWhole) return UNCLEAR + plain
  const last = Math.max(plain.lastIndexOf('.'), plain.lastIndexOf(','))
  const isPoint = !isGrouped && last >= 0 && plain.indexOf(plain.charAt(last)) === last
  const whole = (isPoint ? plain.slice(0, last) : plain).replace(/\D/g, '')
  return isPoint && !isWhole ? `${whole}.${plain.slice(last + 1)}` : whole
}

/** The text in the field of a number. */
export const shownNumber = (value: string): string => (isUnclear(value) ? value.slice(UNCLEAR.length) : value)

/** How to write an unclear number, in English and Arabic. */
export function waysToWrite(unclear: string): readonly [string, string] {
  const [, whole = '', rest = ''] = unclearNumber.exec(unclear) ?? []
  const decimals = rest.replace(/0+$/, '')
  // Four decimals are never taken for thousands.
  const small = decimals === '' ? whole : `${whole}.${decimals.length === 3 ? `${decimals}0` : decimals}`
  const [typed, large] = [shownNumber(unclear), whole + rest]
  return [
    `${typed} can be read in two ways. Write ${large} or ${small}.`,
    `يمكن قراءة ${typed} بطريقتين. اكتب ${large} أو ${small}.`,
  ]
}
