import { latinDigits } from '@/core/shared/latin-digits'

/** What of a typed or pasted text is a number. A lone comma stands before decimals, others part the thousands. */
export function typedNumber(text: string, isWhole: boolean): string {
  const digits = latinDigits(text)
  const isDecimalComma = !isWhole && !digits.includes('.') && digits.indexOf(',') === digits.lastIndexOf(',')
  const plain = digits.replaceAll(',', isDecimalComma ? '.' : '')
  return isWhole ? plain.replace(/\..*|\D/g, '') : plain.replace(/[^\d.]/g, '')
}
