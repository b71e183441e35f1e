import type { UserRecord } from '../user-record'
import type { SupportSettings } from './challenge-settings'

const LOWEST = 1.05
const HIGHEST = 10
/** Cents in bets at which the bets count as much as the players' records. */
const EVEN_POOL = 10_000
/** What the badge of an instant bet shows where staff have set no rate. */
export const PLAIN_INSTANT_RATE = 1.5

type Pair = readonly [number, number]

function strength({ gamesPlayed, gamesWon, currentWinStreak }: UserRecord, settings: SupportSettings): number {
  const winRate = gamesPlayed === 0 ? 0.5 : gamesWon / gamesPlayed
  const experience = Math.min(1, gamesPlayed / 200)
  const streak = Math.min(1, currentWinStreak / 10)
  const { winRateWeight, experienceWeight, streakWeight } = settings
  return 0.05 + winRateWeight * winRate + experienceWeight * experience + streakWeight * streak
}

/** The rates for backing the first two seats: from the players' records, and lower for whom many have backed. */
export function matchOdds(players: readonly [UserRecord, UserRecord], backed: Pair, settings: SupportSettings): Pair {
  const { oddsMode, defaultOddsPlayer1, defaultOddsPlayer2, houseFeePercent } = settings
  if (oddsMode === 'manual') return [Number(defaultOddsPlayer1), Number(defaultOddsPlayer2)]
  const [one, other] = players.map((player) => strength(player, settings)) as [number, number]
  const pool = backed[0] + backed[1]
  const weight = pool / (pool + EVEN_POOL)
  const chance = (1 - weight) * (one / (one + other)) + (pool === 0 ? 0 : (weight * backed[0]) / pool)
  const rate = (share: number) => {
    const fair = (1 - (Number(houseFeePercent) || 0) / 100) / share
    return Math.round(100 * Math.min(HIGHEST, Math.max(LOWEST, fair))) / 100
  }
  return [rate(chance), rate(1 - chance)]
}
