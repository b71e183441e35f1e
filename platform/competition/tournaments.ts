/*
 * Keeps the tournaments of a world and serves them: list, details, registering and leaving.
 * Requests look a record up by id and change it in place, and the views turn it into what clients
 * get, with cents as text and times as ISO strings. A paid entry lives in three places, the
 * ledger's hold, the prize pool and the list of entries, and registering and leaving must change
 * all three together. The bracket rules come from `./brackets`, which reads a tournament through
 * `courseOf`.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type BracketMatch, currentRound, type Format, isBye, lossesOf, totalRounds } from './brackets'
import { type TournamentRecord, tournamentSeeds } from './tournament-seeds'

/**
 * Keyed by id. Start and end times are set from the world's clock when the map is built.
 */
export const tournamentsOf = worldPart((world) => new Map(tournamentSeeds(world.clock.now()).map((cup) => [cup.id, cup])))

const hasPlace = ({ entries }: TournamentRecord, userId: string) => entries.some((entry) => entry.userId === userId)

/**
 * Players come in the order of the entries. `matches` is the record's own array, so deciding a
 * match through this object changes the tournament.
 */
export const courseOf = ({ format, entries, matches }: TournamentRecord) => ({
  format,
  players: entries.map(({ userId }) => userId),
  matches,
})

/**
 * Round 1, match 3 of t-cup becomes "t-cup-1-3".
 */
export const matchId = ({ id }: TournamentRecord, { round, matchNumber }: BracketMatch): string => `${id}-${round}-${matchNumber}`

/** The ledger's reference for one player's entry fee. */
export const placeOf = ({ id }: TournamentRecord, userId: string): string => `${id}:${userId}`

/** Takes the fee out of the prize pool again. For seeded entries the ledger holds none, so they get it as a plain payment. */
export function returnFee({ ledger }: Pick<PlatformContext, 'ledger'>, tournament: TournamentRecord, userId: string): void {
  // Call this once for each entry that really exists. Nothing here checks or removes the entry,
  // and a second call would take the fee out of the pool again.
  const place = placeOf(tournament, userId)
  // A free entry neither held money nor raised the pool.
  if (tournament.entryFee === 0) return
  tournament.prizePool -= tournament.entryFee
  if (ledger.heldFor(place) > 0) ledger.giveBack(place)
  else ledger.move(userId, tournament.entryFee, { type: 'refund', reference: place })
}

/** "24 December 2026, 18:00 UTC" */
const inWords = (time: number): string =>
  `${new Intl.DateTimeFormat('en-GB', { dateStyle: 'long', timeStyle: 'short', timeZone: 'UTC' }).format(time).replace(' at ', ', ')} UTC`

const moment = (time: number | null): string | null => (time === null ? null : new Date(time).toISOString())

export function tournamentView(tournament: TournamentRecord) {
  // Everything not named here goes to clients unchanged through `told`. A new field of the record
  // is therefore sent as well, unless it is taken out in this line.
  const { entries, matches, entryFee, prizePool, startsAt, endsAt, registrationStartsAt, registrationEndsAt, ranking, ...told } =
    tournament
  return {
    ...told,
    entryFee: centsText(entryFee),
    prizePool: centsText(prizePool),
    startsAt: moment(startsAt),
    endsAt: moment(endsAt),
    registrationStartsAt: moment(registrationStartsAt),
    registrationEndsAt: moment(registrationEndsAt),
    participantCount: entries.length,
    currentRound: currentRound(matches),
    totalRounds: totalRounds(courseOf(tournament)),
    winnerId: ranking[0] ?? null,
  }
}

/**
 * A bye has a winner too, but it was not played and does not count as a win.
 */
const wonBy = (matches: readonly BracketMatch[], userId: string) =>
  matches.filter((match) => match.winnerId === userId && !isBye(match)).length

/** After so many losses somebody is out. */
const lives: Partial<Record<Format, number>> = { single_elimination: 1, double_elimination: 2 }

/**
 * Adds the matches and participants to the plain view. Places and winners that are not known yet
 * are sent as null.
 */
export function tournamentDetails(world: World, tournament: TournamentRecord) {
  const { id, format, matches, entries, ranking } = tournament
  return {
    ...tournamentView(tournament),
    matches: matches.map((match) => ({
      id: matchId(tournament, match),
      round: match.round,
      matchNumber: match.matchNumber,
      player1Id: match.players[0] || null,
      player2Id: match.players[1] || null,
      winnerId: match.winnerId || null,
      status: isBye(match) ? 'bye' : match.winnerId ? 'completed' : 'pending',
      player1Score: match.scores[0],
      player2Score: match.scores[1],
    })),
    participants: entries.map(({ userId, seed }) => {
      // An entry whose user is not in the world still gets a line, with the id as its name.
      const { username = userId, nickname = null, profilePicture = null } = world.users.get(userId) ?? {}
      // One loss ends a single elimination (1 >= 1) but not a double one (1 >= 2). A format
      // without a limit compares with Infinity, so nobody is marked as eliminated there.
      const losses = lossesOf(matches, userId)
      return {
        id: `${id}-${userId}`,
        userId,
        username,
        nickname,
        profilePicture,
        seed,
        wins: wonBy(matches, userId),
        losses,
        placement: ranking.includes(userId) ? ranking.indexOf(userId) + 1 : null,
        isEliminated: losses >= (lives[format] ?? Infinity),
      }
    }),
  }
}

export function tournaments(router: Router, context: PlatformContext): void {
  const { world, ledger, clock, requireUser, refuse } = context
  const cups = tournamentsOf(world)
  // `refuse` does not return to its caller, so it can stand where a tournament is expected and the
  // code after it can rely on having one.
  const tournamentOf = (request: Request<{ id: string }>) =>
    cups.get(request.params.id) ?? refuse(404, 'This tournament does not exist.')
  // Looks at the status only, because leaving uses it too. The registration period is checked
  // where somebody enters.
  const openTournamentOf = (request: Request<{ id: string }>) => {
    const tournament = tournamentOf(request)
    const isOpen = tournament.status === 'registration' || tournament.status === 'upcoming'
    return isOpen ? tournament : refuse(409, 'Registration for this tournament is closed.')
  }
  const isRegistered = (tournament: TournamentRecord, user: UserRecord) => ({ isRegistered: hasPlace(tournament, user.id) })

  router.get('/api/tournaments', (request, response) => {
    const user = requireUser(request)
    response.json([...cups.values()].map((tournament) => ({ ...tournamentView(tournament), ...isRegistered(tournament, user) })))
  })

  router.get('/api/tournaments/:id', (request, response) => {
    const tournament = tournamentOf(request)
    response.json({ ...tournamentDetails(world, tournament), ...isRegistered(tournament, requireUser(request)) })
  })

  router.post('/api/tournaments/:id/register', (request, response) => {
    const user = requireUser(request)
    const tournament = openTournamentOf(request)
    const { registrationStartsAt: opens, registrationEndsAt: closes } = tournament
    // The opening moment itself is inside the period, the closing moment is not.
    if (opens !== null && clock.now() < opens) refuse(409, `Registration opens on ${inWords(opens)}.`)
    if (closes !== null && clock.now() >= closes) refuse(409, `Registration closed on ${inWords(closes)}.`)
    // The hold's reference is made of tournament and user, so a second entry would share it with
    // the first.
    if (hasPlace(tournament, user.id)) return refuse(409, 'You are already registered.')
    // Nothing is awaited between this check and the push below, so no other request can take the
    // last place in between.
    if (tournament.entries.length >= tournament.maxPlayers) return refuse(409, 'This tournament is full.')
    if (tournament.entryFee > 0) {
      // The hold comes first: if it throws, neither the pool nor the entries have changed.
      ledger.hold(user.id, tournament.entryFee, { type: 'stake', reference: placeOf(tournament, user.id) })
      tournament.prizePool += tournament.entryFee
    }
    // One above the highest seed, so gaps left by others stay and no present seed is given twice.
    // The 0 makes the first entry of an empty tournament seed 1.
    tournament.entries.push({ userId: user.id, seed: 1 + Math.max(0, ...tournament.entries.map(({ seed }) => seed)) })
    response.json({ success: true })
  })

  router.delete('/api/tournaments/:id/register', (request, response) => {
    const user = requireUser(request)
    const tournament = openTournamentOf(request)
    // This keeps `returnFee` from paying somebody who has no entry.
    if (!hasPlace(tournament, user.id)) return refuse(409, 'You are not registered.')
    returnFee(context, tournament, user.id)
    // Puts a new array on the record; a reference to the old one no longer follows the tournament.
    tournament.entries = tournament.entries.filter(({ userId }) => userId !== user.id)
    response.json({ success: true })
  })
}
