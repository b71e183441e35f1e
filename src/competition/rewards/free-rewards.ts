import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, withId } from '@/core/records/read-values'

/** The day's free rewards; sums are in the platform's coin. */
export type FreeRewardsStatus = Read<typeof readFreeRewards>

function readFreeRewards(answer: unknown) {
  const status = recordOf(answer)
  const bonus = recordOf(status.dailyBonus)
  const figure = (name: string) => numberOf(status[name])
  return {
    dailyBonus: {
      isOffered: bonus.enabled !== false,
      claimed: bonus.claimed === true,
      amount: numberOf(bonus.amount),
      streak: numberOf(bonus.streak),
      nextDay: readNumber(bonus.nextDay) || 1,
    },
    adsWatched: figure('adsWatched'),
    maxAdsPerDay: figure('maxAdsPerDay'),
    adReward: figure('adReward'),
    totalAdEarnings: figure('totalAdEarnings'),
    referrals: figure('referrals'),
    referralReward: figure('referralReward'),
    totalReferralEarnings: figure('totalReferralEarnings'),
    totalDailyEarnings: figure('totalDailyEarnings'),
    freeGames: readList(status.freeGames, withId(({ name }, id) => ({ id, name: readText(name) ?? id }))),
    /** 0 without a limit. */
    freePlayLimit: figure('freePlayLimit'),
    todayGamesPlayed: figure('todayGamesPlayed'),
  }
}

/** Read again when the player comes back to the window: a page left open over night shows the new day. */
export const freeRewardsQuery = queryOptions<unknown, Error, FreeRewardsStatus>({
  queryKey: ['/api/free/rewards'],
  select: readFreeRewards,
  refetchOnWindowFocus: true,
})

/** The ids of the advertisements, in the order in which they are shown; null for one without. */
export const advertisementsQuery = queryOptions<unknown, Error, (string | null)[]>({
  queryKey: ['/api/advertisements'],
  select: (answer) => (Array.isArray(answer) ? answer.map((entry) => (isRecord(entry) && readText(entry.id)) || null) : []),
})

/** The advertisement to watch next: after the last one the list begins anew. */
export function nextAdvertisement(ids: readonly (string | null)[], adsWatched: number): string | null {
  return ids[Math.max(adsWatched, 0) % ids.length] ?? ids[0] ?? null
}

/** Percent of the limit that is used up. */
export const usedShare = (used: number, limit: number): number => (limit > 0 ? (used / limit) * 100 : 0)
