/*
 * Turns server answers of unknown shape into typed tournaments, participants and matches, and
 * defines the queries that deliver them. The readers return undefined for a record without its
 * identifying id and fill other gaps with plain defaults, so components need few checks of their
 * own. The list and detail queries apply these readers in select, leaving the raw answer in the
 * cache. The rules on finished and deciding matches work on the values read here.
 */
import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'

export const TOURNAMENTS = '/api/admin/tournaments'

function readTournament(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    gameType: textOf(value.gameType),
    format: textOf(value.format),
    status: textOf(value.status),
    participantCount: numberOf(value.participantCount),
    maxPlayers: numberOf(value.maxPlayers),
    /** In dollars, as the server writes them. */
    entryFee: textOf(value.entryFee) || '0',
    prizePool: textOf(value.prizePool) || '0',
    registrationStartsAt: textOf(value.registrationStartsAt),
    registrationEndsAt: textOf(value.registrationEndsAt),
    startsAt: textOf(value.startsAt),
    endsAt: textOf(value.endsAt),
    currentRound: numberOf(value.currentRound),
    totalRounds: numberOf(value.totalRounds),
  }
}

export type AdminTournament = Read<typeof readTournament>

/**
 * Identified by userId, which matches refer to; the record's own id is optional and falls back to
 * it. The name prefers the nickname, then the username, then the user id.
 */
function readParticipant(value: unknown) {
  if (!isRecord(value) || !readText(value.userId)) return undefined
  return {
    id: textOf(value.id) || textOf(value.userId),
    userId: textOf(value.userId),
    name: textOf(value.nickname) || textOf(value.username) || textOf(value.userId),
    seed: numberOf(value.seed),
    wins: numberOf(value.wins),
    losses: numberOf(value.losses),
    placement: numberOf(value.placement),
    isEliminated: value.isEliminated === true,
  }
}

export type AdminParticipant = Read<typeof readParticipant>

function readMatch(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    round: numberOf(value.round),
    player1Id: textOf(value.player1Id),
    player2Id: textOf(value.player2Id),
    winnerId: textOf(value.winnerId),
    status: textOf(value.status),
    player1Score: numberOf(value.player1Score),
    player2Score: numberOf(value.player2Score),
  }
}

export type AdminMatch = Read<typeof readMatch>

/**
 * No queryFn is given, so the query client's default must fetch from the key. A filter adds an
 * object to the key, while 'all' adds nothing.
 */
export const adminTournamentsQuery = (status: string) =>
  queryOptions({
    queryKey: status === 'all' ? [TOURNAMENTS] : [TOURNAMENTS, { status }],
    select: (answer: unknown) => readList(answer, readTournament),
  })

export const adminTournamentQuery = (id: string) =>
  queryOptions({
    queryKey: [TOURNAMENTS, id],
    // An answer that is no tournament gives undefined, and its participants and matches are then
    // not read.
    select: (answer: unknown) => {
      const tournament = readTournament(answer)
      const { participants, matches } = recordOf(answer)
      return (
        tournament && {
          ...tournament,
          participants: readList(participants, readParticipant),
          matches: readList(matches, readMatch),
        }
      )
    },
  })

export const isMatchOver = ({ status }: Pick<AdminMatch, 'status'>): boolean => status === 'completed' || status === 'bye'

/**
 * Only the fields the rule needs, so a caller can pass a small object instead of a full
 * tournament.
 */
type Bracket = Pick<AdminTournament, 'format' | 'totalRounds'> & { matches: readonly Pick<AdminMatch, 'id' | 'status'>[] }

/**
 * Whether a tournament may end with this match: the last open one, whatever its round. Two formats pair the next round
 * only then; of a double elimination the last round is played only if the unbeaten player loses.
 */
export function canDecide({ format, totalRounds, matches }: Bracket, match: Pick<AdminMatch, 'id' | 'round'>): boolean {
  // With totalRounds 3, double elimination counts from round 2 and swiss from round 3. Other
  // formats get 0, which leaves the decision to the open matches alone.
  const lastRound = format === 'double_elimination' ? totalRounds - 1 : format === 'swiss' ? totalRounds : 0
  // The match itself is skipped because it is still open when this is asked.
  return match.round >= lastRound && matches.every((other) => other.id === match.id || isMatchOver(other))
}

export const gameTypes: Readonly<Record<string, { name: string; icon: string }>> = {
  chess: { name: 'Chess', icon: '♟️' },
  backgammon: { name: 'Backgammon', icon: '🎲' },
  domino: { name: 'Dominoes', icon: '🁡' },
  baloot: { name: 'Baloot', icon: '🃏' },
  tarneeb: { name: 'Tarneeb', icon: '🂡' },
  snake: { name: 'Snake Arena', icon: '🐍' },
}

/**
 * Checks own keys only, so a name inherited from Object.prototype, such as 'constructor', gets the
 * fallback symbol.
 */
export const gameSymbol = (gameType: string): string => (Object.hasOwn(gameTypes, gameType) ? gameTypes[gameType]!.icon : '🎮')

export const formats: Readonly<Record<string, string>> = {
  single_elimination: 'Single Elimination',
  double_elimination: 'Double Elimination',
  round_robin: 'Round Robin',
  swiss: 'Swiss',
}
