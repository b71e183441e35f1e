/*
 * Fills a new world with challenges: past ones, tables that are being played, tables with free
 * seats, and those that concern the player who can sign in. Tables are written down briefly as
 * Table values, turned into wishes by tableWish and created by setTable, while the past is parsed
 * from text and stored directly as finished challenges. The order in seedChallenges matters: the
 * player's extra coins come before the tables that take stakes, and the supports come after the
 * table they refer to.
 */
import { ledgerOf } from '../ledger'
import { userRecord } from '../user-record'
import type { World } from '../world'
import type { Challenge, OpponentType } from './challenge'
import { settingsFor, sharesOf } from './challenge-settings'
import type { ChallengeWish } from './challenge-wish'
import { AGENT, challengesOf } from './challenges'
import { supportsOf } from './supports'

const DAY = 86_400_000
const PLAYER = 'u-101'

/**
 * A short form of a challenge; tableWish fills in what is left out.
 */
interface Table {
  id?: string
  game: string
  /** Everybody who sits at it, the creator first. */
  players: readonly string[]
  /**
   * Needed when the players present don't show the size of the table: two players at a domino
   * table for four would otherwise make a full table for two.
   */
  seats?: 2 | 4
  /** In dollars or coins. */
  stake: number
  account: Challenge['account']
  rules?: Challenge['rules']
  /**
   * With 'friend' the table becomes private; left out, it is 'random' and public.
   */
  opponentType?: OpponentType
  invited?: string
  /**
   * Added to the spectators who really have a window open.
   */
  audience?: number
  movesBefore?: number
}

/**
 * Used for tables that bring no rules of their own. A game without an entry gets an empty set.
 */
const RULES: Readonly<Record<string, Challenge['rules']>> = {
  // With more time for each move than the platform's people take.
  chess: { clock: 900, increment: 10 },
  domino: { target: 101 },
  languageduel: { target: 10, languages: { native: 'ar', target: 'en', mode: 'mixed' } },
}

export function tableWish(world: World, table: Table): ChallengeWish {
  const { game, seats, players, stake, account, opponentType = 'random', invited = null } = table
  // The table's rules replace the default ones as a whole and are not merged with them:
  // c-open-chess has a clock of 300 and an increment of 0, with nothing taken from the 900 and 10
  // above.
  const rules = table.rules ?? RULES[game] ?? {}
  // For c-open-domino this gives four seats and a stake of 50 × 100 = 5000. Its rules have no
  // clock, so the time limit is the turn timeout from the game's settings; for c-open-chess it is
  // the clock, 300.
  return {
    gameType: game,
    seatCount: seats ?? (players.length > 2 ? 4 : 2),
    stake: stake * 100,
    account,
    rules,
    opponentType,
    invited,
    isFriendly: false,
    visibility: opponentType === 'friend' ? 'private' : 'public',
    timeLimit: rules.clock ?? settingsFor(world, game).turnTimeoutSeconds,
  }
}

/** A table with everybody's stake on it. A full one has been played at for a while. */
export function setTable(world: World, table: Table): Challenge {
  const challenges = challengesOf(world)
  const challenge = challenges.createSeated(table.players, tableWish(world, table), table.id)
  // Writes both numbers into the created challenge itself and returns that same object.
  return Object.assign(challenge, { audience: table.audience ?? 0, movesBefore: table.movesBefore ?? 0 })
}

/**
 * Each of these has fewer players than seats. The baloot table needs no seats field, as three
 * players already make it a table for four.
 */
const open: Table[] = [
  { id: 'c-open-chess', game: 'chess', players: ['u-202'], stake: 5, account: 'dollars', rules: { clock: 300, increment: 0 } },
  {
    id: 'c-open-chess-coins',
    game: 'chess',
    players: ['u-208'],
    stake: 40,
    account: 'coins',
    rules: { clock: 600, increment: 0 },
  },
  { id: 'c-open-backgammon', game: 'backgammon', players: ['u-204'], stake: 10, account: 'coins' },
  { id: 'c-open-domino', game: 'domino', players: ['u-206', 'u-212'], seats: 4, stake: 50, account: 'coins' },
  { id: 'c-open-tarneeb', game: 'tarneeb', players: ['u-201'], stake: 25, account: 'coins' },
  { id: 'c-open-baloot', game: 'baloot', players: ['u-203', 'u-207', 'u-210'], stake: 20, account: 'dollars' },
  { id: 'c-open-duel', game: 'languageduel', players: ['u-212'], stake: 2, account: 'dollars' },
  { id: 'c-open-high', game: 'backgammon', players: ['u-202'], stake: 400, account: 'dollars' },
]

/**
 * Every seat is taken here, and the player who can sign in has none of them. The supports below
 * rely on c-watch and on its two players, u-202 and u-204.
 */
const live: Table[] = [
  { id: 'c-watch', game: 'chess', players: ['u-202', 'u-204'], stake: 25, account: 'dollars', audience: 31, movesBefore: 12 },
  {
    id: 'c-watch-domino',
    game: 'domino',
    players: ['u-201', 'u-205', 'u-206', 'u-208'],
    stake: 50,
    account: 'coins',
    audience: 18,
    movesBefore: 9,
  },
  {
    id: 'c-watch-backgammon',
    game: 'backgammon',
    players: ['u-203', 'u-209'],
    stake: 60,
    account: 'coins',
    audience: 7,
    movesBefore: 22,
  },
  {
    id: 'c-watch-tarneeb',
    game: 'tarneeb',
    players: ['u-207', 'u-210', 'u-212', 'u-201'],
    stake: 10,
    account: 'dollars',
    audience: 12,
    movesBefore: 12,
  },
  { id: 'c-watch-baloot', game: 'baloot', players: ['u-206', 'u-203'], stake: 15, account: 'coins', audience: 4, movesBefore: 8 },
  {
    id: 'c-watch-duel',
    game: 'languageduel',
    players: ['u-208', 'u-202'],
    stake: 5,
    account: 'coins',
    audience: 2,
    movesBefore: 1,
  },
]

/** Tables at which the player who can sign in has a seat, or could have one. */
const own: Table[] = [
  { id: 'c-play', game: 'chess', players: [PLAYER, 'u-201'], stake: 25, account: 'coins', audience: 3, movesBefore: 8 },
  { id: 'c-waiting', game: 'domino', players: [PLAYER, 'u-204'], seats: 4, stake: 20, account: 'coins' },
  {
    id: 'c-invited',
    game: 'backgammon',
    players: ['u-206'],
    stake: 15,
    account: 'coins',
    opponentType: 'friend',
    invited: PLAYER,
  },
]

/** The player's past: game, opponent, stake, currency, and how it ended for the player. */
const past = `
chess u-201 10 dollars won;domino u-205 25 coins won;chess u-202 5 dollars lost;tarneeb u-207 20 coins won;backgammon u-204 10 dollars drawn
baloot u-210 30 coins lost;chess u-208 15 dollars won;languageduel u-212 5 coins won;domino u-206 10 dollars lost;chess u-102 5 dollars won
backgammon u-203 40 coins won;chess u-209 10 dollars won;tarneeb u-201 15 dollars lost;domino u-211 5 coins cancelled;chess u-204 20 dollars lost
baloot u-206 10 coins won;backgammon u-205 5 dollars won;languageduel u-208 10 coins lost;chess u-213 5 dollars won;domino u-102 20 coins lost
chess u-202 25 dollars lost;tarneeb u-210 10 dollars won;backgammon u-212 15 coins drawn;chess u-214 5 dollars won;domino u-207 10 dollars won
baloot u-203 5 dollars cancelled;chess u-201 50 coins lost;backgammon u-211 10 dollars won
`

/** The scores of a won match. */
const scores: Readonly<Record<string, [number, number]>> = {
  chess: [21, 13],
  domino: [104, 67],
  backgammon: [15, 9],
  tarneeb: [31, 18],
  baloot: [154, 96],
  languageduel: [10, 6],
}

/**
 * Scores are given as the player's first, then the opponent's. For chess a win is 21 to 13, a loss
 * 13 to 21 and a draw 13 to 13; a cancelled match stays at 0 to 0. A game without an entry counts
 * 1 to 0.
 */
function pastScores(game: string, result: string | undefined): [number, number] {
  const [more, less] = scores[game] ?? [1, 0]
  if (result === 'cancelled') return [0, 0]
  if (result === 'drawn') return [less, less]
  return result === 'won' ? [more, less] : [less, more]
}

function seedPast(world: World): void {
  const now = world.clock.now()
  // Line breaks and semicolons both separate matches, so the grouping into lines has no meaning,
  // but the order has: it decides the id and the age of each match.
  for (const [index, line] of past.trim().split(/[\n;]/).entries()) {
    const [game = '', opponent = '', stake = '', currency, result] = line.split(' ')
    const table: Table = {
      game,
      players: [PLAYER, opponent],
      stake: Number(stake),
      account: currency === 'coins' ? 'coins' : 'dollars',
    }
    // The seat count is left out because a stored challenge lists its seats instead.
    const { seatCount: _seats, ...wish } = tableWish(world, table)
    const id = `c-past-${index + 1}`
    // Set directly, without createSeated, since these matches are over. The list runs from newest
    // to oldest: the first was created 0.4 × 1.3 = 0.52 days ago, the second 1.82, and each lasted
    // 0.02 days, about 29 minutes. A cancelled one has an empty second seat, and like a draw it
    // has no winner.
    challengesOf(world).all.set(id, {
      ...wish,
      id,
      status: result === 'cancelled' ? 'cancelled' : 'completed',
      shares: sharesOf(settingsFor(world, game)),
      seats: result === 'cancelled' ? [PLAYER, null] : [PLAYER, opponent],
      createdAt: now - (index + 0.4) * 1.3 * DAY,
      endedAt: now - (index + 0.4) * 1.3 * DAY + 0.02 * DAY,
      winnerId: result === 'won' ? PLAYER : result === 'lost' ? opponent : null,
      finalScores: pastScores(game, result),
      audience: 0,
      movesBefore: 0,
    })
  }
}

/** Challenges in every status. */
export function seedChallenges(world: World): void {
  const createdAt = new Date(world.clock.now() - 300 * DAY).toISOString()
  world.users.set(
    AGENT,
    userRecord({ id: AGENT, username: 'ZEP9', accountId: '40100009', role: 'ai', isOnline: true, createdAt }),
  )
  seedPast(world)
  const ledger = ledgerOf(world)
  // What the player has staked was never part of the balance that he starts with.
  const staked = own.filter(({ players }) => players.includes(PLAYER)).reduce((sum, { stake }) => sum + stake, 0)
  // Counts the tables where the player already sits: 25 + 20 = 45, so 4500 is added. The
  // invitation isn't included, because nothing is staked there yet. The sum doesn't look at the
  // currency, so it fits only as long as those tables are in coins.
  ledger.move(PLAYER, staked * 100, { type: 'bonus', reference: 'welcome', account: 'coins' })
  for (const table of [...live, ...open, ...own]) setTable(world, table)
  const supports = supportsOf(world)
  // Found by its id, so the tables must have been set by now.
  const watched = challengesOf(world).find('c-watch')
  // The second user in each of these calls plays at the table; the first doesn't.
  supports.add(watched, 'u-201', 'u-202', 2000, 'wait_for_match')
  supports.add(watched, 'u-208', 'u-204', 3500, 'instant')
  supports.add(watched, 'u-212', 'u-204', 500, 'wait_for_match')
}
