export interface CinematicPlayer {
  id: string
  username: string
  avatarUrl?: string
  vipLevel?: number
  gamesPlayed?: number
  gamesWon?: number
}

/** "75% (4)", or a dash for somebody who hasn't played yet. */
export function winRateText({ gamesPlayed = 0, gamesWon = 0 }: CinematicPlayer): string {
  return gamesPlayed > 0 ? `${Math.round((gamesWon / gamesPlayed) * 100)}% (${gamesPlayed})` : '—'
}

/** Seats 0 and 2 against seats 1 and 3. */
export function facingTeams(
  playerOrder: readonly string[],
  nameOf: (id: string) => string,
): [CinematicPlayer[], CinematicPlayer[]] {
  const players = playerOrder.map((id) => ({ id, username: nameOf(id) }))
  return [players.filter((_, seat) => seat % 2 === 0), players.filter((_, seat) => seat % 2 === 1)]
}

/** Stands for a player whose name the match doesn't tell. */
export function shortPlayerName(id: string): string {
  return `P${id.slice(-3)}`
}
