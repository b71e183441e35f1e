/**
 * Works out who plays whom in four tournament formats and who has won in the end. firstMatches
 * makes the opening matches, and decide then records one result at a time. Single elimination and
 * round robin have all their matches from the start, and in the former each winner moves into a
 * waiting place; swiss and double elimination get a further round once every match so far is
 * decided. The matches are changed in place, and wins, losses and byes are read from them rather
 * than stored apart. An empty id as a player is an open place or nobody, as a winner it means
 * undecided.
 */
export const formats = ['single_elimination', 'double_elimination', 'round_robin', 'swiss'] as const

export type Format = (typeof formats)[number]

export interface BracketMatch {
  round: number
  matchNumber: number
  /** An empty id for somebody who isn't known yet, or for nobody at all beside a winner. */
  players: [string, string]
  /**
   * In the order of players, whoever won: decide stores them as given and leadOf relies on it.
   */
  scores: [number, number]
  /** Empty until it is decided. */
  winnerId: string
}

/** Players by seed, best first, with the matches so far. */
interface Course {
  format: Format
  players: readonly string[]
  matches: BracketMatch[]
}

export const isBye = ({ players, winnerId }: BracketMatch): boolean => winnerId !== '' && players.includes('')

const winsOf = ({ matches }: Course, id: string): number => matches.filter(({ winnerId }) => winnerId === id).length
export const lossesOf = (matches: readonly BracketMatch[], id: string): number =>
  matches.filter(({ players, winnerId }) => winnerId !== '' && winnerId !== id && players.includes(id)).length

function leadOf({ matches }: Course, id: string): number {
  return matches.reduce((sum, { players, scores }) => {
    // Turns the scores to this player's side: as second of a 2:1 match the player has -1.
    const [own, other] = players[0] === id ? scores : [scores[1], scores[0]]
    return players.includes(id) ? sum + own - other : sum
  }, 0)
}

/** By matches won, then by the difference of scores, then by seed. */
function ranking(course: Course, players = course.players): string[] {
  // toSorted is stable, so players equal in both keep the order they came in, which is by seed.
  return players.toSorted(
    (one, other) => winsOf(course, other) - winsOf(course, one) || leadOf(course, other) - leadOf(course, one),
  )
}

/** Neighbours play each other; the last of an odd number goes on without a match. */
function pairs(round: number, players: readonly string[], from = 0): BracketMatch[] {
  return Array.from({ length: Math.ceil(players.length / 2) }, (_, index) => {
    const [one = '', other = ''] = players.slice(2 * index, 2 * index + 2)
    // An odd last player gets nobody as opponent and is the winner at once, so the match never
    // waits for a result.
    return { round, matchNumber: from + index + 1, players: [one, other], scores: [0, 0], winnerId: other === '' ? one : '' }
  })
}

/** Places of a bracket, so that the best seeds meet last: 1 8 4 5 2 7 3 6. */
function places(size: number): number[] {
  if (size === 1) return [0]
  // Counts from 0, and each pair adds up to size - 1: 0 3 1 2 for four places, 0 7 3 4 1 6 2 5 for
  // eight.
  return places(size / 2).flatMap((seed) => [seed, size - 1 - seed])
}

function singleElimination(players: readonly string[]): BracketMatch[] {
  // Rounded up to a power of two: five players get eight places. More than half of the places are
  // filled, so no first match lacks both players.
  const size = 2 ** Math.ceil(Math.log2(players.length))
  const first = places(size).map((seed) => players[seed] ?? '')
  const matches: BracketMatch[] = []
  for (let round = 1, count = size / 2; count >= 1; round += 1, count /= 2) {
    for (let index = 0; index < count; index += 1) {
      const [one = '', other = ''] = round === 1 ? first.slice(2 * index, 2 * index + 2) : []
      const winnerId = round === 1 && (one === '' || other === '') ? one || other : ''
      matches.push({ round, matchNumber: index + 1, players: [one, other], scores: [0, 0], winnerId })
    }
  }
  // Byes move on only now, since advance needs the matches of the next round to exist.
  for (const match of matches) if (match.winnerId !== '') advance(matches, match)
  return matches
}

/** The winner's place in the next round. */
function advance(matches: readonly BracketMatch[], { round, matchNumber, winnerId }: BracketMatch): void {
  const next = matches.find((match) => match.round === round + 1 && match.matchNumber === Math.ceil(matchNumber / 2))
  // Matches 1 and 2 fill the first and second place of match 1, 3 and 4 those of match 2. The
  // final finds no next match.
  if (next) next.players[(matchNumber + 1) % 2] = winnerId
}

/** Everybody stays in place but the first, who meets each in turn. */
function roundRobin(players: readonly string[]): BracketMatch[] {
  const circle = players.length % 2 === 0 ? [...players] : [...players, '']
  return Array.from({ length: circle.length - 1 }, (_, round) => {
    const [fixed = '', ...others] = circle
    // With a b c d the turns are a b c d, a c d b, a d b c; first meets last, so a plays d, b, c.
    const turned = [fixed, ...others.slice(round), ...others.slice(0, round)]
    const met = turned.slice(0, circle.length / 2).map((one, index) => [one, turned[circle.length - 1 - index] ?? ''] as const)
    return met
      .filter(([one, other]) => one !== '' && other !== '')
      .map(([one, other], index): BracketMatch => ({
        round: round + 1,
        matchNumber: index + 1,
        players: [one, other],
        scores: [0, 0],
        winnerId: '',
      }))
  }).flat()
}

/** Players of equal strength meet, as far as they haven't met; whoever sits out does so once. */
function swissRound(course: Course, round: number): BracketMatch[] {
  const waiting = ranking(course)
  const hasMet = (one: string, other: string) =>
    course.matches.some(({ players }) => players.includes(one) && players.includes(other))
  const line: string[] = []
  // The lowest ranked player without a bye so far; once all have had one, simply the last.
  const resting =
    waiting.length % 2 === 0
      ? undefined
      : (waiting.findLast((id) => !course.matches.some((match) => isBye(match) && match.winnerId === id)) ?? waiting.at(-1))
  if (resting !== undefined) waiting.splice(waiting.indexOf(resting), 1)
  while (waiting.length > 0) {
    const [one = ''] = waiting.splice(0, 1)
    // If the player has met all who wait, findIndex gives -1 and the nearest in rank is taken
    // again.
    const index = Math.max(
      0,
      waiting.findIndex((other) => !hasMet(one, other)),
    )
    line.push(one, ...waiting.splice(index, 1))
  }
  return pairs(round, resting === undefined ? line : [...line, resting])
}

/** Those without a loss among themselves, those with one too; the last two meet. */
function doubleRound({ matches, players }: Course, round: number): BracketMatch[] {
  const group = (losses: number) => players.filter((id) => lossesOf(matches, id) === losses)
  const [unbeaten, beaten] = [group(0), group(1)]
  if (unbeaten.length === 1 && beaten.length === 1) return pairs(round, [...unbeaten, ...beaten])
  // A lone unbeaten player has no match in this round and waits while the beaten play on.
  const upper = unbeaten.length > 1 ? pairs(round, unbeaten) : []
  return [...upper, ...(beaten.length > 1 ? pairs(round, beaten, upper.length) : [])]
}

const swissRounds = (count: number): number => Math.ceil(Math.log2(count))

/** With everybody's first loss counted; a final that the unbeaten player loses adds another. */
function doubleRounds(count: number): number {
  let [unbeaten, beaten, rounds] = [count, 0, 0]
  while (unbeaten > 1 || beaten > 1) {
    // For five players: 5 and 0, 3 and 2, 2 and 2, 1 and 2, 1 and 1, which is four rounds, and the
    // final makes five.
    const fallen = Math.floor(unbeaten / 2)
    ;[unbeaten, beaten] = [unbeaten - fallen, beaten - Math.floor(beaten / 2) + fallen]
    rounds += 1
  }
  return rounds + 1
}

export function totalRounds({ format, players, matches }: Course): number {
  const played = Math.max(0, ...matches.map(({ round }) => round))
  if (played === 0) return 0
  if (format === 'swiss') return swissRounds(players.length)
  return format === 'double_elimination' ? Math.max(played, doubleRounds(players.length)) : played
}

export const currentRound = (matches: readonly BracketMatch[]): number => {
  const open = matches.filter(({ winnerId }) => winnerId === '').map(({ round }) => round)
  return open.length > 0 ? Math.min(...open) : Math.max(0, ...matches.map(({ round }) => round))
}

export function firstMatches(format: Format, players: readonly string[]): BracketMatch[] {
  if (format === 'single_elimination') return singleElimination(players)
  if (format === 'round_robin') return roundRobin(players)
  return pairs(1, players)
}

/** Records a result and adds what follows from it; answers the final ranking once everything is decided. */
export function decide(course: Course, match: BracketMatch, winnerId: string, scores: [number, number]): string[] | null {
  const { format, players, matches } = course
  // The match has to be one of course.matches, as everything below reads the result from there;
  // whether the winner played in it is for the caller to check.
  Object.assign(match, { winnerId, scores })
  if (format === 'single_elimination') advance(matches, match)
  if (matches.some((one) => one.winnerId === '')) return null
  const next = currentRound(matches) + 1
  if (format === 'swiss' && next <= swissRounds(players.length)) matches.push(...swissRound(course, next))
  // Two losses put a player out; the course goes on while two or more are left.
  const isOpen = format === 'double_elimination' && players.filter((id) => lossesOf(matches, id) < 2).length > 1
  if (isOpen) matches.push(...doubleRound(course, next))
  return matches.some((one) => one.winnerId === '') ? null : finalRanking(course)
}

function finalRanking(course: Course): string[] {
  const { format, players, matches } = course
  if (format === 'round_robin' || format === 'swiss') return ranking(course)
  // The final is the last match added. All others follow by the last round they played in, and by
  // seed within it.
  const last = matches.at(-1)
  const finalists = last ? [last.winnerId, ...last.players.filter((id) => id !== last.winnerId)] : []
  const lastRound = (id: string) => Math.max(...matches.filter((match) => match.players.includes(id)).map(({ round }) => round))
  const others = players.filter((id) => !finalists.includes(id)).toSorted((one, other) => lastRound(other) - lastRound(one))
  return [...finalists, ...others]
}
