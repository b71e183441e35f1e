import { isSameCard, type PlayingCard, type TrickCard } from '@/games/cards/cards'

export interface TrickFacts {
  trick: readonly TrickCard[]
  lastTrick: readonly TrickCard[]
  lastTrickWinner: string | null | undefined
  /** In the round so far. */
  taken: number
}

interface TrickWords {
  nameOf: (playerId: string) => string
  cardName: (card: PlayingCard) => string
  /** Before the name of whoever has taken a trick. */
  trickWon: string
}

/** The cards that weren't there before; all of them, when it is another trick. */
function added(before: readonly TrickCard[], trick: readonly TrickCard[]): readonly TrickCard[] {
  const isSame = before.every(({ card }, place) => trick[place] !== undefined && isSameCard(trick[place].card, card))
  return isSame ? trick.slice(before.length) : trick
}

/** "Omar: A Spades", "Trick won: Omar": what has happened since, in its order. */
export function trickNews(before: TrickFacts | null, now: TrickFacts, { nameOf, cardName, trickWon }: TrickWords): string[] {
  const named = (cards: readonly TrickCard[]) => cards.map(({ playerId, card }) => `${nameOf(playerId)}: ${cardName(card)}`)
  const laid = named(added(before?.trick ?? [], now.trick))
  if (before === null || now.taken <= before.taken || !now.lastTrickWinner) return laid
  // The trick's last card and its end may have come in one view.
  return [...named(added(before.trick, now.lastTrick)), `${trickWon}: ${nameOf(now.lastTrickWinner)}`, ...laid]
}
