/*
 * Decorates the sign-in page with a fan of five cards on the left and two domino tiles on the
 * right. It is hidden from screen readers, takes no clicks and disappears in narrow windows.
 */
import { CardFace } from '@/games/cards/card-face'
import type { PlayingCard } from '@/games/cards/cards'
import { DominoTileFace } from '@/games/domino/domino-tile-face'
import { cn } from '@/kit/cn'

/**
 * Runs from the left of the fan to the right, later cards lying on top. The rank is also the React
 * key, so no rank may appear twice.
 */
const fan: PlayingCard[] = [
  { suit: 'clubs', rank: '10' },
  { suit: 'diamonds', rank: 'J' },
  { suit: 'spades', rank: 'Q' },
  { suit: 'hearts', rank: 'K' },
  { suit: 'spades', rank: 'A' },
]
/**
 * Counted from the middle card: five cards stand at -28, -14, 0, 14 and 28 degrees. They turn
 * around a point below their lower edge, which spreads them like a hand.
 */
const DEGREES_APART = 14

/** Between the form in the middle and one side of the window. */
const sideStyle = 'absolute top-0 flex h-dvh w-[calc(50vw-14rem)] items-center justify-center'

/** What is played here, on both sides of the form. */
export default function GamesLook() {
  return (
    <div aria-hidden dir="ltr" className="pointer-events-none absolute inset-0 -z-10 animate-enter overflow-clip select-none max-lg:hidden">
      <div className={cn(sideStyle, 'left-0')}>
        <div className="relative aspect-5/7 w-[clamp(5.5rem,7.5vw,8.5rem)]">
          {fan.map((card, index) => (
            <div
              key={card.rank}
              className="absolute inset-0 origin-[50%_155%]"
              style={{ rotate: `${(index - (fan.length - 1) / 2) * DEGREES_APART}deg` }}
            >
              <CardFace card={card} className="w-full" />
            </div>
          ))}
        </div>
      </div>
      <div className={cn(sideStyle, 'right-0')}>
        <div className="flex scale-175 gap-3 xl:scale-215">
          <div className="-rotate-12">
            <DominoTileFace tile={{ left: 6, right: 4 }} size="hand" />
          </div>
          <div className="translate-y-4 rotate-8">
            <DominoTileFace tile={{ left: 5, right: 6 }} size="hand" />
          </div>
        </div>
      </div>
    </div>
  )
}
