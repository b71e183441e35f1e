/*
 * Builds the demo tournaments, one in each status, with every time counted from the `now` that is
 * passed in. Lists of user ids drive it: the same list gives the entries their seeds and the
 * bracket its players, so seed order and results agree. Tournaments that have begun get a bracket
 * played through `decide`, the others an empty one. Each call makes new entries and matches, while
 * the ids of `people` are read once on import.
 */
import { people } from '../people'
import { type BracketMatch, decide, firstMatches, type Format } from './brackets'

interface Entry {
  userId: string
  seed: number
}

export interface TournamentRecord {
  id: string
  name: string
  nameAr: string
  description: string
  descriptionAr: string
  gameType: string
  format: Format
  /**
   * Only `registration` and `upcoming` let players enter or leave.
   */
  status: 'upcoming' | 'registration' | 'in_progress' | 'completed' | 'cancelled'
  minPlayers: number
  maxPlayers: number
  /** In cents. */
  entryFee: number
  /**
   * In cents too. It includes the fees of the entries, so it has to cover at least entries times
   * fee: eight entries at 1000 need 8000.
   */
  prizePool: number
  startsAt: number | null
  endsAt: number | null
  /**
   * Null leaves this side of the registration period without a limit.
   */
  registrationStartsAt: number | null
  registrationEndsAt: number | null
  /**
   * The order counts: the players of the bracket are read from it.
   */
  entries: Entry[]
  matches: BracketMatch[]
  /** The players from the champion down, once everything is decided. */
  ranking: string[]
}

const HOUR = 3_600_000
const DAY = 24 * HOUR
const everybody = people.map(({ id }) => id)
/**
 * Expects the best player first: the first id gets seed 1.
 */
const entriesOf = (ids: readonly string[]) => ids.map((userId, index) => ({ userId, seed: index + 1 }))

/** The bracket of these players, in which the better seed wins, played up to the given number of decided matches. */
function playBracket(players: readonly string[], decided: number): BracketMatch[] {
  // `decide` changes these match objects in place, and `slice` copies only the list, so the
  // results show up in the array that is returned.
  const matches = firstMatches('single_elimination', players)
  for (const match of matches.slice(0, decided)) {
    // Read only when the match's turn comes, after the earlier ones have been decided. Both
    // players must be in `players`: `indexOf` gives -1 for an unknown id, which would count as the
    // better seed.
    const [one, other] = match.players
    const isFirst = players.indexOf(one) < players.indexOf(other)
    // Scores follow the order of the two players, not winner first, so the winner has the 2 in
    // either case.
    decide({ format: 'single_elimination', players, matches }, match, isFirst ? one : other, isFirst ? [2, 1] : [0, 2])
  }
  return matches
}

const usual = {
  format: 'single_elimination' as const,
  minPlayers: 4,
  endsAt: null,
  registrationStartsAt: null,
  registrationEndsAt: null,
  ranking: [],
}

export function tournamentSeeds(now: number): TournamentRecord[] {
  // Sixteen ids, with u-101 as best seed and u-102 as last, so u-101 wins and u-102 loses whatever
  // decided match they are in. Sixteen players need 8 + 4 + 2 + 1 = 15 matches, so ten decided
  // ones leave the cup running.
  const cup = ['u-101', ...everybody.slice(0, 14), 'u-102']
  // Eight players need 4 + 2 + 1 = 7 matches, the number played below. The better seed wins each,
  // so this list also serves as the ranking.
  const finished = everybody.slice(0, 8)
  return [
    {
      ...usual,
      id: 't-cup',
      name: 'Winter Chess Cup',
      nameAr: 'كأس الشتاء للشطرنج',
      description: 'Sixteen players, ten minutes each, two wins to go on.',
      descriptionAr: 'ستة عشر لاعباً، عشر دقائق لكل منهم، وفوزان للتأهل.',
      gameType: 'chess',
      status: 'in_progress',
      maxPlayers: 16,
      entryFee: 500,
      prizePool: 8000,
      startsAt: now - 2 * HOUR,
      entries: entriesOf(cup),
      matches: playBracket(cup, 10),
    },
    {
      ...usual,
      id: 't-tarneeb',
      name: 'Friday Tarneeb Night',
      nameAr: 'ليلة الطرنيب يوم الجمعة',
      description: 'Bring a partner or find one at the table.',
      descriptionAr: 'أحضر شريكك أو اعثر عليه حول الطاولة.',
      gameType: 'tarneeb',
      status: 'registration',
      maxPlayers: 32,
      entryFee: 250,
      prizePool: 7000,
      startsAt: now + 5 * HOUR + 9 * 60_000,
      entries: entriesOf(everybody.slice(2, 13)),
      matches: [],
    },
    {
      ...usual,
      id: 't-domino',
      name: 'Domino for Beginners',
      nameAr: 'دومينو للمبتدئين',
      description: '',
      descriptionAr: '',
      gameType: 'domino',
      status: 'upcoming',
      maxPlayers: 8,
      entryFee: 0,
      prizePool: 2500,
      startsAt: now + 3 * DAY,
      entries: [],
      matches: [],
    },
    {
      ...usual,
      id: 't-backgammon',
      name: 'Autumn Backgammon Open',
      nameAr: 'بطولة الخريف للطاولة',
      description: 'Won by the best dice of the season.',
      descriptionAr: 'فاز بها أفضل نرد في الموسم.',
      gameType: 'backgammon',
      status: 'completed',
      maxPlayers: 8,
      entryFee: 1000,
      prizePool: 8000,
      startsAt: now - 30 * DAY,
      entries: entriesOf(finished),
      matches: playBracket(finished, 7),
      ranking: finished,
      endsAt: now - 29 * DAY,
    },
    {
      ...usual,
      id: 't-baloot',
      name: 'Baloot Masters',
      nameAr: 'أساتذة البلوت',
      description: 'Called off: too few players.',
      descriptionAr: 'أُلغيت لقلة اللاعبين.',
      gameType: 'baloot',
      status: 'cancelled',
      maxPlayers: 16,
      entryFee: 500,
      prizePool: 0,
      startsAt: null,
      entries: [],
      matches: [],
    },
  ]
}
