/*
 * Listens to the events of challenges and passes each on as a frame: to everybody for a public
 * challenge, otherwise to its players and the invited friend. An invitation is also kept as a
 * notification, and a start sends the players to the match.
 */
import type { PlatformContext } from '../context'
import { keepNotification } from '../notifications/notifications'
import { type Challenge, playersOf } from './challenge'
import { challengesOf } from './challenges'
import { challengeReportsOf } from './reports'

/** Tells the clients what happens to challenges; those that aren't public only the people whom they concern. */
export function announceChallenges({ world, hub }: PlatformContext): void {
  const reports = challengeReportsOf(world)
  // The set keeps an invited friend who has already taken a seat from getting the frame twice; the
  // filter drops the empty text that stands for no invitation.
  const concerned = (challenge: Challenge) => new Set([...playersOf(challenge), challenge.invited ?? ''].filter(Boolean))

  /** For the list of notifications alone: clients show the invitation when the frame below arrives. */
  const keepInvitation = (userId: string, { player1Name, betAmount, currencyType }: ReturnType<typeof reports.listed>) => {
    const stake = currencyType === 'project' ? `${betAmount} QDC` : `$${betAmount}`
    keepNotification(world, userId, {
      type: 'challenge',
      priority: 'high',
      title: `${player1Name} challenges you`,
      titleAr: `${player1Name} يتحداك`,
      message: `The stake is ${stake}.`,
      messageAr: `مبلغ التحدي \u2066${stake}\u2069.`,
      link: '/challenges',
    })
  }

  challengesOf(world).listen((challenge, eventType) => {
    const frame = { type: 'challenge_update', eventType, data: reports.listed(challenge) }
    if (eventType === 'created' && challenge.invited !== null) keepInvitation(challenge.invited, frame.data)
    if (challenge.visibility === 'public') hub.broadcast(frame)
    else for (const userId of concerned(challenge)) hub.send(userId, frame)
    if (eventType !== 'started') return
    const { player1Id, player2Id, player3Id, player4Id } = frame.data
    const payload = { redirectUrl: `/challenge/${challenge.id}/play`, player1Id, player2Id, player3Id, player4Id }
    // Goes to seated players alone, after the update; viewers of a public challenge aren't
    // redirected.
    for (const userId of playersOf(challenge)) hub.send(userId, { type: 'game_start', payload })
  })
}
