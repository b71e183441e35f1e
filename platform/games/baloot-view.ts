/*
 * Builds the baloot state as one viewer may see it. The seats, hand and trick come from the shared
 * card table's view, and the choice, points and projects are added to it.
 */
import { playableCards } from './baloot-cards'
import type { BalootState } from './baloot-state'
import { byTeam } from './trick-table'
import { named, trickTableView } from './trick-table-view'

/** What one player sees, or a spectator. */
export function balootView(state: BalootState, viewer: string | null) {
  const { players, choice, lastChoice, endedRound, phase } = state
  const table = trickTableView(state, viewer)
  // The playable cards are worked out with the same function and trump that check a played card,
  // so what is listed here is also accepted.
  const trumpSuit = choice?.trumpSuit ?? null
  // `lastChoice` and the `lastRound` fields are left out entirely while their source is null.
  // Afterwards they stay through the next deal, when `gameType` and `trumpSuit` are null again.
  return {
    ...table,
    gamePhase: phase,
    choosingPlayer: players[state.chooser] ?? null,
    passRound: state.passRound,
    passCount: state.passCount,
    gameType: choice?.gameType ?? null,
    trumpSuit,
    ...(lastChoice && { lastChoice: named(state, lastChoice) }),
    lastTrickPoints: state.lastTrickPoints,
    roundPoints: byTeam(state.points),
    totalPoints: byTeam(state.scores),
    projects: state.projects.map((project) => named(state, project)),
    validMoves: table.isMyTurn && phase === 'playing' ? playableCards(table.hand, state.trick, trumpSuit) : [],
    targetPoints: state.target,
    ...(endedRound && {
      lastRoundPoints: byTeam(endedRound.points),
      lastRoundGameType: endedRound.gameType,
      lastRoundKaboot: endedRound.isKaboot,
      lastRoundProjects: endedRound.projects.map((project) => named(state, project)),
    }),
  }
}
