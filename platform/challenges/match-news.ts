/*
 * Tells players about the start and the end of matches they aren't present for, in English and
 * Arabic. One listener on the challenges drives it: a start is looked at again after a delay, an
 * end at once, and in both cases absence is judged at that moment. Titles are put together from
 * the opponent's name and, where money was at stake, from the same payout rules that `payouts`
 * applies.
 */
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { keepNotification, type NotificationDraft, notify } from '../notifications/notifications'
import { ARRIVAL } from './absences'
import { type Challenge, winningSeats } from './challenge'
import { challengesOf } from './challenges'
import { payouts } from './payouts'
import { roomsOf } from './rooms'

const stakeText = (cents: number, { account }: Challenge) => (account === 'coins' ? `${centsText(cents)} QDC` : `$${centsText(cents)}`)

/** What the match came to for one of its players: what the winner is paid, what the loser has lost. */
function resultOf(challenge: Challenge, userId: string, opponent: string): Pick<NotificationDraft, 'title' | 'titleAr'> {
  const { stake, isFriendly, winnerId, winReason, shares } = challenge
  // Draws leave first, because the payout below needs a winner.
  if (winnerId === null) return { title: `A draw against ${opponent}`, titleAr: `تعادل مع ${opponent}` }
  const isPaid = stake > 0 && !isFriendly
  // `payouts` drops shares of zero, so an ordinary loser isn't found here and counts as having got
  // 0 cents.
  const paid = isPaid ? payouts(challenge, winnerId, winReason === 'resignation', shares).find((share) => share.userId === userId) : undefined
  // The isolate characters keep sign and digits in left-to-right order within the Arabic title.
  // Matches without money get an empty text, and the sentence still reads well.
  const sum = (cents: number) => (isPaid ? ` \u2066${stakeText(cents, challenge)}\u2069` : '')
  const cents = paid?.cents ?? 0
  // Winners see the whole payout, their own stake included. Losers see the stake less what came
  // back: 1000 with a refund of 300 is shown as a loss of 700.
  return winningSeats(challenge, winnerId).includes(userId)
    ? { title: `You won${sum(cents)} against ${opponent}`, titleAr: `ربحت${sum(cents)} أمام ${opponent}` }
    : { title: `You lost${sum(stake - cents)} against ${opponent}`, titleAr: `خسرت${sum(stake - cents)} أمام ${opponent}` }
}

/** Notifications for those whose match begins or ends without them. */
export function notifyAbsentPlayers({ world, hub }: PlatformContext): void {
  const challenges = challengesOf(world)
  const rooms = roomsOf(world)
  const missingAt = (challenge: Challenge) =>
    challenges.peopleOf(challenge).filter((userId) => !rooms.isAtTable(challenge, userId))
  /** Next to the player: a partner sits across. */
  const opponentOf = ({ seats }: Challenge, userId: string) =>
    `\u2068${world.nameOf(seats[(seats.indexOf(userId) + 1) % seats.length] ?? '') ?? ''}\u2069`

  /** Open pages have heard of it by themselves. */
  const keepStart = (challenge: Challenge) => {
    // The match may have ended during the delay, and then news of its start would be out of date.
    if (challenge.status !== 'active') return
    for (const userId of missingAt(challenge)) {
      const opponent = opponentOf(challenge, userId)
      keepNotification(world, userId, {
        type: 'challenge',
        priority: 'high',
        title: `Your match against ${opponent} has begun`,
        titleAr: `بدأت مباراتك مع ${opponent}`,
        message: 'While you are away, the platform plays for you.',
        messageAr: 'تلعب المنصة بدلًا منك ما دمت غائبًا.',
        link: `/challenge/${challenge.id}/play`,
      })
    }
  }

  /** Who gives up has seen what it costs. */
  const hasGivenUp = ({ seats, winnerId, winReason }: Challenge, userId: string) =>
    seats.length === 2 && winReason === 'resignation' && userId !== winnerId

  const tellResults = (challenge: Challenge) => {
    for (const userId of missingAt(challenge)) {
      // Holds only for tables of two. At a table for four the result doesn't show which of the
      // losing partners gave up, so both are told.
      if (hasGivenUp(challenge, userId)) continue
      notify({ world, hub }, userId, {
        type: 'challenge',
        priority: 'high',
        ...resultOf(challenge, userId, opponentOf(challenge, userId)),
        message: 'The match ended while you were away.',
        messageAr: 'انتهت المباراة أثناء غيابك.',
        link: `/challenge/${challenge.id}/play`,
      })
    }
  }

  challenges.listen((challenge, event) => {
    // Players get this long to arrive before they count as absent.
    if (event === 'started') world.clock.after(ARRIVAL, () => keepStart(challenge))
    if (event === 'completed') tellResults(challenge)
  })
}
