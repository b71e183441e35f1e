/*
 * Builds the part of a player's view that does not depend on bids or trump. Seat numbers become
 * player ids through idAt, and other players' hands are reduced to card counts.
 */
import { partnerOf, teamOfSeat } from '../../src/games/cards/seats'
import { byTeam, type TrickTable } from './trick-table'

const idAt = ({ players }: TrickTable, seat: number | null) => (seat === null ? null : (players[seat] ?? null))

/** Names the player where the platform counts seats. */
export function named<Entry extends { seat: number }>(table: TrickTable, { seat, ...entry }: Entry) {
  // The seat is taken out of the entry and its player's id put in, with the other fields
  // unchanged.
  return { playerId: idAt(table, seat), ...entry }
}

/** What one player sees of the table, or a spectator. */
export function trickTableView(table: TrickTable, viewer: string | null) {
  const { players, hands, turn, trick, outcome } = table
  // A spectator or unknown id gets -1, which matches no seat: the hand is empty and the counts
  // cover all four players.
  const seat = viewer === null ? -1 : players.indexOf(viewer)
  const isSeated = seat >= 0
  const counts = players.flatMap((id, other) => (other === seat ? [] : [[id, hands[other]?.length ?? 0]]))
  return {
    hand: hands[seat] ?? [],
    otherHandCounts: Object.fromEntries(counts),
    currentTurn: idAt(table, turn) ?? '',
    isMyTurn: isSeated && turn === seat,
    playerOrder: players,
    ...(isSeated && { playerPosition: seat, myTeam: teamOfSeat(seat), partner: partnerOf(players, seat) }),
    dealerId: idAt(table, table.dealer),
    currentTrick: trick.map((played) => named(table, played)),
    lastCompletedTrick: table.lastTrick.map((played) => named(table, played)),
    trickLeader: idAt(table, trick[0]?.seat ?? turn),
    lastTrickWinner: idAt(table, table.lastTrickWinner),
    tricksWon: byTeam(table.tricks),
    roundNumber: table.round,
    ...(outcome && { winningTeam: outcome.details?.winningTeam }),
  }
}
