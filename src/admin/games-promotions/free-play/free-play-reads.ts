import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { readAdvertisement } from '@/admin/advertisements/advertisement'
import { failureText } from '@/core/api/request-failure'
import { isRecord, numberOf, type Read, readList, readText, recordOf, textOf } from '@/core/records/read-values'
import { dateIn } from '@/core/translation/format-date'

export const FREE_PLAY = '/api/admin/free-play'

export const coins = (amount: number): string => `${amount.toFixed(2)} coins`

export const moment = (date: string): string => (date === '' ? '-' : dateIn(undefined, date, {}))

/** The toast of a refused change, with the server's reason. */
export const refused = (title: string) => (error: unknown) => ({ title, description: failureText(error, 'Request failed') })

const nameOf = ({ nickname, username }: Record<string, unknown>): string => textOf(nickname) || textOf(username)

/** Every setting by its key, as text; those that the page has no field for travel along. */
export const freePlaySettingsQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/settings`],
  select: (answer: unknown): Record<string, string> =>
    Object.fromEntries(Object.entries(recordOf(answer)).map(([key, setting]) => [key, textOf(recordOf(setting).value)])),
})

export const freePlayStatsQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/stats`],
  refetchInterval: 30_000,
  select: (answer: unknown) => {
    const { dailyBonus, adWatches, referrals, totals } = recordOf(answer)
    const today = (section: unknown, count: string) => {
      const figures = recordOf(recordOf(section).today)
      return { count: numberOf(figures[count]), total: numberOf(figures.total) }
    }
    return {
      daily: today(dailyBonus, 'claims'),
      ads: today(adWatches, 'watches'),
      referrals: today(referrals, 'count'),
      distributed: numberOf(recordOf(totals).allRewardsDistributed),
      referrers: numberOf(recordOf(totals).activeReferrers),
    }
  },
})

function readRow(value: unknown) {
  if (!isRecord(value) || !readText(value.user_id)) return undefined
  return {
    userId: textOf(value.user_id),
    username: textOf(value.username),
    name: nameOf(value),
    count: numberOf(value.activity_count),
    earned: numberOf(value.total_rewards ?? value.total_earnings),
  }
}

export type LeaderboardRow = Read<typeof readRow>

export type LeaderboardSection = 'daily' | 'ads' | 'referral' | 'games'

export const leaderboardQuery = (section: LeaderboardSection, windowDays: number, limit: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/leaderboard`, { section, windowDays, limit }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(recordOf(answer).rows, readRow),
  })

export const activityQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/activity`, { limit: 50 }],
  select: (answer: unknown) =>
    readList(answer, (value) =>
      isRecord(value)
        ? {
            type: textOf(value.type),
            username: textOf(value.username) || 'Unknown user',
            details: textOf(value.details) || 'No details',
            amount: numberOf(value.amount),
            date: textOf(value.date),
          }
        : undefined,
    ),
})

function readCampaign(value: unknown) {
  const advertisement = readAdvertisement(value)
  const { tracked_views, tracked_clicks, reward_claims } = recordOf(value)
  return (
    advertisement && {
      ...advertisement,
      views: numberOf(tracked_views),
      clicks: numberOf(tracked_clicks),
      claims: numberOf(reward_claims),
    }
  )
}

export type AdCampaign = Read<typeof readCampaign>

export const campaignsQuery = (windowDays: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/ads/campaigns`, { windowDays }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(recordOf(answer).campaigns, readCampaign),
  })

export const adAnalyticsQuery = (windowDays: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/ads/analytics`, { windowDays }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => {
      const { views, clicks, clickThroughRate } = recordOf(recordOf(answer).totals)
      return { views: numberOf(views), clicks: numberOf(clicks), rate: textOf(clickThroughRate) || '0.00' }
    },
  })

export const topReferrersQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/top-referrers`],
  select: (answer: unknown) =>
    readList(answer, (value) =>
      isRecord(value) && readText(value.userId)
        ? {
            userId: textOf(value.userId),
            username: textOf(value.username),
            name: nameOf(value),
            count: numberOf(value.referralCount),
            earned: numberOf(value.totalRewards),
          }
        : undefined,
    ),
})

export const referrerQuery = (userId: string) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/referrals`, userId, 'details', { limit: 100 }],
    select: (answer: unknown) => {
      const { affiliate, summary, invitedUsers } = recordOf(answer)
      const figures = recordOf(summary)
      return {
        commissionRate: readText(recordOf(affiliate).commissionRate) ?? '5.00',
        invited: numberOf(figures.invitedTotal),
        active: numberOf(figures.invitedActive),
        deposits: numberOf(figures.totalInvitedDeposits),
        earnings: numberOf(figures.totalInvitedEarnings),
        commission: numberOf(figures.totalCommissions),
        users: readList(invitedUsers, (user) =>
          isRecord(user) && readText(user.id)
            ? {
                id: textOf(user.id),
                username: textOf(user.username),
                name: nameOf(user),
                isActive: user.status === 'active',
                deposits: numberOf(user.total_deposited),
                earnings: numberOf(user.total_earnings),
                commission: numberOf(user.commission_generated),
                lastActiveAt: textOf(user.last_active_at),
              }
            : undefined,
        ),
      }
    },
  })

/** The whole part of what was typed; nothing, or 0, is the usual number. */
export const atLeastOne = (text: string, usual: number): number => Math.max(1, Number.parseInt(text, 10) || usual)
