import { westernDigits } from '@/core/helpers/latin-digits'

/** Stands before a text that can be read as two numbers, so that `Number` reads neither. */
const UNCLEAR = '?'
const unclearNumber = /^\?(?=.*\d)[\d.,]*[.,][\d.,]*$/
/** What stands before the decimals: thousands apart, or thousands and pairs, as in India. */
const wholePart = /^\d*$|^\d{1,3}([.,])(\d{2,3}\1)*\d{3}$/

export const isUnclear = (value: unknown): value is string => typeof value === 'string' && unclearNumber.test(value)

export interface NumberReading {
  isWhole?: boolean
  /** What stands between thousands on the page; nothing where the page and its language differ. */
  thousands?: ',' | '.'
  /** Between which numbers the field's own lie, if it is known: of two readings the one in there is meant. */
  range?: readonly [least: number, below: number]
  /** The most decimals that the field takes. */
  decimals?: number
}

/** The range of a percentage: "1,250" can only mean 1.25. */
export const PERCENT = [0, 1000] as const

/** The range of a price or a rate whose usual height is known. */
export const near = (usual: number | undefined): NumberReading['range'] => (usual ? [usual / 10, usual * 10] : undefined)

/**
 * The number in a typed or pasted text, as `Number` reads it. Of a comma and a point the later one stands before the
 * decimals; so does a lone one, unless three digits follow. "1.200" is then what the page would write so, or what the
 * field can take; else it may be two numbers, and is marked as unclear. None for a text that would become another
 * number: "-3", "1e9".
 */
export function typedNumber(text: string, reading: NumberReading = {}): string | undefined {
  const digits = westernDigits(text)
  const plain = digits.replace(/[٬،]/g, ',').replaceAll('٫', '.').replace(/[^\d.,]/g, '')
  if (/[-−]|\d[a-z]+\d/i.test(digits) || (plain === '' && text.trim() !== '')) return undefined
  const number = meantNumber(plain, digits, reading)
  const [, fraction = ''] = number.split('.')
  return fraction.length > (reading.decimals ?? Infinity) && !isUnclear(number) ? UNCLEAR + number : number
}

function meantNumber(plain: string, digits: string, { isWhole = false, thousands, range }: NumberReading): string {
  const [, start = '', sign, rest = ''] = /^([1-9]\d{0,2})([.,])(\d{3})$/.exec(plain) ?? []
  if (sign !== undefined) {
    const [small, large] = [`${start}.${rest}`, start + rest]
    const isMeant = (number: string) => !range || (Number(number) >= range[0] && Number(number) < range[1])
    if (isWhole || digits.includes('٬')) return large
    if (digits.includes('٫')) return small
    if (isMeant(small) !== isMeant(large)) return isMeant(small) ? small : large
    return sign === thousands ? large : UNCLEAR + plain
  }
  const last = Math.max(plain.lastIndexOf('.'), plain.lastIndexOf(','))
  const isPoint = last >= 0 && plain.indexOf(plain.charAt(last)) === last
  const before = isPoint ? plain.slice(0, last) : plain
  // "10..5" is a slip, and not 105.
  if (!wholePart.test(before)) return UNCLEAR + plain
  const whole = before.replace(/\D/g, '')
  return isPoint && !isWhole ? `${whole}.${plain.slice(last + 1)}` : whole
}

/** The number in a field; none while it is empty or unclear. */
export const numberIn = (value: string): number | undefined =>
  /^(\d+\.?\d*|\.\d+)$/.test(value.trim()) ? Number(value) : undefined

/** The text in the field of a number. */
export const shownNumber = (value: string): string => (isUnclear(value) ? value.slice(UNCLEAR.length) : value)

/** Both numbers that an unclear text can mean, written to be clear; none where it has too many decimals for its field. */
export function waysToWrite(unclear: string, mostDecimals = Infinity) {
  const typed = shownNumber(unclear)
  const [, whole = '', rest = ''] = /^(\d{1,3})[.,](\d{3})$/.exec(typed) ?? []
  const decimals = rest.replace(/0+$/, '')
  if (whole === '' || decimals.length > mostDecimals) return undefined
  // Four decimals are never taken for thousands.
  const small = decimals === '' ? whole : `${whole}.${decimals.length === 3 ? `${decimals}0` : decimals}`
  return { typed, large: whole + rest, small }
}

/** The same in words, in English and Arabic. */
export function unclearText(unclear: string): readonly [string, string] {
  const ways = waysToWrite(unclear)
  if (!ways) return ['Write the number as 1250.50.', 'اكتب الرقم هكذا: 1250.50.']
  const { typed, large, small } = ways
  return [
    `${typed} can be read in two ways. Write ${large} or ${small}.`,
    `يمكن قراءة ${typed} بطريقتين. اكتب ${large} أو ${small}.`,
  ]
}

function isLocale(name: string): boolean {
  try {
    return Intl.getCanonicalLocales(name).length > 0
  } catch {
    return false
  }
}

/** What stands between thousands as a language writes them, where it is a comma or a point. */
export function thousandsIn(locale: string): NumberReading['thousands'] {
  const parts = new Intl.NumberFormat(isLocale(locale) ? locale : 'en').formatToParts(1_234_567)
  const sign = parts.find(({ type }) => type === 'group')?.value
  return sign === '.' ? '.' : sign === ',' || sign === '٬' ? ',' : undefined
}
