import { Fragment } from 'react'
import { RIGHT_TO_LEFT } from '@/kit/text-direction'

/** Groups of digits, with the one blank, dash or bracket that people set between those of an account or a phone. */
const NUMBER =
  /((?:\(\+?\p{Nd}+\)|\+?\p{Nd}+)(?:[\p{Zs}\p{Pd}.,:/\u066b\u066c]?(?:\(\p{Nd}+\)|[A-Za-z]*\p{Nd}[\p{Nd}A-Za-z]*))*)/u
const ARABIC_DIGIT = /[\u0660-\u0669\u06f0-\u06f9]/

/** A short one with a dash is a score or a range, which follows the text around it. */
const isTurnedRound = (number: string) => /[\p{Zs}(+]/u.test(number) || (number.length > 7 && /\p{Pd}/u.test(number))

/** The pieces of a text, where each second one is a number that would show its groups in the wrong order. */
export function numbersApart(text: string): string[] {
  if (!RIGHT_TO_LEFT.test(text)) return [text]
  const pieces = ['']
  let lastLetter = ''
  for (const [index, piece] of text.split(NUMBER).entries()) {
    // After letters that run from left to right, digits do so too, and belong to them: an IBAN stays whole.
    const isInOrder = lastLetter.trim() !== '' && !RIGHT_TO_LEFT.test(lastLetter) && !ARABIC_DIGIT.test(piece)
    if (index % 2 === 1 && isTurnedRound(piece) && !isInOrder) pieces.push(piece, '')
    else {
      pieces[pieces.length - 1] += piece
      lastLetter = piece.match(/[\p{L}\n]/gu)?.at(-1) ?? lastLetter
    }
  }
  return pieces
}

/**
 * What a person wrote. A text that runs from right to left would show "0100 555 0177" as "0177 555 0100", and somebody
 * would pay a stranger. No marks in the text itself: they would be copied with the number.
 */
export function WrittenText({ children }: { children: string }) {
  return numbersApart(children).map((piece, index) =>
    index % 2 === 1 ? (
      <bdo key={index} dir="ltr" className="[unicode-bidi:isolate-override]">
        {piece}
      </bdo>
    ) : (
      <Fragment key={index}>{piece}</Fragment>
    ),
  )
}
