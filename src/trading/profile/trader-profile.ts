import { queryOptions } from '@tanstack/react-query'
import { isRecord, type Read, readList, readNumber, recordOf, textOf, withId } from '@/core/records/read-values'
import { readBadge } from '@/trading/trader-badge'
import { readOwnPaymentMethod } from '@/trading/trading-records'

const metricNames = [
  'totalTrades',
  'completedTrades',
  'cancelledTrades',
  'totalBuyTrades',
  'totalSellTrades',
  'trades30d',
  'completionRate',
  'disputeRate',
  'totalVolumeUsdt',
  'volume30d',
  'overallRating',
  'avgReleaseTimeSeconds',
  'avgPaymentTimeSeconds',
  'avgResponseTimeSeconds',
  'totalDisputes',
  'positiveRatings',
  'negativeRatings',
] as const

/** What the server has no figure for is NaN: it reads "0", and its bar stays empty. */
export type TraderMetrics = Record<(typeof metricNames)[number], number>

function readMetrics(value: unknown): TraderMetrics {
  const record = recordOf(value)
  const figure = (name: string) => readNumber(record[name]) ?? NaN
  // Every name of the list is there.
  return Object.fromEntries(metricNames.map((name) => [name, figure(name)])) as TraderMetrics
}

export type RecentTrade = Read<typeof readRecentTrade>

const readRecentTrade = withId((trade, id) => ({
  id,
  isPurchase: trade.type === 'buy',
  amount: textOf(trade.amount),
  currency: textOf(trade.currency),
  counterparty: textOf(trade.counterparty),
  fiatAmount: textOf(trade.fiatAmount),
  /** Empty where the server doesn't say. */
  fiatCurrency: textOf(trade.fiatCurrency),
  completedAt: textOf(trade.completedAt),
}))

export type TraderProfile = Read<typeof readTraderProfile>

function readTraderProfile(answer: unknown) {
  const profile = recordOf(answer)
  const { account, settings } = profile
  return {
    displayName: textOf(profile.displayName),
    isOnline: profile.isOnline === true,
    p2pUsername: textOf(profile.p2pUsername),
    username: textOf(profile.username),
    region: textOf(profile.region),
    memberSince: textOf(profile.memberSince),
    badges: readList(profile.badges, readBadge),
    metrics: readMetrics(profile.metrics),
    /** Only for the trader themselves, like the settings. */
    account: isRecord(account)
      ? {
          accountId: textOf(account.accountId),
          idVerificationStatus: textOf(account.idVerificationStatus),
          emailVerified: account.emailVerified === true,
          phoneVerified: account.phoneVerified === true,
        }
      : undefined,
    settings: isRecord(settings)
      ? {
          canTradeP2P: settings.canTradeP2P === true,
          canCreateOffers: settings.canCreateOffers === true,
          /** In dollars, as staff wrote it; empty without a limit. */
          monthlyTradeLimit: readNumber(settings.monthlyTradeLimit) ? textOf(settings.monthlyTradeLimit) : '',
          autoReplyEnabled: settings.autoReplyEnabled === true,
          notifyOnTrade: settings.notifyOnTrade === true,
          notifyOnDispute: settings.notifyOnDispute === true,
          notifyOnMessage: settings.notifyOnMessage === true,
        }
      : undefined,
    recentTrades: readList(profile.recentTrades, readRecentTrade),
    paymentMethods: readList(profile.paymentMethods, readOwnPaymentMethod),
  }
}

export const traderProfileQuery = (userId: string) =>
  queryOptions({ queryKey: ['/api/p2p/profile', userId], select: readTraderProfile })
