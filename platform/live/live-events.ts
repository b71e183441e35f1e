/*
 * Holds the events that can be set off for one user, keyed by the label on their button. An event
 * gets the platform's context and the user's id and mostly hands over to the part that owns the
 * matter, such as chat, support, the ledger or challenges. A few send a frame through the hub
 * instead, and the three about changed settings take no user at all, since they are announced to
 * everybody.
 */
import { randomUUID } from 'node:crypto'
import { announceChange } from '../announce-change'
import { challengesOf } from '../challenges/challenges'
import { roomTroubles } from '../challenges/room-troubles'
import { tableWish } from '../challenges/seeds'
import { sendAndAnnounce } from '../chat/company'
import type { PlatformContext } from '../context'
import { askForFriendship } from '../friends/friend-requests'
import { notify } from '../notifications/notifications'
import { decideOldestConversion } from '../wallet/coins'
import { currentTicket, writeSupportMessage } from '../support/support'
import { settleOldestDispute } from '../trading/disputes'

/**
 * The result is void, so an entry may be a single expression whose value nobody reads.
 */
type LiveEvent = (context: PlatformContext, userId: string) => void

/** What can happen to a player while somebody watches, by the name that the page "/live" shows. */
export const liveEvents: Record<string, LiveEvent> = {
  'Chat message': (context, userId) => {
    // The sender is fixed: u-201 is also the host of the friend's challenge below.
    sendAndAnnounce(context, { senderId: 'u-201', receiverId: userId, content: 'Are you there? The table is free.' })
  },
  'Friend request': (context, userId) => {
    const { world } = context
    const [sender, user] = [world.users.get('u-210'), world.users.get(userId)]
    // Without a record for either side nothing is sent, as happens when the form names an unknown
    // user.
    if (sender && user) askForFriendship(context, sender, user)
  },
  'Support message': (context, userId) => {
    const content = 'Hello! We have looked into it: everything is fine with your account.'
    writeSupportMessage(context, currentTicket(context.world, userId), { senderType: 'admin', content })
  },
  'Deposit approved': (context, userId) => {
    // 2500 cents are the $25.00 of both texts below, so change them together. The money moves
    // first: if the ledger refuses an unknown user, no notice goes out. A fresh reference makes
    // each press a deposit of its own.
    context.ledger.move(userId, 2500, { type: 'deposit', reference: randomUUID() })
    notify(context, userId, {
      type: 'transaction',
      title: 'Deposit approved',
      titleAr: 'تمت الموافقة على الإيداع',
      message: 'Your deposit of $25.00 is on your balance.',
      messageAr: 'أضيف إيداعك بقيمة 25.00 دولارًا إلى رصيدك.',
      link: '/wallet',
    })
  },
  'A waiting conversion is approved': ({ world }, userId) => decideOldestConversion(world, userId, 'completed'),
  'A waiting conversion is refused': ({ world }, userId) => decideOldestConversion(world, userId, 'rejected'),
  'Support settles a trading dispute for you': (context, userId) => settleOldestDispute(context, userId, true),
  'Support settles a trading dispute for the other side': (context, userId) => settleOldestDispute(context, userId, false),
  'Urgent security warning': (context, userId) => {
    // Sends the notice alone; no sign-in attempts are counted or needed for it.
    notify(context, userId, {
      type: 'security',
      priority: 'urgent',
      title: 'Wrong sign-in attempts',
      titleAr: 'محاولات دخول خاطئة',
      message: 'Five wrong passwords in a minute. Change yours under Settings, Security.',
      messageAr: 'خمس كلمات مرور خاطئة في دقيقة. غيّر كلمتك من الإعدادات، قسم الأمان.',
      link: '/settings',
    })
  },
  "A friend's challenge": ({ world }, userId) => {
    const table = { game: 'backgammon', players: ['u-201'], stake: 10, account: 'coins' } as const
    // The table belongs to u-201 and names the user as the one invited, so it is an offer to that
    // player.
    challengesOf(world).create('u-201', tableWish(world, { ...table, opponentType: 'friend', invited: userId }))
  },
  'A match starts': ({ hub }, userId) => {
    // Creates no match: the frame only carries the path to open, with the user as first player.
    hub.send(userId, { type: 'game_start', payload: { redirectUrl: '/game/chess/chess-demo', player1Id: userId } })
  },
  ...roomTroubles,
  'Game settings changed': ({ hub }) => announceChange(hub, 'game_config_changed'),
  'Trading settings changed': ({ hub }) => announceChange(hub, 'p2p_settings_changed'),
  'Public settings changed': ({ hub }) => announceChange(hub, 'config_updated'),
}
