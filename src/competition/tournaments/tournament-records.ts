import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, readNumber, textOf } from '@/core/records/read-values'

export interface Tournament {
  id: string
  name: string
  nameAr: string
  description: string
  descriptionAr: string
  gameType: string
  /** "single_elimination", "double_elimination", "round_robin" or "swiss". */
  format: string
  status: string
  participantCount: number
  maxPlayers: number
  /** In dollars, as the server writes them. */
  entryFee: string
  prizePool: string
  /** Empty while it isn't set. */
  startsAt: string
  /** From when until when players may enter; empty without a limit. */
  registrationStartsAt: string
  registrationEndsAt: string
  totalRounds?: number
  winnerId: string
  isRegistered: boolean
}

export interface TournamentMatch {
  id: string
  round: number
  matchNumber: number
  /** Empty while nobody has got there. */
  player1Id: string
  player2Id: string
  winnerId: string
  status: string
  player1Score?: number
  player2Score?: number
}

export interface TournamentParticipant {
  id: string
  userId: string
  name: string
  profilePicture: string
  /** 0 without one. */
  seed: number
  wins: number
  losses: number
  placement?: number
  isEliminated: boolean
}

export interface TournamentDetails extends Tournament {
  matches: TournamentMatch[]
  participants: TournamentParticipant[]
}

function readTournament(value: unknown): Tournament | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    description: textOf(value.description),
    descriptionAr: textOf(value.descriptionAr),
    gameType: textOf(value.gameType),
    format: textOf(value.format) || 'single_elimination',
    status: textOf(value.status),
    participantCount: numberOf(value.participantCount),
    maxPlayers: numberOf(value.maxPlayers),
    entryFee: textOf(value.entryFee),
    prizePool: textOf(value.prizePool),
    startsAt: textOf(value.startsAt),
    registrationStartsAt: textOf(value.registrationStartsAt),
    registrationEndsAt: textOf(value.registrationEndsAt),
    totalRounds: readNumber(value.totalRounds),
    winnerId: textOf(value.winnerId),
    isRegistered: value.isRegistered === true,
  }
}

function readMatch(value: unknown): TournamentMatch | undefined {
  if (!isRecord(value)) return undefined
  return {
    id: textOf(value.id),
    round: numberOf(value.round),
    matchNumber: numberOf(value.matchNumber),
    player1Id: textOf(value.player1Id),
    player2Id: textOf(value.player2Id),
    winnerId: textOf(value.winnerId),
    status: textOf(value.status),
    player1Score: readNumber(value.player1Score),
    player2Score: readNumber(value.player2Score),
  }
}

function readParticipant(value: unknown): TournamentParticipant | undefined {
  if (!isRecord(value) || !textOf(value.userId)) return undefined
  return {
    id: textOf(value.id),
    userId: textOf(value.userId),
    name: personName(value),
    profilePicture: textOf(value.profilePicture),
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
