import { readText } from '@/core/records/read-values'
import type { TrickCard } from '@/games/cards/cards'
import { readCounts, readIds, readTeam, readTeamScores, readTrick } from '@/games/cards/read-cards'
import { type Team, type TeamScores, teamOfPlayer, teamOfSeat, viewerSeat } from '@/games/cards/seats'
import type { GameView } from '@/games/match/match-records'

/** What the tables of baloot and tarneeb have in common, as one viewer sees it. */
export interface TrickTable {
  playerId: string
  playerOrder: readonly string[]
  /** False for a spectator. */
  isSeated: boolean
  /** The seat that the table is seen from. */
  seat: number
  myTeam: Team
  otherHandCounts: Readonly<Record<string, number>>
  trick: readonly TrickCard[]
  lastTrick: readonly TrickCard[]
  lastTrickWinner: string | undefined
  tricksWon: TeamScores
}

export const NO_SCORES: TeamScores = { team0: 0, team1: 0 }

export function readTrickTable(view: GameView, playerId: string, playerPosition: number): TrickTable {
  const playerOrder = readIds(view.playerOrder) ?? []
  const seat = viewerSeat(playerOrder, playerId, playerPosition)
  return {
    playerId,
    playerOrder,
    isSeated: playerOrder.includes(playerId),
    seat,
    myTeam: readTeam(view.myTeam) ?? teamOfSeat(seat),
    otherHandCounts: readCounts(view.otherHandCounts),
    trick: readTrick(view.currentTrick) ?? [],
    lastTrick: readTrick(view.lastCompletedTrick) ?? [],
    lastTrickWinner: readText(view.lastTrickWinner),
    tricksWon: readTeamScores(view.tricksWon) ?? NO_SCORES,
  }
}

export const tricksPlayed = ({ tricksWon }: Pick<TrickTable, 'tricksWon'>): number => tricksWon.team0 + tricksWon.team1

export const isOnMyTeam = (table: TrickTable, playerId: string): boolean => teamOfPlayer(table, playerId) === table.myTeam
