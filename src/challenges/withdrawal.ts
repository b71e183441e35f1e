import { type Challenge, type ChallengeSettings, isChallengeParticipant } from '@/challenges/challenge-records'
import { wholeCents } from '@/core/money/money'

/** "seat" leaves a table that others wait at, "cancellation" takes the whole challenge back. */
export type Withdrawal = 'active' | 'seat' | 'cancellation'

export const isUnderWay = ({ status }: Challenge) => status === 'waiting' || status === 'active'

export function withdrawalOf({ status, requiredPlayers, player1Id }: Challenge, userId: string | undefined): Withdrawal {
  if (status === 'active') return 'active'
  return status === 'waiting' && requiredPlayers > 2 && player1Id !== userId ? 'seat' : 'cancellation'
}

/** Whether the challenge's card offers to withdraw. */
export function canWithdraw(challenge: Challenge, userId: string | undefined): boolean {
  if (!isUnderWay(challenge) || !isChallengeParticipant(challenge, userId)) return false
  if (challenge.status === 'active' || challenge.player1Id === userId) return true
  return challenge.requiredPlayers > 2 && challenge.currentPlayers > 1
}

interface WithdrawalCost {
  /** Of the stake, in percent. */
  penaltyPercent: number
  penalty: number
  refund: number
}

/** What staff have set; where nothing is, 70 percent for a running match and nothing for a waiting one. */
export function withdrawalCost(kind: Withdrawal, stake: number, settings: ChallengeSettings | undefined): WithdrawalCost {
  if (kind === 'active') {
    const refundPercent = settings?.surrenderLoserRefundPercent ?? 30
    const refund = wholeCents((stake * refundPercent) / 100)
    return { penaltyPercent: 100 - refundPercent, penalty: wholeCents(stake - refund), refund }
  }
  const penaltyPercent = kind === 'cancellation' ? (settings?.withdrawPenaltyPercent ?? 0) : 0
  const penalty = wholeCents((stake * penaltyPercent) / 100)
  return { penaltyPercent, penalty, refund: wholeCents(stake - penalty) }
}
