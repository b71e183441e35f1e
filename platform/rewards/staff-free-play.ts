/*
 * Serves the staff pages on free play: the reward settings, the statistics, and the referrers with
 * their commission. Most figures are worked out afresh on each request from the list of paid
 * claims, while games and the earnings of invited players come from ledger movements. Amounts are
 * added up in hundredths of a coin and turned into text for the answer. The settings route changes
 * the same object that the reward functions read, so a saved change holds from the next reward on.
 */
import type { Router } from 'express'
import { isRecord, readNumber } from '../../src/core/records/read-values'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { bodyField, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { standingOf } from '../users/standing'
import { coinsOf } from '../wallet/coins'
import { worldPart } from '../world-part'
import { advertisementsOf } from './advertisements'
import { dayOf } from './check-in'
import { referredBy, referrerCount, referrersOf } from './referrals'
import { type Claim, type RewardKind, rewardsOf } from './rewards'

const PATH = '/api/admin/free-play'
/**
 * In milliseconds, as the clock and the time of a claim are counted.
 */
const DAY = 86_400_000

/** In percent, by referrer. */
const commissionsOf = worldPart(() => new Map<string, number>())
/**
 * In percent, for a referrer without an entry in the map. It is applied on reading and not stored.
 */
const USUAL_COMMISSION = 5

/** What a player got, whatever for. */
type Gain = Pick<Claim, 'userId' | 'cents'>

/**
 * The sections of the pages and the reward kinds they cover. The leaderboard's "games" section has
 * no entry, because it is counted from the ledger instead.
 */
const kinds: Record<string, readonly RewardKind[]> = { daily: ['bonus', 'calendar'], ads: ['advert'], referral: ['referral'] }
const words: Record<RewardKind, string> = {
  calendar: 'Seven-day calendar',
  bonus: 'Daily bonus',
  advert: 'Watched an advertisement',
  referral: 'Invited a player',
}

export function staffFreePlay(router: Router, context: PlatformContext): void {
  const { world, clock, ledger, requireStaff, refuse } = context
  // Both are taken once, when the routes are set up. They must be changed in place, since a
  // replaced object or array would leave these handlers with the old one.
  const { settings, claims } = rewardsOf(world)
  // The sum stays in whole hundredths until the end, so no rounding builds up between claims.
  const totalOf = (list: readonly Gain[]) => centsText(list.reduce((sum, { cents }) => sum + cents, 0))

  // Each setting goes out as text inside an object with a value field, whereas the PUT route takes
  // the bare values under the same keys. Coin amounts are stored in hundredths and shown in coins;
  // the rate is a plain percentage, so 100 becomes "100.00".
  const shownSettings = () =>
    Object.fromEntries(
      Object.entries({
        daily_bonus_enabled: String(settings.isBonusEnabled),
        daily_bonus_amount: centsText(settings.bonus),
        referral_reward_enabled: String(settings.isReferralEnabled),
        referral_reward_amount: centsText(settings.referral),
        referral_reward_rate_percent: settings.referralRate.toFixed(2),
        ad_reward_amount: centsText(settings.advert),
        max_ads_per_day: String(settings.advertsPerDay),
        free_games_per_day: String(settings.freeGamesPerDay),
      }).map(([key, value]) => [key, { value }]),
    )

  router.get(`${PATH}/settings`, (request, response) => {
    requireStaff(request)
    response.json(shownSettings())
  })

  router.put(`${PATH}/settings`, (request, response) => {
    requireStaff(request)
    const sent = bodyField(request, 'settings')
    if (!isRecord(sent)) return refuse(400, 'There is nothing to save.')
    // A key that was not sent keeps its present value. One that was sent must be a number from 0
    // up to the limit, both included, or the whole request is refused.
    const number = (key: string, otherwise: number, most = 1_000_000): number => {
      if (sent[key] === undefined) return otherwise
      const value = readNumber(sent[key])
      return value !== undefined && value >= 0 && value <= most ? value : refuse(400, `The setting ${key} is not valid.`)
    }
    // Only the text "true" switches a setting on, which is the form in which shownSettings gives
    // it out.
    const flag = (key: string, otherwise: boolean) => (sent[key] === undefined ? otherwise : sent[key] === 'true')
    // Staff send coins and the settings keep hundredths: 0.25 becomes 25. Rounding is needed
    // because 0.29 * 100 gives 28.999999999999996. A setting that was not sent makes the round
    // trip, 25 to 0.25 to 25, unchanged.
    const coins = (key: string, otherwise: number) => Math.round(number(key, otherwise / 100) * 100)
    // The new values are all read before the first one is written, so a refusal halfway leaves the
    // settings untouched. The calendar's schedule is not among them and stays as it is.
    Object.assign(settings, {
      isBonusEnabled: flag('daily_bonus_enabled', settings.isBonusEnabled),
      bonus: coins('daily_bonus_amount', settings.bonus),
      isReferralEnabled: flag('referral_reward_enabled', settings.isReferralEnabled),
      referral: coins('referral_reward_amount', settings.referral),
      referralRate: number('referral_reward_rate_percent', settings.referralRate, 100),
      advert: coins('ad_reward_amount', settings.advert),
      advertsPerDay: Math.trunc(number('max_ads_per_day', settings.advertsPerDay)),
      freeGamesPerDay: Math.trunc(number('free_games_per_day', settings.freeGamesPerDay)),
    })
    // The audit entry keeps what was sent, not the settings that resulted.
    audit(context, request, 'settings_update', { entityType: 'free_play', metadata: sent })
    response.json(shownSettings())
  })

  router.get(`${PATH}/stats`, (request, response) => {
    requireStaff(request)
    // Today means the same day number that daily claims go by, not the last 24 hours.
    const today = claims.filter(({ at }) => dayOf(at) === dayOf(clock.now()))
    const of = (section: string) => today.filter(({ kind }) => kinds[section]?.includes(kind))
    // The three sections cover today, but the total of rewards runs over the whole list of claims.
    // A reward of 0 is also kept as a claim, so it raises a count without raising the sum.
    response.json({
      dailyBonus: { today: { claims: of('daily').length, total: totalOf(of('daily')) } },
      adWatches: { today: { watches: of('ads').length, total: totalOf(of('ads')) } },
      referrals: { today: { count: of('referral').length, total: totalOf(of('referral')) } },
      totals: { allRewardsDistributed: totalOf(claims), activeReferrers: referrerCount(world) },
    })
  })

  // The start of a window reaching back from now. "7" gives seven days; an empty text, a word or
  // "0" gives 30; "-5" is raised to one day.
  const since = (days: string) => clock.now() - Math.max(1, Number(days) || 30) * DAY

  /** What counts as "games" in the leaderboard: stakes and wins in coins. */
  const gameActions = (from: number): Gain[] =>
    ledger.movements
      .filter(({ account, type, at }) => account === 'coins' && (type === 'stake' || type === 'win') && Date.parse(at) >= from)
      .map(({ userId, type, cents }) => ({ userId, cents: type === 'win' ? cents : 0 }))

  router.get(`${PATH}/leaderboard`, (request, response) => {
    requireStaff(request)
    const section = queryText(request, 'section')
    const from = since(queryText(request, 'windowDays'))
    // In the games section a stake counts as an action worth 0 and a win brings its amount, so one
    // stake and one win of 300 make two actions and a total of 300 hundredths.
    const counted: readonly Gain[] =
      section === 'games' ? gameActions(from) : claims.filter(({ kind, at }) => at >= from && kinds[section]?.includes(kind))
    const rows = [...new Set(counted.map(({ userId }) => userId))].map((userId) => {
      const own = counted.filter((claim) => claim.userId === userId)
      // A user id without a record still gets a row, with the id shown as the username.
      const { username = userId, nickname = null } = world.users.get(userId) ?? {}
      const total = totalOf(own)
      return { user_id: userId, username, nickname, activity_count: own.length, total_rewards: total, total_earnings: total }
    })
    // The number of actions decides, and the total only breaks a tie. Totals are text by now, so
    // they are turned back into numbers; compared as text, "9" would beat "10".
    rows.sort(
      (one, other) => other.activity_count - one.activity_count || Number(other.total_rewards) - Number(one.total_rewards),
    )
    // A missing, unreadable or zero limit gives 20 rows, and a negative one gives a single row.
    response.json({ rows: rows.slice(0, Math.max(1, Number(queryText(request, 'limit')) || 20)) })
  })

  router.get(`${PATH}/activity`, (request, response) => {
    requireStaff(request)
    // The claims are sorted as a copy, because payReward goes on appending to the shared list.
    const newest = claims.toSorted((one, other) => other.at - one.at).slice(0, Number(queryText(request, 'limit')) || 50)
    response.json(
      newest.map(({ userId, kind, cents, at }) => ({
        type: kind,
        username: world.users.get(userId)?.username,
        details: words[kind],
        amount: centsText(cents),
        date: isoTime(at),
      })),
    )
  })

  /** Each rewarded view counts as an impression and as a claim. */
  const trackedSince = (from: number) =>
    advertisementsOf(world)
      .toSorted((one, other) => one.sortOrder - other.sortOrder)
      .map((advert) => {
        // A claim paid without an advert id counts for no advert here.
        const views = claims.filter(({ advertId, at }) => advertId === advert.id && at >= from).length
        // The click counter carries no times and cannot be cut to the window, so it is capped: 12
        // clicks against 5 views in the window are shown as 5. This keeps the click-through rate
        // at 100 percent or below.
        return { advert, views, clicks: Math.min(advert.clicks, views) }
      })

  router.get(`${PATH}/ads/campaigns`, (request, response) => {
    requireStaff(request)
    response.json({
      campaigns: trackedSince(since(queryText(request, 'windowDays'))).map(({ advert, views, clicks }) => ({
        id: advert.id,
        title: advert.title,
        title_ar: advert.titleAr,
        type: advert.type,
        asset_url: advert.assetUrl,
        target_url: advert.targetUrl,
        embed_code: advert.embedCode,
        display_duration: advert.displayDuration,
        sort_order: advert.sortOrder,
        is_active: advert.isActive,
        tracked_views: views,
        tracked_clicks: clicks,
        reward_claims: views,
      })),
    })
  })

  router.get(`${PATH}/ads/analytics`, (request, response) => {
    requireStaff(request)
    const tracked = trackedSince(since(queryText(request, 'windowDays')))
    const views = tracked.reduce((sum, advert) => sum + advert.views, 0)
    const clicks = tracked.reduce((sum, advert) => sum + advert.clicks, 0)
    // Without views the division would give NaN, hence the fixed text. With 3 clicks on 8 views
    // the rate is "37.50".
    response.json({ totals: { views, clicks, clickThroughRate: views === 0 ? '0.00' : ((100 * clicks) / views).toFixed(2) } })
  })

  router.get(`${PATH}/top-referrers`, (request, response) => {
    requireStaff(request)
    const rows = referrersOf(world).map((userId) => {
      const { username = userId, nickname = null } = world.users.get(userId) ?? {}
      // Earnings come from paid claims and the count from the invited players, so the two need not
      // move together: a referral at a rate of 0 adds to the count alone.
      const earned = claims.filter((claim) => claim.kind === 'referral' && claim.userId === userId)
      return { userId, username, nickname, referralCount: referredBy(world, userId).length, totalRewards: totalOf(earned) }
    })
    response.json(rows.sort((one, other) => other.referralCount - one.referralCount))
  })

  router.get(`${PATH}/referrals/:userId/details`, (request, response) => {
    requireStaff(request)
    const { userId } = request.params
    if (!world.users.has(userId)) refuse(404, 'There is no such user.')
    // A stored rate of 0 is kept as 0, since only a missing entry falls back to the usual one.
    const commissionRate = commissionsOf(world).get(userId) ?? USUAL_COMMISSION
    // The page counts in coins.
    const inCoins = (dollars: number) => dollars * Number(coinsOf(world).settings.exchangeRate)
    // Deposits are converted to coins before the commission is taken: 200 coins at 5 percent
    // generate 10.00. Earnings are the player's coin wins, with stakes not subtracted.
    const invited = referredBy(world, userId).map((user) => {
      const deposits = inCoins(user.totalDeposited)
      const coins = ledger.movementsOf(user.id, 'coins').filter(({ type }) => type === 'win')
      // The first movement stands for the latest activity, which relies on the ledger listing the
      // newest first. A player without movements falls back to the time of registration.
      const [last] = ledger.movementsOf(user.id)
      return {
        id: user.id,
        username: user.username,
        nickname: user.nickname,
        status: standingOf(world, user.id).status,
        total_deposited: deposits.toFixed(2),
        total_earnings: (coins.reduce((sum, { cents }) => sum + cents, 0) / 100).toFixed(2),
        commission_generated: ((deposits * commissionRate) / 100).toFixed(2),
        last_active_at: last?.at ?? user.createdAt,
      }
    })
    // Adds up the rounded texts of the rows, so the summary agrees with the amounts shown per
    // player.
    const sum = (name: 'total_deposited' | 'total_earnings' | 'commission_generated') =>
      invited.reduce((total, user) => total + Number(user[name]), 0).toFixed(2)
    // The summary covers all invited players, though at most 100 of them are sent.
    response.json({
      affiliate: { commissionRate },
      summary: {
        invitedTotal: invited.length,
        invitedActive: invited.filter(({ status }) => status === 'active').length,
        totalInvitedDeposits: sum('total_deposited'),
        totalInvitedEarnings: sum('total_earnings'),
        totalCommissions: sum('commission_generated'),
      },
      invitedUsers: invited.slice(0, 100),
    })
  })

  router.put(`${PATH}/referrals/:userId/commission`, (request, response) => {
    requireStaff(request)
    const rate = readNumber(bodyField(request, 'commissionRate'))
    if (rate === undefined || rate < 0 || rate > 100) return refuse(400, 'Enter a percentage from 0 to 100.')
    // Commission is worked out on reading, so a new rate also applies to deposits made before it
    // was set.
    commissionsOf(world).set(request.params.userId, rate)
    audit(context, request, 'commission_update', { entityType: 'user', entityId: request.params.userId, metadata: { rate } })
    response.json({ success: true })
  })
}
