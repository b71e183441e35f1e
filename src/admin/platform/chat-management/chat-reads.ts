import { queryOptions } from '@tanstack/react-query'
import {
  isRecord,
  numberOf,
  type Read,
  readList,
  readNumber,
  readText,
  recordOf,
  shownText,
  textOf,
} from '@/core/records/read-values'
import type { SupportMessage } from '@/core/support/support-records'

export const CHAT = '/api/admin/chat'
export const SUPPORT = '/api/admin/support-chat'
export const CHAT_SETTINGS = '/api/admin/chat-settings'

export const chatStatsQuery = queryOptions({ queryKey: [`${CHAT}/stats`], refetchInterval: 30_000, select: recordOf })

export const supportStatsQuery = queryOptions({ queryKey: [`${SUPPORT}/stats`], refetchInterval: 30_000, select: recordOf })

export const chatSettingsQuery = queryOptions({
  queryKey: [CHAT_SETTINGS],
  select: (answer: unknown) => {
    const rows = readList(answer, (row) => (isRecord(row) ? ([textOf(row.key), textOf(row.value)] as const) : undefined))
    const values = new Map(rows)
    return {
      isEnabled: values.get('chat_enabled') !== 'false',
      max_message_length: values.get('max_message_length') || '2000',
      chat_rate_limit: values.get('chat_rate_limit') || '5',
    }
  },
})

export const bannedWordsQuery = queryOptions({
  queryKey: [`${CHAT}/banned-words`],
  select: (answer: unknown) => readList(recordOf(answer).words, readText),
})

function readTicket(value: unknown) {
  const row = recordOf(value)
  const ticket = isRecord(row.ticket) ? row.ticket : row
  const user = isRecord(row.ticket) ? recordOf(row.user) : row
  if (!readText(ticket.id)) return undefined
  const time = textOf(ticket.lastMessageAt) || textOf(ticket.updatedAt) || textOf(ticket.createdAt)
  const status = textOf(ticket.status)
  return {
    id: textOf(ticket.id),
    status,
    time,
    userId: textOf(ticket.userId) || textOf(user.id),
    name: textOf(user.nickname) || textOf(user.username) || 'مستخدم',
    contact: textOf(user.email) || textOf(user.id) || textOf(ticket.userId),
    unreadCount: numberOf(row.unreadCount),
    /** The first words of what was written last; automatic replies don't count. */
    lastMessage: shownText(row.lastMessage),
    /** Since when the player waits for an answer; empty for one who doesn't. */
    waitingSince: status === 'waiting' ? textOf(row.waitingSince) || time : '',
  }
}

export type AdminTicket = Read<typeof readTicket>

/** Who waits for an answer stands first, and longest at the top; the others keep the server's order. */
function byWaiting(tickets: readonly AdminTicket[]): AdminTicket[] {
  const waiting = tickets.filter(({ waitingSince }) => waitingSince !== '')
  const others = tickets.filter(({ waitingSince }) => waitingSince === '')
  return [...waiting.toSorted((one, other) => Date.parse(one.waitingSince) - Date.parse(other.waitingSince)), ...others]
}

/** What a change of a ticket makes stale: the lists, the conversations and the counts. */
export const ticketKeys = [[`${SUPPORT}/tickets`], supportStatsQuery.queryKey]

/** All lists of tickets, but none of the open conversations, whose keys begin alike. */
export const isTicketList = ({ queryKey }: { queryKey: readonly unknown[] }): boolean =>
  queryKey[0] === `${SUPPORT}/tickets` && typeof queryKey[1] !== 'string'

export const ticketsQuery = (status: string) =>
  queryOptions({
    queryKey: [`${SUPPORT}/tickets`, { status }],
    refetchInterval: 10_000,
    select: (answer: unknown) => byWaiting(readList(answer, readTicket)),
  })

/** With who of the staff has written it, where the server tells. */
export interface DeskMessage extends SupportMessage {
  senderId: string
  senderName: string
}

function readMessage(value: unknown): DeskMessage | undefined {
  const message = recordOf(value)
  const id = readText(message.id)
  const { senderType, mediaType } = message
  if (!id || (senderType !== 'user' && senderType !== 'admin' && senderType !== 'system')) return undefined
  return {
    id,
    senderType,
    content: textOf(message.content),
    mediaUrl: readText(message.mediaUrl),
    mediaType: mediaType === 'image' || mediaType === 'video' ? mediaType : 'file',
    mediaName: textOf(message.mediaName) || undefined,
    isAutoReply: message.isAutoReply === true,
    createdAt: textOf(message.createdAt),
    senderId: textOf(message.senderId),
    senderName: shownText(message.senderName),
  }
}

export const ticketQuery = (id: string) =>
  queryOptions({
    queryKey: [`${SUPPORT}/tickets`, id, 'messages'],
    refetchInterval: 5000,
    select: (answer: unknown) => {
      const detail = recordOf(answer)
      // Some answers hold the ticket within a ticket.
      const inner = isRecord(recordOf(detail.ticket).ticket) ? recordOf(detail.ticket) : detail
      return { ticket: readTicket({ ticket: inner.ticket, user: inner.user }), messages: readList(detail.messages, readMessage) }
    },
  })

function readAutoReply(value: unknown) {
  const { id, trigger, response, isEnabled } = recordOf(value)
  if (!readText(id)) return undefined
  return { id: textOf(id), trigger: textOf(trigger), response: textOf(response), isEnabled: isEnabled === true }
}

export type AutoReply = Read<typeof readAutoReply>

export const autoRepliesQuery = queryOptions({
  queryKey: [`${SUPPORT}/auto-replies`],
  select: (answer: unknown) => readList(answer, readAutoReply),
})

export const mediaSettingsQuery = queryOptions({
  queryKey: [`${SUPPORT}/media-settings`],
  select: (answer: unknown) => ({
    isEnabled: recordOf(answer).globalEnabled !== false,
    blocked: readList(recordOf(answer).blockedUsers, (user) => {
      const { id, nickname, username } = recordOf(user)
      return { id: textOf(id), name: textOf(nickname) || textOf(username) || textOf(id) }
    }),
  }),
})

export type PaidChatFeatureType = 'media' | 'auto-delete'

export const paidFeatureQuery = (type: PaidChatFeatureType) =>
  queryOptions({
    queryKey: [`${CHAT}/${type}/stats`],
    select: (answer: unknown) => ({
      count: numberOf(recordOf(answer).totalEnabled),
      price: readNumber(recordOf(answer).currentPrice),
      users: readList(recordOf(answer).users, (user) => {
        const { userId, username, grantedBy } = recordOf(user)
        return readText(userId)
          ? { id: textOf(userId), name: textOf(username) || textOf(userId), note: textOf(grantedBy) }
          : undefined
      }),
    }),
  })
