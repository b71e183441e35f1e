import { latinDigits } from '@/core/shared/latin-digits'

/**
 * What of a typed or pasted text is a number. A lone comma stands before decimals, others part the thousands.
 * None for a text that would become another number: "-3", "1e9".
 */
export function typedNumber(text: string, isWhole: boolean): string | undefined {
  const digits = latinDigits(text)
  if (/[-−]|\d[a-z]+\d/i.test(digits)) return undefined
  const isDecimalComma = !isWhole && !digits.includes('.') && digits.indexOf(',') === digits.lastIndexOf(',')
  const plain = digits.replaceAll(',', isDecimalComma ? '.' : '')
  return isWhole ? plain.replace(/\..*|\D/g, '') : plain.replace(/[^\d.]/g, '')
}
