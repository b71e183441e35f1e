/*
 * Finds the projects in the dealt hands, which are sets of four and runs in one suit, and counts
 * their points per team. Bids from all hands are compared by worth and then by highest card, and
 * the team of the best one keeps all of its own. Baloot stands outside that contest. The hands
 * must still be complete, since a card already played would break a project.
 */
import { SUITS, type Suit } from '../../src/games/cards/cards'
import { teamOfSeat } from '../../src/games/cards/seats'
import type { DealtCard } from './card-pack'

/**
 * The order in which ranks are neighbours, with 10 between 9 and J; it is not the order in which
 * cards take tricks.
 */
const SEQUENCE = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A']
const WORTH = { sra: 20, "arba'in": 50, khamsin: 100, "mi'a": 100, jami: 100, baloot: 20 }

export interface Project {
  seat: number
  project: keyof typeof WORTH
}

/** A project that competes with those of the other team; the higher card decides between equals. */
interface Bid extends Project {
  top: number
}

const worthOf = ({ project }: Project): number => WORTH[project]

function fourOfAKind(hand: readonly DealtCard[], seat: number): Bid[] {
  return SEQUENCE.flatMap((rank, top) => {
    // Four 7s, 8s or 9s count for nothing.
    const isComplete = top >= SEQUENCE.indexOf('10') && hand.filter((card) => card.rank === rank).length === 4
    return isComplete ? [{ seat, top, project: rank === 'A' ? 'jami' : "mi'a" }] : []
  })
}

/** Three, four, or five and more neighbours of one suit. */
function sequences(hand: readonly DealtCard[], seat: number): Bid[] {
  return SUITS.flatMap((suit) => {
    const held = SEQUENCE.map((rank) => hand.some((card) => card.suit === suit && card.rank === rank))
    return held.flatMap((isHeld, top): Bid[] => {
      // A run is reported just once, at its highest card. Past the ace the lookup is undefined,
      // which ends the run as well.
      if (!isHeld || held[top + 1]) return []
      // Counts back to the nearest gap. For 10 J Q K the top is 6 and the gap is at 2, so the
      // length is 4; a run from the 7 finds no gap, and -1 gives 7 8 9 the length 3.
      const length = top - held.lastIndexOf(false, top)
      if (length < 3) return []
      return [{ seat, top, project: length === 3 ? 'sra' : length === 4 ? "arba'in" : 'khamsin' }]
    })
  })
}

/** Only the team of the best project declares. King and queen of the trump suit count for whoever holds them. */
export function declaredProjects(hands: readonly (readonly DealtCard[])[], trump: Suit | null): Project[] {
  const bids = hands.flatMap((hand, seat) => [...fourOfAKind(hand, seat), ...sequences(hand, seat)])
  // The sort is stable, so bids equal in both worth and top card go to the lower seat.
  const [best] = bids.toSorted((one, other) => worthOf(other) - worthOf(one) || other.top - one.top)
  const declared = bids.filter(({ seat }) => best !== undefined && teamOfSeat(seat) === teamOfSeat(best.seat))
  const baloots = hands.flatMap((hand, seat): Project[] => {
    // In sun the trump is null and equals no suit, so there is no baloot.
    const honours = hand.filter(({ suit, rank }) => suit === trump && (rank === 'K' || rank === 'Q'))
    return honours.length === 2 ? [{ seat, project: 'baloot' }] : []
  })
  return [...declared.map(({ seat, project }) => ({ seat, project })), ...baloots]
}

export function projectPoints(projects: readonly Project[]): [number, number] {
  const ofTeam = (team: number) =>
    projects.filter(({ seat }) => teamOfSeat(seat) === team).reduce((sum, project) => sum + worthOf(project), 0)
  return [ofTeam(0), ofTeam(1)]
}
