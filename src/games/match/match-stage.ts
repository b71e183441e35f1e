/*
 * Decides what a match screen shows from the session id, the connection and the checked view. The
 * first condition that holds wins, so the order of the tests is the rule: moving one changes which
 * problem the user is told about when several exist at once.
 */
import type { MatchGame } from '@/games/match/match-games'
import type { MatchState } from '@/games/match/match-records'

export type MatchStage =
  | 'no-session'
  | 'wrong-game'
  | 'invalid-view'
  | 'failed'
  | 'connecting'
  | 'reconnecting'
  | 'loading'
  | 'table'

interface StageFacts {
  sessionId: string | null
  match: Pick<MatchState, 'gameType' | 'gameState' | 'connectionStatus' | 'error'>
  /** Whether the last view passed the game's own check. */
  hasView: boolean
}

export function hasFailed({ error, connectionStatus }: StageFacts['match']): boolean {
  return error !== null || connectionStatus === 'error'
}

function chessStage({ match, hasView }: StageFacts): MatchStage {
  const { gameState, connectionStatus } = match
  // A view that failed the check outranks the connection, even a failed one. A view that hasn't
  // come yet is no failure, so a connected chess match without one goes on to the table.
  if (gameState !== null && !hasView) return 'invalid-view'
  if (connectionStatus === 'connecting' || connectionStatus === 'reconnecting') return connectionStatus
  return hasFailed(match) ? 'failed' : 'table'
}

/** What a match screen shows at this moment. */
export function matchStage(game: MatchGame['key'], facts: StageFacts): MatchStage {
  const { sessionId, match, hasView } = facts
  if (!sessionId) return 'no-session'
  // Null means that the server hasn't named the game yet, which is no mismatch.
  if (match.gameType !== null && match.gameType !== game) return 'wrong-game'
  if (game === 'chess') return chessStage(facts)
  // A domino table stays in sight, whatever happens to its connection.
  if (game === 'domino' && hasView && match.connectionStatus !== 'connecting') return 'table'
  if (hasFailed(match)) return 'failed'
  if (match.connectionStatus === 'connecting') return 'connecting'
  // Domino gets here only without a view, so its gap reads as loading.
  if (match.connectionStatus === 'reconnecting' && game !== 'domino') return 'reconnecting'
  return hasView ? 'table' : 'loading'
}
