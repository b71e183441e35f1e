/** Moves the decimal point of a plain number: no binary noise and no exponent gets in. Anything else stays as it is. */
function shifted(number: string, places: number): string {
  const parts = /^(\d*)\.?(\d*)$/.exec(number.trim())
  if (parts === null || number.trim() === '') return number
  const [, whole = '', decimals = ''] = parts
  const point = whole.length + places
  const digits = (whole + decimals).padStart(whole.length + decimals.length + Math.max(0, 1 - point), '0')
  const place = Math.max(1, point)
  const integer = digits.slice(0, place).padEnd(place, '0').replace(/^0+(?=\d)/, '')
  const rest = digits.slice(place).replace(/0+$/, '')
  return rest === '' ? integer : `${integer}.${rest}`
}

/** A stored fraction as staff read it: "0.025" is "2.5". */
export function percentOf(fraction: string, leastDecimals = 0): string {
  const percent = shifted(fraction, 2)
  const [whole = '', decimals = ''] = percent.split('.')
  return decimals.length >= leastDecimals ? percent : `${whole}.${decimals.padEnd(leastDecimals, '0')}`
}

/** A typed percentage as it is stored: "0.7" is "0.007". */
export const fractionOf = (percent: string): string => shifted(percent, -2)
