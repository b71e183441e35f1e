const OTHER_DIGITS = /[٠-٩۰-۹]/g

/** What was typed into a field for numbers, codes or accounts, with Arabic and Persian digits as 0 to 9. */
export function latinDigits(text: string): string {
  return text.replace(OTHER_DIGITS, (digit) => String(digit.charCodeAt(0) & 15)).replaceAll('٫', '.')
}
