import { queryOptions } from '@tanstack/react-query'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, readNumber, recordOf, textOf } from '@/core/records/read-values'

export interface ReferralSummary {
  referralCount: number
  referrals: { name: string; createdAt: string }[]
  /** Whether staff pay for referrals. */
  isRewarded: boolean
  /** In the platform's coin. */
  rewardPerReferral: number
  totalRewards: number
}

function readReferralSummary(answer: unknown): ReferralSummary {
  const summary = recordOf(answer)
  const reward = recordOf(summary.reward)
  return {
    referralCount: numberOf(summary.referralCount),
    referrals: readList(summary.referrals, (friend) =>
      isRecord(friend) ? { name: personName(friend), createdAt: textOf(friend.createdAt) } : undefined,
    ),
    isRewarded: reward.enabled !== false,
    rewardPerReferral: numberOf(reward.rewardPerReferral),
    totalRewards: (isRecord(summary.earnings) && readNumber(summary.earnings.totalRewards)) || 0,
  }
}

export const referralQuery = queryOptions<unknown, Error, ReferralSummary>({
  queryKey: ['/api/me/referrals'],
  select: readReferralSummary,
})

const REFERRAL_MILESTONES = [1, 3, 5, 10, 25]

export interface Milestone {
  friends: number
  state: 'reached' | 'current' | 'ahead'
  /** Friends that are missing. */
  left: number
}

/** The one after the last reached is current. */
export function milestonesFor(referred: number): Milestone[] {
  const current = nextGoal(referred)
  return REFERRAL_MILESTONES.map((friends) => ({
    friends,
    state: referred >= friends ? 'reached' : friends === current ? 'current' : 'ahead',
    left: Math.max(0, friends - referred),
  }))
}

/** Undefined once all milestones are reached. */
export const nextGoal = (referred: number): number | undefined => REFERRAL_MILESTONES.find((friends) => friends > referred)
