/*
 * Turns a match state into the data sent to one viewer. The general part, such as hand, turn and
 * tricks, comes from trickTableView, and the tarneeb fields for auction, trump and scores are laid
 * over it. Nothing here changes the state.
 */
import { followingCards } from '../../src/games/cards/cards'
import { teamOfSeat } from '../../src/games/cards/seats'
import { type TarneebState, TRICKS } from './tarneeb-state'
import { byTeam } from './trick-table'
import { named, trickTableView } from './trick-table-view'

/** What one player sees, or a spectator. */
export function tarneebView(state: TarneebState, viewer: string | null) {
  const { players, contract, endedRound, outcome } = state
  // Computed first because validMoves below needs this viewer's own hand and turn. A spectator has
  // neither, so the list stays empty, as it does until trump is named.
  const table = trickTableView(state, viewer)
  return {
    ...table,
    gamePhase: state.phase,
    bids: state.bids.map((bid) => named(state, bid)),
    highestBid: contract && named(state, contract),
    biddingTeam: contract && teamOfSeat(contract.seat),
    trumpSuit: state.trump,
    totalScores: byTeam(state.scores),
    roundScores: byTeam(endedRound?.points ?? [0, 0]),
    targetScore: state.target,
    validMoves: table.isMyTurn && state.trump !== null ? followingCards(table.hand, state.trick) : [],
    botPlayers: players.filter((id) => id.startsWith('bot-')),
    redealCount: state.redeals,
    ...(endedRound && {
      lastRoundScores: byTeam(endedRound.points),
      lastBidValue: endedRound.contract.bid,
      lastBiddingTeam: teamOfSeat(endedRound.contract.seat),
      lastBiddingTeamMade: endedRound.isMade,
      lastIsKaboot: endedRound.contract.bid === TRICKS,
    }),
    ...(outcome && { winner: outcome.winner }),
  }
}
