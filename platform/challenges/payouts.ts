import { type Share, wholeCents } from '../ledger'
import { type Challenge, playersOf, winningSeats } from './challenge'
import type { ChallengeSettings } from './challenge-settings'

type Terms = Pick<ChallengeSettings, 'commissionPercent' | 'surrenderWinnerPercent' | 'surrenderLoserRefundPercent'>

const share = (percent: string): number => Math.min(100, Math.max(0, Number(percent) || 0)) / 100

/**
 * What the players of a decided match get, in whole cents. Each winner gets two stakes without the commission, also at a
 * table for four. After a surrender only a part of that, and the losers get a part of their stakes back.
 */
export function payouts(
  challenge: Pick<Challenge, 'seats' | 'stake'>,
  winnerId: string,
  hasSurrendered: boolean,
  { commissionPercent, surrenderWinnerPercent, surrenderLoserRefundPercent }: Terms,
): Share[] {
  const winners = winningSeats(challenge, winnerId)
  const prize = 2 * challenge.stake * (1 - share(commissionPercent)) * (hasSurrendered ? share(surrenderWinnerPercent) : 1)
  const consolation = hasSurrendered ? challenge.stake * share(surrenderLoserRefundPercent) : 0
  const shares = playersOf(challenge).map((userId) =>
    winners.includes(userId)
      ? { userId, cents: wholeCents(prize), type: 'win' }
      : { userId, cents: wholeCents(consolation), type: 'refund' },
  )
  return shares.filter(({ cents }) => cents > 0)
}
