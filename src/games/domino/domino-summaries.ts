/**
 * Shapes of what is told beside the board: timeline lines, score rows and how the game ended.
 */
export interface DominoTimelineEntry {
  id: string
  text: string
  moveNumber?: number
}

export interface DominoScoreRow {
  id: string
  label: string
  score: number
}

export interface DominoEndgameSummary {
  isFinished: boolean
  isDraw: boolean
  reason?: string
  winnerLabel?: string
  lowestPips?: number
  winningTeamPips?: number
}
