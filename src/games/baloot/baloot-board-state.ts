import { readId, readIds, readTeam } from '@/games/cards/read-cards'
import { type Team, teamOfSeat } from '@/games/cards/seats'
import type { GameView } from '@/games/match/match-records'

/** The view as the board needs it in a match; null when it can't be drawn. */
export function toBalootBoardState(view: GameView | null): GameView | null {
  if (view === null || [view.hand, view.gamePhase, view.currentTurn].includes(undefined)) return null
  const [firstPlayer = ''] = readIds(view.playerOrder) ?? []
  return {
    ...view,
    currentPlayer: view.currentTurn,
    choosingPlayer: view.choosingPlayer ?? firstPlayer,
    dealerId: view.dealerId ?? firstPlayer,
  }
}

/** Without a team in the view, that of the player whom the result names. */
export function winningTeam(view: GameView, winner: string | null): Team | undefined {
  const seat = (readIds(view.playerOrder) ?? []).indexOf(readId(winner) ?? '')
  return readTeam(view.winningTeam) ?? (seat < 0 ? undefined : teamOfSeat(seat))
}
