import { centsText } from '../ledger'
import { refuse } from '../refusal'
import { methodsOf } from '../trading/own-methods'
import { traderOf, tradingRightsOf } from '../trading/traders'
import { monthlyLimitOf } from '../trading/trading-rules'
import { dollarsFor, partnerOf, type TradeRecord, tradesOf } from '../trading/trading'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { idStatusOf } from './id-verification'
import { badgesOf } from './trader-badges'
import { traderName, traderSettingsOf } from './trader-settings'

const MONTH = 30 * 86_400_000
/** In cents, for trades that the platform no longer lists. */
const USUAL_TRADE = 64_00

/** A trader as others see them; who looks at their own card gets the account and the settings too. */
export function profileOf(world: World, viewer: UserRecord, wanted: string) {
  const user = world.users.get(wanted === 'me' ? viewer.id : wanted) ?? refuse(404, 'There is no such trader.')
  const { id } = user
  const listed = tradesOf(world, id)
  const completed = listed.filter(({ status }) => status === 'completed')
  const settings = traderSettingsOf(world, id)
  return {
    displayName: user.nickname || user.username,
    isOnline: user.isOnline && !user.stealthMode,
    p2pUsername: settings.p2pUsername,
    username: user.username,
    region: traderOf(world, id).country,
    memberSince: user.createdAt,
    badges: badgesOf(world, id),
    metrics: metricsOf(world, id, listed, completed),
    recentTrades: completed
      .map((trade) => recentTrade(world, id, trade))
      .sort((one, other) => other.completedAt.localeCompare(one.completedAt)),
    paymentMethods: methodsOf(world, id).map(({ id: methodId, type, name, displayLabel, holderName, isVerified }) => ({
      id: methodId,
      type,
      name,
      displayLabel,
      holderName,
      isVerified,
    })),
    ...(id === viewer.id && ownView(world, user)),
  }
}

function ownView(world: World, { id, accountId, emailVerified, phoneVerified }: UserRecord) {
  const { autoReplyEnabled, notifyOnTrade, notifyOnDispute, notifyOnMessage } = traderSettingsOf(world, id)
  const { canTrade, canCreateOffers } = tradingRightsOf(world, id)
  return {
    account: { accountId, idVerificationStatus: idStatusOf(world, id), emailVerified, phoneVerified },
    settings: {
      canTradeP2P: canTrade,
      canCreateOffers,
      monthlyTradeLimit: monthlyLimitOf(world, id) ?? undefined,
      autoReplyEnabled,
      notifyOnTrade,
      notifyOnDispute,
      notifyOnMessage,
    },
  }
}

function metricsOf(world: World, id: string, listed: readonly TradeRecord[], completed: readonly TradeRecord[]) {
  const { completedTrades, rating } = traderOf(world, id)
  const cancelledTrades = listed.filter(({ status }) => status === 'cancelled').length + Math.floor(completedTrades / 40)
  const totalDisputes = listed.filter(({ status }) => status === 'disputed').length + Math.floor(completedTrades / 200)
  const totalTrades = completedTrades + cancelledTrades + totalDisputes
  const share = (part: number) => (totalTrades === 0 ? 0 : Math.round((part / totalTrades) * 1000) / 10)
  const recent = completed.filter(({ endedAt = '' }) => world.clock.now() - Date.parse(endedAt) < MONTH)
  const volume = (trades: readonly TradeRecord[]) =>
    trades.reduce((sum, { amount, currency }) => sum + dollarsFor(world, amount, currency), 0)
  const older = Math.max(0, completedTrades - completed.length)
  const bought = completed.filter(({ buyerId }) => buyerId === id).length + Math.floor(older * 0.4)
  const negativeRatings = Math.round((completedTrades * Math.max(0, 5 - rating)) / 5)
  const hasTraded = completedTrades > 0
  return {
    totalTrades,
    completedTrades,
    cancelledTrades,
    totalBuyTrades: Math.min(bought, completedTrades),
    totalSellTrades: completedTrades - Math.min(bought, completedTrades),
    trades30d: recent.length,
    completionRate: share(completedTrades),
    disputeRate: share(totalDisputes),
    totalVolumeUsdt: centsText(volume(completed) + older * USUAL_TRADE),
    volume30d: centsText(volume(recent)),
    overallRating: rating,
    avgReleaseTimeSeconds: hasTraded ? 96 : null,
    avgPaymentTimeSeconds: hasTraded ? 254 : null,
    avgResponseTimeSeconds: hasTraded ? 41 : null,
    totalDisputes,
    positiveRatings: completedTrades - negativeRatings,
    negativeRatings,
  }
}

function recentTrade(world: World, id: string, trade: TradeRecord) {
  return {
    id: trade.id,
    type: trade.buyerId === id ? 'buy' : 'sell',
    amount: centsText(trade.amount),
    currency: trade.currency,
    counterparty: traderName(world, partnerOf(trade, id)),
    fiatAmount: centsText(trade.total),
    fiatCurrency: trade.fiatCurrency,
    completedAt: trade.endedAt ?? trade.createdAt,
  }
}
