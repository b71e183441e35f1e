import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { type BracketMatch, type TournamentRecord, tournamentSeeds } from './tournament-seeds'

const tournamentsOf = worldPart((world) => new Map(tournamentSeeds(world.clock.now()).map((cup) => [cup.id, cup])))

const hasPlace = ({ entries }: TournamentRecord, userId: string) => entries.some((entry) => entry.userId === userId)
const roundsOf = ({ maxPlayers }: TournamentRecord) => Math.ceil(Math.log2(maxPlayers))
const finalOf = ({ matches }: TournamentRecord) => matches.toSorted((one, other) => other.round - one.round)[0]

function summary(tournament: TournamentRecord, viewer: UserRecord) {
  const { entries, matches: _matches, entryFee, prizePool, startsAt, ...told } = tournament
  return {
    ...told,
    entryFee: centsText(entryFee),
    prizePool: centsText(prizePool),
    startsAt: startsAt === null ? null : new Date(startsAt).toISOString(),
    participantCount: entries.length,
    totalRounds: roundsOf(tournament),
    winnerId: finalOf(tournament)?.winnerId || null,
    isRegistered: hasPlace(tournament, viewer.id),
  }
}

const wonBy = (matches: readonly BracketMatch[], userId: string) => matches.filter(({ winnerId }) => winnerId === userId).length
const lostBy = (matches: readonly BracketMatch[], userId: string) =>
  matches.filter(({ winnerId, players }) => winnerId !== '' && winnerId !== userId && players.includes(userId)).length

function placementOf(tournament: TournamentRecord, userId: string): number | null {
  const final = finalOf(tournament)
  if (!final?.winnerId || !final.players.includes(userId)) return null
  return final.winnerId === userId ? 1 : 2
}

function details(world: World, tournament: TournamentRecord, viewer: UserRecord) {
  const { id, matches, entries } = tournament
  return {
    ...summary(tournament, viewer),
    matches: matches.map(({ round, matchNumber, players: [player1Id, player2Id], scores, winnerId }) => ({
      id: `${id}-${round}-${matchNumber}`,
      round,
      matchNumber,
      player1Id,
      player2Id,
      winnerId,
      status: winnerId ? 'completed' : 'pending',
      player1Score: scores[0],
      player2Score: scores[1],
    })),
    participants: entries.map(({ userId, seed }) => {
      const { username = userId, nickname = null, profilePicture = null } = world.users.get(userId) ?? {}
      const losses = lostBy(matches, userId)
      const placement = placementOf(tournament, userId)
      return {
        id: `${id}-${userId}`,
        userId,
        username,
        nickname,
        profilePicture,
        seed,
        wins: wonBy(matches, userId),
        losses,
        placement,
        isEliminated: losses > 0,
      }
    }),
  }
}

export function tournaments(router: Router, { world, ledger, requireUser, refuse }: PlatformContext): void {
  const cups = tournamentsOf(world)
  const tournamentOf = (request: Request<{ id: string }>) =>
    cups.get(request.params.id) ?? refuse(404, 'This tournament does not exist.')
  const openTournamentOf = (request: Request<{ id: string }>) => {
    const tournament = tournamentOf(request)
    const isOpen = tournament.status === 'registration' || tournament.status === 'upcoming'
    return isOpen ? tournament : refuse(409, 'Registration for this tournament is closed.')
  }
  const placeOf = (tournament: TournamentRecord, user: UserRecord) => `${tournament.id}:${user.id}`

  router.get('/api/tournaments', (request, response) => {
    const user = requireUser(request)
    response.json([...cups.values()].map((tournament) => summary(tournament, user)))
  })

  router.get('/api/tournaments/:id', (request, response) => {
    response.json(details(world, tournamentOf(request), requireUser(request)))
  })

  router.post('/api/tournaments/:id/register', (request, response) => {
    const user = requireUser(request)
    const tournament = openTournamentOf(request)
    if (hasPlace(tournament, user.id)) return refuse(409, 'You are already registered.')
    if (tournament.entries.length >= tournament.maxPlayers) return refuse(409, 'This tournament is full.')
    if (tournament.entryFee > 0) {
      ledger.hold(user.id, tournament.entryFee, { type: 'stake', reference: placeOf(tournament, user) })
    }
    tournament.entries.push({ userId: user.id, seed: 0 })
    response.json({ success: true })
  })

  router.delete('/api/tournaments/:id/register', (request, response) => {
    const user = requireUser(request)
    const tournament = openTournamentOf(request)
    if (!hasPlace(tournament, user.id)) return refuse(409, 'You are not registered.')
    if (tournament.entryFee > 0) ledger.giveBack(placeOf(tournament, user))
    tournament.entries = tournament.entries.filter(({ userId }) => userId !== user.id)
    response.json({ success: true })
  })
}
