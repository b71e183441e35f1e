import { teamOfSeat } from '../../src/games/cards/seats'
import { playableCards } from './baloot-cards'
import type { BalootState, Points } from './baloot-state'

/** What one player sees, or a spectator. */
export function balootView(state: BalootState, viewer: string | null) {
  const { players, choice, lastChoice, endedRound, outcome, phase } = state
  const seat = viewer === null ? -1 : players.indexOf(viewer)
  const isSeated = seat >= 0
  const isMyTurn = isSeated && state.turn === seat
  const hand = state.hands[seat] ?? []
  const idAt = (place: number | null) => (place === null ? null : (players[place] ?? null))
  const byTeam = ([team0, team1]: Points) => ({ team0, team1 })
  const named = <Entry extends { seat: number }>({ seat: place, ...entry }: Entry) => ({ playerId: idAt(place), ...entry })
  const counts = players.flatMap((id, place) => (place === seat ? [] : [[id, state.hands[place]?.length ?? 0]]))
  return {
    hand,
    otherHandCounts: Object.fromEntries(counts),
    gamePhase: phase,
    currentTurn: idAt(state.turn) ?? '',
    isMyTurn,
    playerOrder: players,
    ...(isSeated && { playerPosition: seat, myTeam: teamOfSeat(seat), partner: players[(seat + 2) % 4] }),
    dealerId: idAt(state.dealer),
    choosingPlayer: idAt(state.chooser),
    passRound: state.passRound,
    passCount: state.passCount,
    gameType: choice?.gameType ?? null,
    trumpSuit: choice?.trumpSuit ?? null,
    ...(lastChoice && { lastChoice: named(lastChoice) }),
    currentTrick: state.trick.map(named),
    lastCompletedTrick: state.lastTrick.map(named),
    trickLeader: idAt(state.trick[0]?.seat ?? state.turn),
    lastTrickWinner: idAt(state.lastTrickWinner),
    lastTrickPoints: state.lastTrickPoints,
    tricksWon: byTeam(state.tricks),
    roundPoints: byTeam(state.points),
    totalPoints: byTeam(state.scores),
    projects: state.projects.map(named),
    validMoves: isMyTurn && phase === 'playing' ? playableCards(hand, state.trick, choice?.trumpSuit ?? null) : [],
    roundNumber: state.round,
    targetPoints: state.target,
    ...(endedRound && {
      lastRoundPoints: byTeam(endedRound.points),
      lastRoundGameType: endedRound.gameType,
      lastRoundKaboot: endedRound.isKaboot,
      lastRoundProjects: endedRound.projects.map(named),
    }),
    ...(outcome && { winningTeam: outcome.details?.winningTeam }),
  }
}
