/*
 * Serves players their daily rewards, the page of free games, the advertisements and their
 * referrals. The reading routes put together what a player has collected with the current
 * settings, while the claiming routes hand the player's id to the reward functions and answer with
 * what those return. Amounts are kept in cents but leave in two forms: as text for the calendar
 * and referrals, as plain numbers for the free games page.
 */
import type { Router } from 'express'
import { externalGamesOf, openGames } from '../catalogue/external-games'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { sessionsOf } from '../external-games/game-sessions'
import { bodyField } from '../request-fields'
import { advertisementsOf, shownAdvertisements } from './advertisements'
import { checkInToday, dayOf } from './check-in'
import { referredBy } from './referrals'
import { advertsToday, claimDaily, collectedBy, referralReward, rewardAdvert, rewardsOf } from './rewards'

export function rewards(router: Router, { world, clock, requireUser }: PlatformContext): void {
  // Taken once, when the routes are registered. Later changes are seen here only if they are made
  // on this same object, not by putting another in its place.
  const { settings } = rewardsOf(world)
  // A function, so that the day moves on while the server runs.
  const today = () => dayOf(clock.now())

  router.get('/api/daily-rewards/status', (request, response) => {
    const { calendar, earned } = collectedBy(world, requireUser(request).id)
    const status = checkInToday(calendar, today())
    // Days count from 1 and the schedule from 0, so the amount for day 3 is schedule[2]. A day
    // beyond the schedule shows 0.
    response.json({
      ...status,
      schedule: settings.schedule.map((cents, index) => ({ day: index + 1, amount: centsText(cents) })),
      totalEarned: centsText(earned.calendar),
      nextRewardAmount: centsText(settings.schedule[status.nextDay - 1] ?? 0),
    })
  })

  router.post('/api/daily-rewards/claim', (request, response) => {
    response.json(claimDaily(world, requireUser(request).id, 'calendar'))
  })

  router.get('/api/free/rewards', (request, response) => {
    const { id } = requireUser(request)
    const { bonus, earned } = collectedBy(world, id)
    // The bonus has its own claims and streak, apart from those of the calendar.
    const { claimedToday, currentStreak, nextDay } = checkInToday(bonus, today())
    const freeGames = openGames(externalGamesOf(world)).filter(({ isFreeToPlay }) => isFreeToPlay)
    // Counts sessions and not games: opening one free game three times today makes 3. Days change
    // at midnight UTC, as dayOf divides the epoch time.
    const played = [...sessionsOf(world).values()].filter(
      ({ userId, gameId, startedAt }) =>
        userId === id && dayOf(startedAt) === today() && freeGames.some((game) => game.id === gameId),
    )
    // Cents become plain numbers here, so 250 is sent as 2.5.
    response.json({
      dailyBonus: { enabled: settings.isBonusEnabled, claimed: claimedToday, amount: settings.bonus / 100, streak: currentStreak, nextDay },
      adsWatched: advertsToday(world, id),
      maxAdsPerDay: settings.advertsPerDay,
      adReward: settings.advert / 100,
      totalAdEarnings: earned.advert / 100,
      referrals: referredBy(world, id).length,
      referralReward: referralReward(world) / 100,
      totalReferralEarnings: earned.referral / 100,
      totalDailyEarnings: earned.bonus / 100,
      freeGames: freeGames.map(({ id: game, nameEn }) => ({ id: game, name: nameEn })),
      freePlayLimit: settings.freeGamesPerDay,
      todayGamesPlayed: played.length,
    })
  })

  router.post('/api/free/claim-daily', (request, response) => {
    response.json(claimDaily(world, requireUser(request).id, 'bonus'))
  })

  router.post('/api/free/watch-ad', (request, response) => {
    response.json(rewardAdvert(world, requireUser(request).id, bodyField(request, 'adId')))
  })

  router.get('/api/advertisements', (_request, response) => {
    // JSON leaves out undefined fields, so the clicks do not reach players. This route asks for no
    // signed-in user.
    response.json(shownAdvertisements(advertisementsOf(world)).map((advert) => ({ ...advert, clicks: undefined })))
  })

  router.get('/api/me/referrals', (request, response) => {
    const { id } = requireUser(request)
    const friends = referredBy(world, id)
    // The earnings are the sum collected so far, not friends times the current reward, so a new
    // reward does not alter what was earned before.
    response.json({
      referralCount: friends.length,
      referrals: friends.map(({ username, nickname, createdAt }) => ({ username, nickname, createdAt })),
      reward: { enabled: settings.isReferralEnabled, rewardPerReferral: centsText(referralReward(world)) },
      earnings: { totalRewards: centsText(collectedBy(world, id).earned.referral) },
    })
  })
}
