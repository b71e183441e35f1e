import type { TournamentMatch, TournamentParticipant } from '@/competition/tournaments/tournament-records'

type Localized = (english: string, arabic: string) => string

interface BracketRound {
  round: number
  matches: TournamentMatch[]
  /** In pixels: how far down the first box stands, and how much further apart the boxes are. */
  offset: number
  spacing: number
}

/**
 * Where each round halves the last, its boxes stand between those of the round before; the numbers fit boxes of
 * 48 pixels with 16 between them. In other formats every round begins at the top.
 */
export function bracketRounds(matches: readonly TournamentMatch[], isHalving = true): BracketRound[] {
  const rounds = [...new Set(matches.map(({ round }) => round))].toSorted((one, other) => one - other)
  return rounds.map((round) => {
    const boxes = isHalving ? 2 ** Math.max(round - 1, 0) - 1 : 0
    return {
      round,
      matches: matches.filter((match) => match.round === round).toSorted((one, other) => one.matchNumber - other.matchNumber),
      offset: 32 * boxes,
      spacing: 64 * boxes,
    }
  })
}

export function bracketRoundTitle(round: number, totalRounds: number | undefined, localized: Localized): string {
  if (round === totalRounds) return localized('Final', 'النهائي')
  if (totalRounds !== undefined && round === totalRounds - 1) return localized('Semi-Final', 'نصف النهائي')
  if (totalRounds !== undefined && round === totalRounds - 2) return localized('Quarter-Final', 'ربع النهائي')
  return localized(`Round ${round}`, `الجولة ${round}`)
}

export function bracketName(userId: string, participants: readonly TournamentParticipant[], localized: Localized): string {
  if (userId === '') return localized('TBD', 'يحدد')
  return participants.find((participant) => participant.userId === userId)?.name ?? '???'
}

const UNPLACED = 999

export const byPlacement = (participants: readonly TournamentParticipant[]) =>
  participants.toSorted((one, other) => (one.placement ?? UNPLACED) - (other.placement ?? UNPLACED))

/** "1d 1h 0m", "5h 0m 9s" or "0m 42s"; nothing once the time has come. */
export function timeLeftText(milliseconds: number): string | null {
  if (!(milliseconds > 0)) return null
  const seconds = Math.floor(milliseconds / 1000)
  const [days, hours, minutes] = [Math.floor(seconds / 86_400), Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60]
  if (days > 0) return `${days}d ${hours}h ${minutes}m`
  return `${hours > 0 ? `${hours}h ` : ''}${minutes}m ${seconds % 60}s`
}
