/*
 * Lets the platform's own people open, fill and leave tables, and play and watch matches. The
 * lobby moves only when `turnLobby` is called, by one step at most, while follow-up matches and
 * cheering hang on listeners that `keepMatchesLively` registers, so that one should run once per
 * world. Both draw on the people without a seat and act through the shared challenges, whose state
 * decides what may happen next.
 */
import { takesChallenges } from '../catalogue/games'
import { matchesOf } from '../games/matches'
import { findGift, spendGifts } from '../gifts/gifts'
import { ledgerOf, toCents } from '../ledger'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type Challenge, playersOf } from './challenge'
import { challengesOf } from './challenges'
import { pick, strangersTo } from './company'
import { roomsOf } from './rooms'
import { setTable, tableWish } from './seeds'
import { supportsOf } from './supports'

const NEXT_MATCH_AFTER = 15_000
const LOBBY_TURNS_EVERY = 25_000
/**
 * Counts only waiting tables that the lobby made itself, whereas the limit below counts every
 * active match.
 */
const MOST_OPEN = 3
const MOST_LIVE = 10

const lines = [
  'Nice move!',
  'What a match',
  'يا سلام!',
  'I have seen this one before…',
  'حظاً موفقاً للاثنين',
  'No way back now',
  'Wow!',
  'مباراة قوية',
]
const kinds = [
  { game: 'chess', stake: 10, account: 'coins' },
  { game: 'domino', stake: 5, account: 'dollars' },
  { game: 'backgammon', stake: 30, account: 'coins' },
  { game: 'tarneeb', stake: 20, account: 'coins' },
  { game: 'baloot', stake: 10, account: 'dollars' },
  { game: 'languageduel', stake: 15, account: 'coins' },
] as const

/**
 * `turnedAt` starts at the current time, so the first turn waits a full interval. Ids stay in
 * `made` in order of creation, even when their tables are no longer open.
 */
const lobbyOf = worldPart((world) => ({ turnedAt: world.clock.now(), made: [] as string[] }))

/** People of the platform who have no seat at any open or running table. */
function freePeople(world: World): string[] {
  return strangersTo(world, { seats: challengesOf(world).underWay().flatMap(playersOf) })
}

/** Tables of the platform's people fill and empty; called by whoever reads the lists, so that nothing happens unseen. */
export function turnLobby(world: World): void {
  const lobby = lobbyOf(world)
  const now = world.clock.now()
  // A long silence isn't made up for: after ten minutes without a reader, one turn follows, not
  // 24.
  if (now - lobby.turnedAt < LOBBY_TURNS_EVERY) return
  lobby.turnedAt = now
  const challenges = challengesOf(world)
  const open = lobby.made.map((id) => challenges.find(id)).filter(({ status }) => status === 'waiting')
  const person = pick(world, freePeople(world))
  const [oldest] = open
  // At three open tables the oldest has to go. A free person joins it while fewer than ten matches
  // are live; otherwise its creator withdraws it.
  if (oldest !== undefined && open.length >= MOST_OPEN) {
    const live = [...challenges.all.values()].filter(({ status }) => status === 'active')
    if (person !== undefined && live.length < MOST_LIVE) challenges.join(person, oldest.id)
    else challenges.withdraw(oldest.seats[0] ?? '', oldest.id)
  } else if (person !== undefined) {
    const kind = pick(
      world,
      kinds.filter(({ game }) => takesChallenges(world, game)),
    )
    if (kind !== undefined) lobby.made.push(challenges.create(person, tableWish(world, { ...kind, players: [person] })).id)
  }
}

/** When a match of the platform's people ends, the next one follows; whoever watches one isn't alone. */
export function keepMatchesLively(world: World): void {
  const challenges = challengesOf(world)
  const isCompany = (challenge: Challenge) => challenges.peopleOf(challenge).length === 0

  challenges.listen((challenge, event) => {
    if (event !== 'completed' || !isCompany(challenge)) return
    const { gameType: game, account, stake, seats, audience } = challenge
    // The free people are looked up when the pause is over, not when the match ends. They come
    // first in the list and the last players fill up: with x free and a and b just done, two seats
    // go to x and a.
    world.clock.after(NEXT_MATCH_AFTER, () => {
      // Who has just played is mostly free again.
      const players = [...new Set([...freePeople(world), ...playersOf(challenge)])].slice(0, seats.length)
      // Stakes are kept in cents, but a table is set in whole units: 1000 becomes 10.
      setTable(world, { game, players, stake: stake / 100, account, audience })
    })
  })

  matchesOf(world).listen((match, event) => {
    const challenge = challenges.all.get(match.id)
    if (event.type !== 'moved' || challenge?.status !== 'active' || !isCompany(challenge)) return
    // Without visitors nothing is said or spent.
    if (roomsOf(world).visitorsOf(challenge).length > 0) cheer(world, challenge)
  })
}

/** Somebody in the audience says something, sends a gift or backs a player. */
function cheer(world: World, challenge: Challenge): void {
  const match = challengesOf(world).matchOf(challenge)
  const viewer = pick(world, strangersTo(world, challenge))
  const player = pick(world, challenge.seats.slice(0, 2))
  // The move just made may have ended the match, and a seat may be empty; either way nobody
  // cheers.
  if (match === undefined || viewer === undefined || !player || match.outcome !== null) return
  const turn = match.turnNumber
  // The remainders spread the events over the match: words at turns 5, 13 and 21, gifts at 10, 24
  // and 38, bets at 8, 20 and 32.
  if (turn % 8 === 5) match.say(viewer, matchesOf(world).nameOf(viewer), pick(world, lines) ?? '')
  if (turn % 14 === 10) {
    const gift = findGift(world, 'rose')
    // The price is credited first, so that the gift doesn't fail for lack of coins.
    ledgerOf(world).move(viewer, toCents(Number(gift.price)), { type: 'bonus', reference: 'platform', account: 'coins' })
    spendGifts(world, viewer, gift, 1, match.id)
    match.show({ senderId: viewer, recipientId: player, gift, quantity: 1 })
  }
  const isBacked = !['tarneeb', 'baloot'].includes(match.game)
  // The amount is in cents and varies with the turn: 500 + 500 × 3 = 2000 at turn 8, and 500 at
  // turn 20.
  if (isBacked && turn % 12 === 8) supportsOf(world).add(challenge, viewer, player, 500 + 500 * (turn % 5), 'wait_for_match')
}
