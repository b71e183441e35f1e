import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readNumber, readText, textOf } from '@/core/records/read-values'

export const FREE_PLAY = '/api/admin/free-play'

const part = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {})

export const coins = (amount: number): string => `${amount.toFixed(2)} coins`

/** Every setting by its key, as text; those that the page has no field for travel along. */
export const freePlaySettingsQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/settings`],
  select: (answer: unknown): Record<string, string> =>
    Object.fromEntries(
      Object.entries(part(answer)).map(([key, setting]) => {
        const { value } = part(setting)
        return [key, typeof value === 'string' ? value : String(value ?? '')]
      }),
    ),
})

export const freePlayStatsQuery = queryOptions({
  queryKey: [`${FREE_PLAY}/stats`],
  refetchInterval: 30_000,
  select: (answer: unknown) => {
    const { dailyBonus, adWatches, referrals, totals } = part(answer)
    const today = (section: unknown, count: string) => {
      const figures = part(part(section).today)
      return { count: numberOf(figures[count]), total: numberOf(figures.total) }
    }
    return {
      daily: today(dailyBonus, 'claims'),
      ads: today(adWatches, 'watches'),
      referrals: today(referrals, 'count'),
      distributed: numberOf(part(totals).allRewardsDistributed),
      referrers: numberOf(part(totals).activeReferrers),
    }
  },
})

export interface LeaderboardRow {
  userId: string
  username: string
  name: string
  count: number
  earned: number
}

function readRow(value: unknown): LeaderboardRow | undefined {
  if (!isRecord(value)) return undefined
  const userId = readText(value.user_id) || readNumber(value.user_id)?.toString()
  if (!userId) return undefined
  return {
    userId,
    username: textOf(value.username),
    name: textOf(value.nickname) || textOf(value.username),
    count: numberOf(value.activity_count),
    earned: numberOf(value.total_rewards ?? value.total_earnings),
  }
}

export type LeaderboardSection = 'daily' | 'ads' | 'referral' | 'games'

export const leaderboardQuery = (section: LeaderboardSection, windowDays: number, limit: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/leaderboard`, { section, windowDays, limit }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(part(answer).rows, readRow),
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

export interface AdCampaign {
  id: string
  title: string
  titleAr: string
  type: string
  assetUrl: string
  targetUrl: string
  embedCode: string
  displayDuration: string
  sortOrder: string
  isActive: boolean
  views: number
  clicks: number
  claims: number
}

function readCampaign(value: unknown): AdCampaign | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    title: textOf(value.title),
    titleAr: textOf(value.title_ar),
    type: textOf(value.type) || 'image',
    assetUrl: textOf(value.asset_url),
    targetUrl: textOf(value.target_url),
    embedCode: textOf(value.embed_code),
    displayDuration: String(numberOf(value.display_duration) || 5000),
    sortOrder: String(numberOf(value.sort_order)),
    isActive: value.is_active === true,
    views: numberOf(value.tracked_views),
    clicks: numberOf(value.tracked_clicks),
    claims: numberOf(value.reward_claims),
  }
}

export const campaignsQuery = (windowDays: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/ads/campaigns`, { windowDays }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => readList(part(answer).campaigns, readCampaign),
  })

export const adAnalyticsQuery = (windowDays: number) =>
  queryOptions({
    queryKey: [`${FREE_PLAY}/ads/analytics`, { windowDays }],
    placeholderData: keepPreviousData,
    select: (answer: unknown) => {
      const { views, clicks, clickThroughRate } = part(part(answer).totals)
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
            name: textOf(value.nickname) || textOf(value.username),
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
      const { affiliate, summary, invitedUsers } = part(answer)
      const figures = part(summary)
      return {
        commissionRate: readNumber(part(affiliate).commissionRate)?.toString() ?? '5.00',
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
                name: textOf(user.nickname) || textOf(user.username),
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
