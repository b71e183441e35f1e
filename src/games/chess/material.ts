/**
 * Weighs captured pieces by their letter, to sort them and to compare two sides. Only lower-case
 * letters have a value; others count as 0.
 */
const MATERIAL_VALUES: Readonly<Record<string, number>> = { p: 1, n: 3, b: 3, r: 5, q: 9 }

function valueOf(letter: string): number {
  return MATERIAL_VALUES[letter] ?? 0
}

function totalValue(letters: readonly string[]): number {
  return letters.reduce((sum, letter) => sum + valueOf(letter), 0)
}

export function strongestFirst(captured: readonly string[]): string[] {
  // Sorts a copy, as `sort` would reorder the caller's list.
  return [...captured].sort((a, b) => valueOf(b) - valueOf(a))
}

export function materialBalance(captured: readonly string[], opponentCaptured: readonly string[]): number {
  return totalValue(captured) - totalValue(opponentCaptured)
}
