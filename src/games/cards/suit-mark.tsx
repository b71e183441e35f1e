import type { SVGProps } from 'react'
import { isRedSuit, type Suit } from '@/games/cards/cards'
import { SUIT_SHAPES } from '@/games/cards/suit-shapes'
import { cn } from '@/kit/cn'

/** A suit's symbol beside text, as large as the text unless a class says otherwise. */
export function SuitMark({ suit, className, ...props }: { suit: Suit } & SVGProps<SVGSVGElement>) {
  return (
    <svg
      viewBox="0 0 32 32"
      aria-hidden="true"
      className={cn('inline-block size-[1em] shrink-0 fill-current', isRedSuit(suit) && 'text-destructive-text', className)}
      {...props}
    >
      <path d={SUIT_SHAPES[suit]} />
    </svg>
  )
}
