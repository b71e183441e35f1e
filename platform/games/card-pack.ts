import { type PlayingCard, SUITS } from '../../src/games/cards/cards'

export type DealtCard = PlayingCard & { value: number }

/** One card of each suit and rank; a rank's place in the list is its strength. */
export function cardPack(ranks: readonly string[], weakest = 0): DealtCard[] {
  return SUITS.flatMap((suit) => ranks.map((rank, place) => ({ suit, rank, value: weakest + place })))
}

export function shuffled<Item>(items: readonly Item[], random: () => number): Item[] {
  const rest = [...items]
  return items.flatMap(() => rest.splice(Math.floor(random() * rest.length), 1))
}
