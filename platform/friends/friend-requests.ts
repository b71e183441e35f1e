/*
 * Carries a friend request from asking to its answer. A request is an id in the asker's own set,
 * and accepting it turns it into a follow each way and tells the asker. Asking runs through the
 * refusals first, then the crossed and repeated requests, and only then stores and announces a new
 * one.
 */
import { isSeededPerson } from '../chat/company'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import { refuse } from '../refusal'
import { shownName, type UserRecord } from '../user-record'
import { befriend, dropRequests, friendsOf, requestsOf } from './relations'

const ANSWERS = 4000

/** Somebody becomes a friend: of the one who asked, and the other way round. */
export function acceptRequest(context: PlatformContext, user: UserRecord, sender: UserRecord): void {
  befriend(context.world, user.id, sender.id)
  notify(context, sender.id, {
    type: 'success',
    title: 'Friend request accepted',
    titleAr: 'تم قبول طلب الصداقة',
    message: `You are friends with ${shownName(user)} now.`,
    messageAr: `أصبحت صديقًا لـ ${shownName(user)}.`,
    link: '/friends',
  })
}

export function askForFriendship(context: PlatformContext, user: UserRecord, other: UserRecord): void {
  const { world, clock } = context
  if (other === user) refuse(400, 'This is your own account.')
  if (user.blockedUsers.includes(other.id)) refuse(409, 'You have blocked this player.')
  if (other.blockedUsers.includes(user.id)) refuse(403, 'This player takes no requests from you.')
  // Only follows in both directions count here, so following somebody one way does not prevent a
  // request.
  if (friendsOf(world, user.id).includes(other.id)) refuse(409, 'You are friends already.')
  // Who asks somebody that has asked already says yes.
  if (requestsOf(world, other.id).has(user.id)) return acceptRequest(context, user, other)
  // Asking again changes nothing: no second notification and no second delayed answer.
  if (requestsOf(world, user.id).has(other.id)) return
  requestsOf(world, user.id).add(other.id)
  notify(context, other.id, {
    type: 'system',
    title: 'New friend request',
    titleAr: 'طلب صداقة جديد',
    message: `You have a request from ${shownName(user)}.`,
    messageAr: `يريد ${shownName(user)} أن يصبح صديقك.`,
    link: '/friends?tab=requests',
  })
  // The platform's own people say yes while they are online, and leave others waiting.
  if (!isSeededPerson(other.id) || !other.isOnline) return
  clock.after(ANSWERS, () => {
    // Looked up again because the request may have been withdrawn, answered or ended by a block
    // during the wait. The roles swap here: the one who was asked accepts.
    if (requestsOf(world, user.id).has(other.id)) acceptRequest(context, other, user)
  })
}

/**
 * The one who asked is not notified.
 */
export function rejectRequest({ world }: PlatformContext, user: UserRecord, sender: UserRecord): void {
  dropRequests(world, user.id, sender.id)
}
