import { latinDigits } from '@/core/helpers/latin-digits'

/** The one number of a pasted message that has as many digits as a code; null for anything else, such as a code with letters. */
function codeInMessage(text: string): string | null {
  if (!/\p{L}.*\s|\s.*\p{L}/su.test(text.trim())) return null
  const codes = text.split(/[^\p{L}\p{N}-]+/u).filter((word) => /^\d{4,8}$/.test(word))
  return codes.length === 1 ? (codes[0] ?? null) : null
}

/** What was typed or pasted into a field for a code, without the spaces around it. */
export function enteredCode(typed: string): string {
  const text = latinDigits(typed)
  return codeInMessage(text) ?? text.trim()
}
