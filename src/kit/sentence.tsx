import type { ReactNode } from 'react'
import { ISOLATED, RIGHT_TO_LEFT } from '@/kit/text-direction'
import { WrittenText } from '@/kit/written-text'

/**
 * The direction of most words, since many sentences begin with a foreign name. Isolated names don't count, and a direction
 * mark at the start decides alone.
 */
export function sentenceDirection(text: string): 'ltr' | 'rtl' | 'auto' | undefined {
  if (/^[\u200e\u200f]/.test(text)) return text.startsWith('\u200e') ? 'ltr' : 'rtl'
  const words = text.replace(ISOLATED, ' ').match(/\p{L}[\p{L}\p{M}]*/gu) ?? []
  if (words.length === 0) return 'auto'
  const toTheLeft = words.filter((word) => RIGHT_TO_LEFT.test(word.charAt(0))).length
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
