import { teamOfSeat } from '../../src/games/cards/seats'
import { playableCards, type TarneebState, TRICKS } from './tarneeb-state'

/** What one player sees, or a spectator. */
export function tarneebView(state: TarneebState, viewer: string | null) {
  const { players, contract, endedRound, outcome } = state
  const seat = viewer === null ? -1 : players.indexOf(viewer)
  const isSeated = seat >= 0
  const idAt = (place: number | null) => (place === null ? null : (players[place] ?? null))
  const byTeam = ([team0, team1]: readonly [number, number]) => ({ team0, team1 })
  const named = <Entry extends { seat: number }>({ seat: place, ...entry }: Entry) => ({ playerId: idAt(place), ...entry })
  const counts = players.flatMap((id, place) => (place === seat ? [] : [[id, state.hands[place]?.length ?? 0]]))
  return {
    hand: state.hands[seat] ?? [],
    otherHandCounts: Object.fromEntries(counts),
    gamePhase: state.phase,
    currentTurn: idAt(state.turn) ?? '',
    isMyTurn: isSeated && state.turn === seat,
    playerOrder: players,
    ...(isSeated && { playerPosition: seat, myTeam: teamOfSeat(seat), partner: players[(seat + 2) % 4] }),
    dealerId: idAt(state.dealer),
    bids: state.bids.map(named),
    highestBid: contract && named(contract),
    biddingTeam: contract && teamOfSeat(contract.seat),
    trumpSuit: state.trump,
    currentTrick: state.trick.map(named),
    lastCompletedTrick: state.lastTrick.map(named),
    trickLeader: idAt(state.trick[0]?.seat ?? state.turn),
    lastTrickWinner: idAt(state.lastTrickWinner),
    tricksWon: byTeam(state.tricks),
    totalScores: byTeam(state.scores),
    roundScores: byTeam(endedRound?.points ?? [0, 0]),
    roundNumber: state.round,
    targetScore: state.target,
    validMoves: isSeated && state.turn === seat && state.trump !== null ? playableCards(state, seat) : [],
    botPlayers: players.filter((id) => id.startsWith('bot-')),
    redealCount: state.redeals,
    ...(endedRound && {
      lastRoundScores: byTeam(endedRound.points),
      lastBidValue: endedRound.contract.bid,
      lastBiddingTeam: teamOfSeat(endedRound.contract.seat),
      lastBiddingTeamMade: endedRound.isMade,
      lastIsKaboot: endedRound.contract.bid === TRICKS,
    }),
    ...(outcome && { winningTeam: outcome.details?.winningTeam, winner: outcome.winner }),
  }
}
