import type { QueryKey } from '@tanstack/react-query'
import { apiPath } from '@/core/api/api-path'
import { type Change, markChanged } from '@/core/api/changed-reads'
import { queryClient } from '@/core/api/query-client'
import { formatUsd } from '@/core/money/money'
import { coinText } from '@/core/money/project-currency'
import { vibrate } from '@/core/native/vibrate'
import { invitationNews } from '@/core/notifications/accept-invitation'
import { freeMatchPath, isShown, matchAddress } from '@/core/notifications/game-start'
import { isBeingRead } from '@/core/notifications/news-of-players'
import { dropPopupsTo, raisePopup } from '@/core/notifications/popup-notification'
import { noteAnnouncement, presentNotification } from '@/core/notifications/present-notification'
import type { RecentNotifications } from '@/core/notifications/recent-notifications'
import { markRead, refreshNotifications } from '@/core/notifications/refresh-notifications'
import { isMatchRunning } from '@/core/notifications/running-match'
import { showSupportReply, showSystemNotification } from '@/core/notifications/system-notification'
import { readNotification, type UserNotification } from '@/core/notifications/user-notification'
import { followTo, holdsUnsentText, idleTime, isDialogOpen, isWindowInUse } from '@/core/notifications/window-use'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { isRecord, numberOf, readText, recordOf, shownText, textOf } from '@/core/records/read-values'
import { playSound } from '@/core/sound/sound-settings'
import { openSupportChat, supportChat } from '@/core/support/open-support-chat'
import type { I18n } from '@/core/translation/i18n-provider'

/** The player whom a frame reaches, and the page that shows it. */
interface Recipient {
  userId: string
  language: string
  t: I18n['t']
  localized: I18n['localized']
  recent: RecentNotifications
  refreshUser: () => Promise<void>
}

const MATCH_OPENS_AFTER = 800
const LONGEST_EXCERPT = 100

function markStale(...keys: QueryKey[]): void {
  for (const queryKey of keys) void queryClient.invalidateQueries({ queryKey })
}

/** Where a notification leads, and what has changed there. */
const changeBehind: ReadonlyMap<string, Change> = new Map([
  ['/friends', 'friends'],
  ['/complaints', 'complaints'],
  ['/p2p/settings', 'identity'],
])

const isBadgeAward = ({ type, metadata }: UserNotification) => type === 'success' && metadata.event === 'badge_assigned'

function receiveNotification({ data }: Frame, recipient: Recipient): void {
  const notification = readNotification(recordOf(data))
  if (isBeingRead(notification)) return markRead(notification)
  refreshNotifications()
  if (!isRecord(data)) return
  if (notification.type === 'transaction') markChanged('money')
  if (notification.type === 'p2p') markChanged('trading')
  if (notification.link.startsWith('/tournaments')) markChanged('tournaments')
  const change = changeBehind.get(notification.link.replace(/\?.*/, ''))
  if (change) markChanged(change)
  if (isBadgeAward(notification)) {
    markChanged('figures')
    void recipient.refreshUser()
  }
  if (recipient.recent.admit(notification, Date.now())) presentNotification(notification, recipient)
}

/** Also sent when another device has read something. */
function replaceList({ data }: Frame): void {
  if (Array.isArray(data)) queryClient.setQueryData(['/api/notifications'], data)
  refreshNotifications()
}

function followSettings({ event }: Frame): void {
  const type = isRecord(event) ? event.type : undefined
  markChanged('terms')
  if (type === 'config_updated') markStale(['/api/settings/public'])
  if (type === 'game_config_changed') {
    markChanged('games')
    playSound('notification')
    raisePopup({
      type: 'system',
      priority: 'normal',
      title: 'Game settings updated',
      titleAr: 'تم تحديث إعدادات اللعبة',
      message: 'Latest game configuration has been applied',
      messageAr: 'تم تطبيق أحدث إعدادات اللعبة',
    })
  }
  if (type === 'p2p_settings_changed') {
    markChanged('trading')
    playSound('notification')
    raisePopup({
      type: 'p2p',
      priority: 'normal',
      title: 'P2P Settings Updated',
      titleAr: 'تحديث إعدادات P2P',
      message: 'Trading settings have been updated',
      messageAr: 'تم تحديث إعدادات التداول',
    })
  }
}

const isOver = (status: unknown) => status === 'completed' || status === 'cancelled'

const GAMES = ['chess', 'backgammon', 'domino', 'tarneeb', 'baloot', 'languageduel'] as const

/** With the sum that it is about. */
function challengeText({ player1Name, gameType, betAmount, currencyType }: Record<string, unknown>, { t }: Recipient): string {
  const known = GAMES.find((game) => game === gameType)
  const amount = numberOf(betAmount)
  const stake = currencyType === 'project' ? `${coinText(amount, 2)} QDC` : formatUsd(amount)
  return t('challenges.challengedYou', { name: shownText(player1Name), game: known ? t(`${known}.title`) : shownText(gameType), stake })
}

function followChallenge({ eventType, data }: Frame, recipient: Recipient): void {
  const changed = isRecord(data) ? readText(data.id) : undefined
  markChanged('challenges', changed)
  if (changed && isRecord(data) && isOver(data.status)) dropPopupsTo(apiPath`/challenge/${changed}/play`)
  if (eventType !== 'created' || !isRecord(data)) return
  if (data.opponentType !== 'friend' || data.player2Id !== recipient.userId) return
  noteAnnouncement()
  refreshNotifications()
  playSound('challenge')
  raisePopup({
    type: 'challenge',
    priority: 'high',
    title: "You've Been Challenged!",
    titleAr: 'تم تحديك!',
    message: challengeText(data, recipient),
    link: '/challenges',
  })
}

const matchStarted = { type: 'game', priority: 'high', title: 'Game Started!', titleAr: 'بدأت المباراة!' } as const

function announceMatch(link: string, { t }: Recipient): void {
  raisePopup({ ...matchStarted, message: t('challenges.matchBegun'), link, duration: Infinity })
}

/** Whoever waits for an opponent looks at something else meanwhile. */
function callBack(link: string, { t, language }: Recipient): void {
  const message = t('challenges.matchBegun')
  if (document.hidden) showSystemNotification({ ...matchStarted, id: link, message, messageAr: message, link }, language)
}

/** Of all the player's windows only the one before them moves by itself, and only if nothing is lost with its page. */
const mayLeavePage = () => isWindowInUse() && !isMatchRunning() && !isDialogOpen() && !holdsUnsentText()

function openMatch({ payload }: Frame, recipient: Recipient): void {
  const path = matchAddress(payload, recipient.userId)
  if (path === null) return
  playSound('level_up')
  callBack(path, recipient)
  const [, , id] = path.split('/')
  // Whoever waits there already only needs to hear that it has begun.
  if (isShown(path, location)) return void setTimeout(() => markChanged('challenges', id), MATCH_OPENS_AFTER)
  if (!mayLeavePage()) return announceMatch(path, recipient)
  raisePopup({ ...matchStarted, message: 'Redirecting to game...', messageAr: 'جاري الانتقال إلى اللعبة...', duration: 3000 })
  setTimeout(() => {
    if (isShown(path, location)) return
    if (mayLeavePage()) followTo(path)
    else announceMatch(path, recipient)
    // Of two devices the one used last opens the match first, and keeps it.
  }, MATCH_OPENS_AFTER + idleTime() / 40)
}

const MATCHMAKING = '/multiplayer'

/** A match without a stake. The page where players look for one shows it by itself. */
function announceFreeMatch(match: unknown, recipient: Recipient): void {
  markChanged('freeMatches')
  const { id, game } = recordOf(match)
  const matchId = readText(id)
  const path = (matchId && freeMatchPath(matchId, isRecord(game) ? textOf(game.name) : '')) || MATCHMAKING
  callBack(path, recipient)
  if (location.pathname === MATCHMAKING || isShown(path, location)) return
  playSound('level_up')
  announceMatch(path, recipient)
}

function followInvitation({ data }: Frame, recipient: Recipient): void {
  if (location.pathname === MATCHMAKING) return
  markChanged('freeMatches')
  const { title, description: message, action } = invitationNews(data, recipient)
  playSound('challenge')
  raisePopup({ type: 'challenge', priority: 'high', title, message, action, link: MATCHMAKING, duration: 30_000 })
}

function receiveSupportReply({ data }: Frame, { language }: Recipient): void {
  markStale(['/api/support-chat/messages'], ['/api/support-chat/unread'], ['/api/support-chat/ticket'])
  const content = shownText(isRecord(data) ? data.content : '')
  const excerpt = [...content].slice(0, LONGEST_EXCERPT).join('')
  const message = excerpt || 'You have a new support message'
  const messageAr = excerpt || 'لديك رسالة جديدة من الدعم'
  playSound('support')
  if (!supportChat.isOpen) {
    raisePopup({
      type: 'support',
      priority: 'high',
      title: 'Support Reply 💬',
      titleAr: 'رد من الدعم الفني 💬',
      message,
      messageAr,
      onOpen: openSupportChat,
      duration: 8000,
    })
  }
  window.dispatchEvent(new Event('support-chat-new-message'))
  if (language === 'ar') showSupportReply('رد من الدعم الفني', messageAr, language)
  else showSupportReply('Support Reply', message, language)
  vibrate([200, 100, 200])
}

const handlers: Readonly<Record<string, (frame: Frame, recipient: Recipient) => void>> = {
  new_notification: receiveNotification,
  unread_notifications: replaceList,
  system_event: followSettings,
  challenge_update: followChallenge,
  game_start: openMatch,
  match_found: ({ data }, recipient) => announceFreeMatch(data, recipient),
  game_invite: followInvitation,
  invite_response: ({ data }, recipient) => {
    if (isRecord(data) && data.accepted === true) announceFreeMatch(data.match, recipient)
  },
  support_message: receiveSupportReply,
  balance_update: (_frame, { refreshUser }) => {
    markChanged('money')
    void refreshUser()
  },
}

export function followFrame(frame: Frame, recipient: Recipient): void {
  if (Object.hasOwn(handlers, frame.type)) handlers[frame.type]?.(frame, recipient)
}
