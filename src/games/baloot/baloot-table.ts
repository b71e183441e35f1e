import { isRecord, readNumber, readText, recordOf } from '@/core/records/read-values'
import type { PlayingCard, Suit } from '@/games/cards/cards'
import { sortBalootHand } from '@/games/cards/hand-order'
import { isSuit, readCards, readTeam, readTeamScores } from '@/games/cards/read-cards'
import type { Team, TeamScores } from '@/games/cards/seats'
import { NO_SCORES, readTrickTable, type TrickTable } from '@/games/cards/trick-table'
import type { GameView } from '@/games/match/match-records'

type BalootPhase = 'choosing' | 'playing' | 'finished'
export type BalootGameType = 'sun' | 'hokm'

interface BalootProject {
  playerId: string
  project: string
}

export interface BalootChoice {
  playerId: string
  gameType: BalootGameType
  trumpSuit: Suit | null
}

export interface BalootTable extends TrickTable {
  partner: string | undefined
  dealerId: string | undefined
  phase: BalootPhase
  /** Whose time runs during play. */
  timedPlayer: string | undefined
  /** Whose seat is highlighted. */
  turnPlayer: string | undefined
  isMyTurn: boolean
  /** Whoever chooses the game type, or has chosen it. */
  chooser: string | undefined
  passRound: number
  passCount: number
  gameType: BalootGameType | null
  trumpSuit: Suit | null
  /** In the order in which it is shown. */
  hand: readonly PlayingCard[]
  lastTrickPoints: number
  /** The points of the match. */
  totalPoints: TeamScores
  roundPoints: TeamScores
  targetPoints: number
  projects: readonly BalootProject[]
  /** Empty when the server has given none. */
  validMoves: readonly PlayingCard[]
  round: number | undefined
  /** Until the next choice this is the one of the round before. */
  lastChoice: BalootChoice | null
  endedRound: EndedRound | null
  winningTeam: Team | undefined
}

export interface EndedRound {
  points: TeamScores
  gameType: BalootGameType
  isKaboot: boolean
  projects: readonly BalootProject[]
}

const readGameType = (value: unknown): BalootGameType | null => (value === 'sun' || value === 'hokm' ? value : null)
const readSuit = (value: unknown): Suit | null => (isSuit(value) ? value : null)

function readPhase(value: unknown): BalootPhase {
  return value === undefined || value === 'choosing' ? 'choosing' : value === 'finished' ? 'finished' : 'playing'
}

function readProjects(value: unknown): BalootProject[] {
  if (!Array.isArray(value)) return []
  return value.flatMap((entry) =>
    isRecord(entry) && typeof entry.project === 'string'
      ? [{ playerId: readText(entry.playerId) ?? '', project: entry.project }]
      : [],
  )
}

function readChoice(value: unknown): BalootChoice | null {
  const gameType = isRecord(value) ? readGameType(value.gameType) : null
  if (!isRecord(value) || gameType === null) return null
  return { playerId: readText(value.playerId) ?? '', gameType, trumpSuit: readSuit(value.trumpSuit) }
}

function readEndedRound(view: GameView): EndedRound | null {
  const points = readTeamScores(view.lastRoundPoints)
  if (points === undefined) return null
  return {
    points,
    gameType: readGameType(view.lastRoundGameType) ?? 'hokm',
    isKaboot: view.lastRoundKaboot === true,
    projects: readProjects(view.lastRoundProjects),
  }
}

function readHand(view: GameView, playerId: string): PlayingCard[] {
  const hands = recordOf(view.hands)
  return sortBalootHand(readCards(view.hand) ?? readCards(hands[playerId]) ?? [])
}

/** Reads a view as a match or a challenge sends it; what it lacks is empty, or has its usual value. */
export function readBalootTable(view: GameView, playerId: string, playerPosition: number): BalootTable {
  const table = readTrickTable(view, playerId, playerPosition)
  const timedPlayer = readText(view.currentPlayer) || undefined
  return {
    ...table,
    partner: readText(view.partner),
    dealerId: readText(view.dealerId),
    phase: readPhase(view.gamePhase ?? view.phase),
    timedPlayer,
    turnPlayer: readText(view.currentTurn) ?? timedPlayer,
    isMyTurn: table.isSeated && (typeof view.isMyTurn === 'boolean' ? view.isMyTurn : timedPlayer === playerId),
    chooser: readText(view.choosingPlayer) || undefined,
    passRound: readNumber(view.passRound) ?? 1,
    passCount: readNumber(view.passCount) ?? 0,
    gameType: readGameType(view.gameType),
    trumpSuit: readSuit(view.trumpSuit),
    hand: readHand(view, playerId),
    lastTrickPoints: readNumber(view.lastTrickPoints) ?? 0,
    totalPoints: readTeamScores(view.totalPoints) ?? NO_SCORES,
    roundPoints: readTeamScores(view.roundPoints) ?? NO_SCORES,
    targetPoints: readNumber(view.targetPoints) ?? 152,
    projects: readProjects(view.projects),
    validMoves: readCards(view.validMoves) ?? [],
    round: readNumber(view.roundNumber),
    lastChoice: readChoice(view.lastChoice),
    endedRound: readEndedRound(view),
    winningTeam: readTeam(view.winningTeam),
  }
}
