import type { ReactNode } from 'react'
import { WrittenText } from '@/kit/written-text'

/** Letters of the scripts that run from right to left. */
const RIGHT_TO_LEFT = /^[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/
const ISOLATED = /[\u2066-\u2068][^\u2066-\u2069]*\u2069/g

/** Most of its words decide, and none that is set apart: names stand at the start of many sentences. A mark before them settles it. */
export function sentenceDirection(text: string): 'ltr' | 'rtl' | 'auto' | undefined {
  if (/^[\u200e\u200f]/.test(text)) return text.startsWith('\u200e') ? 'ltr' : 'rtl'
  const words = text.replace(ISOLATED, ' ').match(/\p{L}[\p{L}\p{M}]*/gu) ?? []
  if (words.length === 0) return 'auto'
  const toTheLeft = words.filter((word) => RIGHT_TO_LEFT.test(word)).length
  const toTheRight = words.length - toTheLeft
  if (toTheLeft === toTheRight) return undefined
  return toTheLeft > toTheRight ? 'rtl' : 'ltr'
}

/** A text in whatever language, inside of a line. The browser's own "auto" would turn it round for a foreign name at its start. */
export function Sentence({ children }: { children: ReactNode }) {
  return (
    <span dir={typeof children === 'string' ? sentenceDirection(children) : 'auto'} className="[unicode-bidi:isolate]">
      {typeof children === 'string' ? <WrittenText>{children}</WrittenText> : children}
    </span>
  )
}
