/** Digits of any script as 0 to 9; what stands between them stays. */
export const westernDigits = (text: string): string =>
  text.replace(/[^\P{Nd}\d]/gu, (digit) => {
    const code = digit.codePointAt(0) ?? 0
    // A script's ten digits begin at the first or at the seventh place of a row of sixteen.
    const row = code & ~15
    return String(code - (/\p{Nd}/u.test(String.fromCodePoint(row)) ? row : row + 6))
  })

/** What was typed into a field for codes, accounts or a search, with digits 0 to 9 and "٫" as a point. */
export const latinDigits = (text: string): string => westernDigits(text).replaceAll('٫', '.')
