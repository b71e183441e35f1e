import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readNumber, readText, recordOf } from '@/core/records/read-values'

/** The day's free rewards; sums are in the platform's coin. */
export interface FreeRewardsStatus {
  dailyBonus: { isOffered: boolean; claimed: boolean; amount: number; streak: number; nextDay: number }
  adsWatched: number
  maxAdsPerDay: number
  adReward: number
  totalAdEarnings: number
  referrals: number
  referralReward: number
  totalReferralEarnings: number
  totalDailyEarnings: number
  freeGames: { id: string; name: string }[]
  /** 0 without a limit. */
  freePlayLimit: number
  todayGamesPlayed: number
}

function readFreeRewards(answer: unknown): FreeRewardsStatus {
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
    freeGames: readList(status.freeGames, (game) => {
      const id = isRecord(game) ? readText(game.id) : undefined
      return isRecord(game) && id ? { id, name: readText(game.name) ?? id } : undefined
    }),
    freePlayLimit: figure('freePlayLimit'),
    todayGamesPlayed: figure('todayGamesPlayed'),
  }
}

/** Read again by who comes back: a page left open over night knows of the new day. */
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

/** The rewards of one day go round the list. */
export function nextAdvertisement(ids: readonly (string | null)[], adsWatched: number): string | null {
  return ids[Math.max(adsWatched, 0) % ids.length] ?? ids[0] ?? null
}

/** Percent of the limit that is used up. */
export const usedShare = (used: number, limit: number): number => (limit > 0 ? (used / limit) * 100 : 0)
