import { queryOptions } from '@tanstack/react-query'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, type Read, readList, readNumber, recordOf, textOf } from '@/core/records/read-values'

export type ReferralSummary = Read<typeof readReferralSummary>

function readReferralSummary(answer: unknown) {
  const summary = recordOf(answer)
  const reward = recordOf(summary.reward)
  return {
    referralCount: numberOf(summary.referralCount),
    referrals: readList(summary.referrals, (friend) =>
      isRecord(friend) ? { name: personName(friend), createdAt: textOf(friend.createdAt) } : undefined,
    ),
    /** Whether staff pay for referrals. */
    isRewarded: reward.enabled !== false,
    /** In the platform's coin. */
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
  /** How many friends are missing. */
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
