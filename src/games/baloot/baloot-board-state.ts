import { readIds, readTeam } from '@/games/cards/read-cards'
import { type Team, teamOfPlayer } from '@/games/cards/seats'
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
  return readTeam(view.winningTeam) ?? teamOfPlayer({ playerOrder: readIds(view.playerOrder) ?? [] }, winner ?? '')
}
