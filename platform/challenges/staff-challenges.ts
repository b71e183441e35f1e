/*
 * Gives staff the figures on challenges, a filtered list in pages, and a way to cancel one. The
 * figures and the list are worked out anew from the stored challenges on each request. Cancelling
 * goes through the challenge store first; the audit entry and the messages to the players follow
 * from the challenge it returns.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { houseRevenue } from '../players/statistics'
import { bodyText, queryText } from '../request-fields'
import { audit } from '../staff/audit'
import { playersOf } from './challenge'
import { challengesOf } from './challenges'
import { challengeReportsOf } from './reports'

export function staffChallenges(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff } = context

  router.get('/api/admin/challenge-stats', (request, response) => {
    requireStaff(request)
    const all = [...challengesOf(world).all.values()]
    const count = (wanted: string) => all.filter(({ status }) => status === wanted).length
    // setUTCHours returns the time in milliseconds, so today starts at midnight UTC, whatever the
    // server's time zone.
    const midnight = new Date(clock.now()).setUTCHours(0, 0, 0, 0)
    // Volume leaves out cancelled challenges and those on other accounts. Two players at 500 cents
    // each add 1000, shown as 10 after the division by 100.
    const inDollars = all.filter(({ account, status }) => account === 'dollars' && status !== 'cancelled')
    response.json({
      total: all.length,
      waiting: count('waiting'),
      active: count('active'),
      totalCommission: houseRevenue(world) / 100,
      totalVolume: inDollars.reduce((sum, challenge) => sum + challenge.stake * playersOf(challenge).length, 0) / 100,
      todayChallenges: all.filter(({ createdAt }) => createdAt >= midnight).length,
      todayCommission: houseRevenue(world, midnight) / 100,
    })
  })

  router.get('/api/admin/challenges', (request, response) => {
    requireStaff(request)
    const [status, gameType] = [queryText(request, 'status'), queryText(request, 'gameType')]
    const isAny = (wanted: string) => wanted === '' || wanted === 'all'
    // A limit of 0 or one that is no number becomes 20, and -5 becomes 1.
    const limit = Math.max(1, Number(queryText(request, 'limit')) || 20)
    const page = Math.max(1, Number(queryText(request, 'page')) || 1)
    // The spread makes a new array, so sorting does not disturb the store.
    const found = [...challengesOf(world).all.values()]
      .filter(
        (challenge) => (isAny(status) || challenge.status === status) && (isAny(gameType) || challenge.gameType === gameType),
      )
      .sort((one, other) => other.createdAt - one.createdAt)
    // Page 2 with a limit of 20 takes entries 20 to 39; the total counts all matches of the
    // filter, not just this page.
    response.json({
      challenges: found.slice((page - 1) * limit, page * limit).map(challengeReportsOf(world).listed),
      total: found.length,
      totalPages: Math.ceil(found.length / limit),
    })
  })

  router.post('/api/admin/challenges/:id/cancel', (request, response) => {
    requireStaff(request)
    // If this throws, nothing is audited and nobody is told.
    const challenge = challengesOf(world).callOff(request.params.id)
    audit(context, request, 'challenge_cancel', {
      entityType: 'challenge',
      entityId: challenge.id,
      reason: bodyText(request, 'reason'),
    })
    for (const userId of playersOf(challenge)) {
      notify(context, userId, {
        title: 'Support has cancelled your challenge',
        titleAr: 'ألغى الدعم تحديك',
        message: 'Your stake is back in your wallet.',
        messageAr: 'عاد مبلغ التحدي إلى محفظتك.',
        link: '/challenges',
      })
    }
    response.json({ success: true })
  })
}
