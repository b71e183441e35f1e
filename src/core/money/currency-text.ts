/** Arabic writes "US$" and "UK£", which would read backwards. */
const plainSign = (sign: string) => sign.replace(/^(US(?=\$)|UK(?=£))/, '')

/** A sum as the language writes it; after the bare code for a currency that the device can't write. */
export function currencyText(amount: number, currency: string, locale: string, digits = 2): string {
  const decimals = { minimumFractionDigits: digits, maximumFractionDigits: digits }
  try {
    const parts = new Intl.NumberFormat(locale, { style: 'currency', currency, ...decimals }).formatToParts(amount)
    return parts.map(({ type, value }) => (type === 'currency' ? plainSign(value) : value)).join('')
  } catch {
    return `${currency} ${amount.toFixed(digits)}`
  }
}
