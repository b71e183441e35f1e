import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, type Read, readList, readNumber, textOf, withId } from '@/core/records/read-values'

export type Tournament = Read<typeof readTournament>

export type TournamentMatch = Read<typeof readMatch>

export type TournamentParticipant = Read<typeof readParticipant>

export interface TournamentDetails extends Tournament {
  matches: TournamentMatch[]
  participants: TournamentParticipant[]
}

const readTournament = withId((tournament, id) => ({
  id,
  name: textOf(tournament.name),
  nameAr: textOf(tournament.nameAr),
  description: textOf(tournament.description),
  descriptionAr: textOf(tournament.descriptionAr),
  gameType: textOf(tournament.gameType),
  /** "single_elimination", "double_elimination", "round_robin" or "swiss". */
  format: textOf(tournament.format) || 'single_elimination',
  status: textOf(tournament.status),
  participantCount: numberOf(tournament.participantCount),
  maxPlayers: numberOf(tournament.maxPlayers),
  /** In dollars, as the server writes them. */
  entryFee: textOf(tournament.entryFee),
  prizePool: textOf(tournament.prizePool),
  /** Empty while it isn't set. */
  startsAt: textOf(tournament.startsAt),
  /** From when until when players may enter; empty without a limit. */
  registrationStartsAt: textOf(tournament.registrationStartsAt),
  registrationEndsAt: textOf(tournament.registrationEndsAt),
  totalRounds: readNumber(tournament.totalRounds),
  winnerId: textOf(tournament.winnerId),
  isRegistered: tournament.isRegistered === true,
}))

function readMatch(value: unknown) {
  if (!isRecord(value)) return undefined
  return {
    id: textOf(value.id),
    round: numberOf(value.round),
    matchNumber: numberOf(value.matchNumber),
    /** Empty while nobody has got there. */
    player1Id: textOf(value.player1Id),
    player2Id: textOf(value.player2Id),
    winnerId: textOf(value.winnerId),
    status: textOf(value.status),
    player1Score: readNumber(value.player1Score),
    player2Score: readNumber(value.player2Score),
  }
}

function readParticipant(value: unknown) {
  if (!isRecord(value) || !textOf(value.userId)) return undefined
  return {
    id: textOf(value.id),
    userId: textOf(value.userId),
    name: personName(value),
    profilePicture: textOf(value.profilePicture),
    /** 0 without one. */
    seed: numberOf(value.seed),
    wins: numberOf(value.wins),
    losses: numberOf(value.losses),
    placement: readNumber(value.placement) || undefined,
    isEliminated: value.isEliminated === true,
  }
}

/** Null for an answer without a tournament. */
export function readTournamentDetails(value: unknown): TournamentDetails | null {
  const tournament = readTournament(value)
  if (tournament === undefined || !isRecord(value)) return null
  return {
    ...tournament,
    matches: readList(value.matches, readMatch),
    participants: readList(value.participants, readParticipant),
  }
}

export const TOURNAMENTS = ['/api/tournaments']

export const tournamentsQuery = queryOptions<unknown, Error, Tournament[]>({
  queryKey: TOURNAMENTS,
  select: (answer) => readList(answer, readTournament),
})

export const tournamentQuery = (id: string) =>
  queryOptions<unknown, Error, TournamentDetails | null>({ queryKey: [...TOURNAMENTS, id], select: readTournamentDetails })

namesReadsOf('tournaments', [TOURNAMENTS])
