import { type Challenge, formatChallengeAmount, isCoinStake } from '@/challenges/challenge-records'
import { challengeResult, type ChallengeResult } from '@/challenges/challenge-result'
import { isFeeOnly, lossOf, payoutOf } from '@/challenges/payout'
import { winRate } from '@/competition/win-rate'

export const isFinished = ({ status }: Challenge) => status === 'completed' || status === 'cancelled'

/** The player in the other one of the first two seats. */
export function historyOpponent({ player1Id, player1Name, player2Id, player2Name }: Challenge, userId: string) {
  return player1Id === userId ? { id: player2Id, name: player2Name } : { id: player1Id, name: player1Name }
}

interface HistoryFilter {
  game: string
  result: string
}

export function filterHistory(finished: readonly Challenge[], { game, result }: HistoryFilter, userId: string): Challenge[] {
  return finished.filter(
    (challenge) =>
      (game === 'all' || challenge.gameType === game) && (result === 'all' || challengeResult(challenge, userId) === result),
  )
}

export function historyFigures(finished: readonly Challenge[], userId: string) {
  const count = (result: ChallengeResult) => finished.filter((challenge) => challengeResult(challenge, userId) === result).length
  const wins = count('win')
  return {
    games: finished.length,
    wins,
    losses: count('loss'),
    winRate: winRate(wins, finished.length),
  }
}

/** What a match has changed in the player's purse; without its terms a win counts as one more stake. */
export function earnedIn(challenge: Challenge, userId: string): number {
  const result = challengeResult(challenge, userId)
  const { betAmount, shares: settings, winReason = null } = challenge
  const facts = { challenge, settings, solo: undefined, winReason }
  if (isFeeOnly(facts) && result !== 'cancelled') return -betAmount
  if (result === 'loss') return -lossOf(facts).lost
  if (result !== 'win') return 0
  return settings ? (payoutOf(facts) ?? 0) - betAmount : betAmount
}

/** What the matches came to, apart for each currency: "project" for the coin, "" for dollars. */
export function historyEarnings(shown: readonly Challenge[], userId: string): Map<string, number> {
  const sums = new Map<string, number>()
  for (const challenge of shown) {
    const currency = isCoinStake(challenge) ? 'project' : ''
    sums.set(currency, Math.round(((sums.get(currency) ?? 0) + earnedIn(challenge, userId)) * 100) / 100)
  }
  return sums
}

/** "$12.50" or "12.50 QDC", with the sign in front. */
export const stakeText = (amount: number, currencyType: string, sign = '') =>
  sign + formatChallengeAmount(Math.abs(amount), currencyType)
