import { CardFace } from '@/games/cards/card-face'
import { cardKey, type PlayingCard, type TrickCard } from '@/games/cards/cards'
import { cn } from '@/kit/cn'

interface TrickCardsProps {
  trick: readonly TrickCard[]
  winnerId: string | null | undefined
  nameOf: (playerId: string) => string
  cardName: (card: PlayingCard) => string
  /** Smaller, as a part of something else. */
  isSmall?: boolean
}

/** A trick that has left the table, with whoever played each card. */
export function TrickCards({ trick, winnerId, nameOf, cardName, isSmall = false }: TrickCardsProps) {
  return (
    <ol dir="ltr" className={cn('flex justify-center', isSmall ? 'gap-1' : 'gap-3')}>
      {trick.map(({ playerId, card }) => {
        const isWinner = playerId === winnerId
        return (
          <li
            key={cardKey(card)}
            className={cn('flex min-w-0 flex-col items-center text-xs', isSmall ? 'w-14 gap-0.5' : 'w-16 gap-1.5')}
          >
            <CardFace
              card={card}
              label={cardName(card)}
              className={cn(isSmall ? 'w-10' : 'w-14', isWinner && 'ring-3 ring-[#d9a520]')}
            />
            <span className={cn('flex max-w-full gap-1', isWinner && 'font-semibold text-warning')}>
              <bdi className="truncate">{nameOf(playerId)}</bdi>
              {isWinner && ' ✓'}
            </span>
          </li>
        )
      })}
    </ol>
  )
}
