import type { World } from '../world'
import { worldPart } from '../world-part'
import type { Match } from './match'
import { matchesOf } from './matches'
import { games } from './registry'

const DUELLISTS = ['omar_nasser', 'yasmine_farouk']
const PARTNER = 'nadia_petrova'
/** How long a finished demo match stays for those who want to see its end again. */
const KEPT_FOR = 60_000

const ADDRESS = /^([a-z]+)-(demo|duel)$/

/** The matches at fixed addresses: everybody has their own against the platform; the duel is one between two people. */
class DemoMatches {
  private readonly matches

  constructor(private readonly world: World) {
    this.matches = matchesOf(world)
  }

  /** The match that the address stands for, set up anew when the last one ended a while ago. */
  open(address: string, user: string): Match | undefined {
    const [, game = '', kind] = ADDRESS.exec(address) ?? []
    const demo = games[game]?.demo
    if (demo === undefined) return undefined
    const id = kind === 'demo' ? `${address}:${user}` : address
    const known = this.matches.find(id)
    if (known !== undefined && !this.isOver(known)) return known
    const { seats, ...options } = demo
    const people = kind === 'demo' ? [user] : DUELLISTS.map(this.world.idOf)
    const players = [...people, ...this.company(seats - people.length)]
    return this.matches.create({ ...options, id, game, players })
  }

  /** Who fills the other seats: one person alone, or between two bots. */
  private company(seats: number): string[] {
    const partner = this.world.idOf(PARTNER)
    if (seats < 2) return [partner].slice(0, seats)
    return seats === 2 ? ['bot-1', 'bot-2'] : ['bot-1', partner, 'bot-2']
  }

  private isOver(match: Match): boolean {
    const endedAt = match.outcome === null ? Infinity : match.stirredAt
    return !this.matches.isWatched(match) && this.world.clock.now() - endedAt > KEPT_FOR
  }
}

export const demoMatchesOf = worldPart((world) => new DemoMatches(world))
