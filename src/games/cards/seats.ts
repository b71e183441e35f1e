export type Team = 0 | 1

export interface TeamScores {
  /** The players at seats 0 and 2. */
  team0: number
  /** The players at seats 1 and 3. */
  team1: number
}

/** The places around the table in playing order, the viewer first. */
export const SEAT_POSITIONS = ['bottom', 'left', 'top', 'right'] as const
export type SeatPosition = (typeof SEAT_POSITIONS)[number]

export const teamOfSeat = (seat: number): Team => (seat % 2 === 0 ? 0 : 1)

export function teamOfPlayer({ playerOrder }: { playerOrder: readonly string[] }, playerId: string): Team | undefined {
  const seat = playerOrder.indexOf(playerId)
  return seat < 0 ? undefined : teamOfSeat(seat)
}

export const otherTeam = (team: Team): Team => (team === 0 ? 1 : 0)
export const teamKey = (team: Team): keyof TeamScores => (team === 0 ? 'team0' : 'team1')

/** The viewer's figure and the other team's. */
export function bySide(scores: TeamScores, myTeam: Team): { own: number; other: number } {
  return { own: scores[teamKey(myTeam)], other: scores[teamKey(otherTeam(myTeam))] }
}

/** Whoever has no seat looks from the given one, when it exists. */
export function viewerSeat(playerOrder: readonly string[], playerId: string, playerPosition: number): number {
  const own = playerOrder.indexOf(playerId)
  if (own >= 0) return own
  return playerOrder[playerPosition] === undefined ? 0 : playerPosition
}

/** Where the player sits when looked at from the viewer's seat; someone without a seat counts as the viewer. */
export function seatPosition(playerId: string, playerOrder: readonly string[], viewer: number): SeatPosition {
  const seat = playerOrder.indexOf(playerId)
  return (seat < 0 ? undefined : SEAT_POSITIONS[(seat - viewer + 4) % 4]) ?? 'bottom'
}

export function partnerOf(playerOrder: readonly string[], seat: number): string | undefined {
  return playerOrder[(seat + 2) % 4]
}

/** "Huda & Omar"; nothing while the team isn't known. */
export function teamNames(
  playerOrder: readonly string[],
  team: Team | undefined,
  nameOf: (playerId: string) => string,
): string | undefined {
  if (team === undefined) return undefined
  return [...new Set(playerOrder.filter((_, seat) => teamOfSeat(seat) === team).map(nameOf))].join(' & ')
}
