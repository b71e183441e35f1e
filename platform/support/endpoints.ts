/*
 * Serves the player's side of support: the contact list, the current conversation, its messages,
 * the unread count and the sending of a message. A sent message is checked, placed in a ticket
 * that is not closed, stored, announced to staff, perhaps answered by an automatic reply, and
 * followed by a delayed staff answer. Tickets and messages sit in the state that supportOf keeps
 * for the world and that the staff routes change too. The player's message has to be stored before
 * the automatic reply is chosen, because that choice counts stored messages.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { isArabic } from '../is-arabic'
import { bodyText } from '../request-fields'
import { alertStaff } from '../staff/alerts'
import { currentTicket, messagesOf, type SupportMessage, supportOf, type SupportTicket, ticketForMessage, writeSupportMessage } from './support'

const STAFF_TAKES = 4000
/**
 * Measured after trimming: 2000 characters pass, 2001 are refused.
 */
const LONGEST_MESSAGE = 2000

/** The first message of a conversation is welcomed, unless another reply knows more. */
function autoReplyTo({ world }: PlatformContext, ticketId: string, content: string): string | undefined {
  const said = content.toLowerCase()
  const replies = supportOf(world).autoReplies.filter(({ isEnabled }) => isEnabled)
  // The player's message is stored by now, so a count of 1 means it opened the conversation.
  const isFirst = messagesOf(world, ticketId).length === 1
  // A trigger found anywhere in the message, in upper or lower case, wins over the greeting: a
  // first message with "withdraw" gets that reply, while "Good morning" falls through to the one
  // triggered by "welcome".
  const reply =
    replies.find(({ trigger }) => said.includes(trigger.toLowerCase())) ??
    replies.find(({ trigger }) => isFirst && trigger.toLowerCase() === 'welcome')
  // A message in Arabic gets response; any other gets responseAr, or response where that is
  // absent.
  return isArabic(content) ? reply?.response : (reply?.responseAr ?? reply?.response)
}

function staffAnswer({ content, mediaUrl }: SupportMessage): string {
  if (isArabic(content)) return mediaUrl ? 'شكرًا على الملف. نراجعه الآن.' : 'شكرًا لرسالتك. نراجع الأمر الآن.'
  return mediaUrl ? 'Thank you, that helps. I am looking at it now.' : 'Thanks for writing. I am checking this for you.'
}

/** Somebody answers after a few seconds, unless a real member of staff was faster. */
function answerLater(context: PlatformContext, ticket: SupportTicket, message: SupportMessage): void {
  // The conditions are tested when the time is up, not when the answer is planned. The stored
  // object itself is compared, so of two quick messages only the later one is answered. System
  // messages are passed over, or an automatic reply would cancel the answer.
  const answer = () => {
    const last = messagesOf(context.world, ticket.id).findLast(({ senderType }) => senderType !== 'system')
    if (last !== message || ticket.status === 'closed' || context.isStaffHere()) return
    writeSupportMessage(context, ticket, { senderType: 'admin', content: staffAnswer(message) })
  }
  context.clock.after(STAFF_TAKES, answer)
}

export function support(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context

  // Reads media at each call, because unblocking a user replaces the blockedUsers array.
  const mayAttach = (userId: string) => {
    const { globalEnabled, blockedUsers } = supportOf(world).media
    return globalEnabled && !blockedUsers.includes(userId)
  }
  // Somebody else's ticket gets the same 404 as one that does not exist.
  const ownTicket = (userId: string, ticketId: string): SupportTicket => {
    const ticket = supportOf(world).tickets.get(ticketId)
    return ticket?.userId === userId ? ticket : refuse(404, 'There is no such conversation.')
  }

  router.get('/api/support/contacts', (_request, response) => {
    response.json(supportOf(world).contacts.toSorted((one, other) => one.displayOrder - other.displayOrder))
  })

  router.get('/api/support-chat/ticket', (request, response) => {
    // This read can write: a player without a ticket gets an open one.
    response.json(currentTicket(world, requireUser(request).id))
  })

  router.get('/api/support-chat/messages/:ticketId', (request, response) => {
    const ticket = ownTicket(requireUser(request).id, request.params.ticketId)
    const messages = messagesOf(world, ticket.id)
    for (const message of messages) if (message.senderType !== 'user') message.isRead = true
    response.json({ messages })
  })

  router.get('/api/support-chat/unread', (request, response) => {
    const { id } = requireUser(request)
    const own = [...supportOf(world).tickets.values()].filter(({ userId }) => userId === id)
    const waiting = own.flatMap((ticket) => messagesOf(world, ticket.id))
    response.json({ unread: waiting.filter(({ senderType, isRead }) => senderType === 'admin' && !isRead).length })
  })

  router.get('/api/support-chat/media-enabled', (request, response) => {
    response.json({ enabled: mayAttach(requireUser(request).id) })
  })

  router.post('/api/support-chat/messages', (request, response) => {
    const { id, username } = requireUser(request)
    const asked = ownTicket(id, bodyText(request, 'ticketId'))
    const content = bodyText(request, 'content').trim()
    const mediaUrl = bodyText(request, 'mediaUrl') || undefined
    if (content === '' || content.length > LONGEST_MESSAGE) return refuse(400, 'This message cannot be sent.')
    if (mediaUrl !== undefined && !mayAttach(id)) return refuse(403, 'Files are switched off.')

    // Comes after the checks, since it may open a ticket and a refused message should not leave an
    // empty one behind. The message can thus land in another ticket than the one asked for.
    const ticket = ticketForMessage(world, asked)
    const mediaType = bodyText(request, 'mediaType') || undefined
    const mediaName = bodyText(request, 'mediaName') || undefined
    const message = writeSupportMessage(context, ticket, { senderType: 'user', content, mediaUrl, mediaType, mediaName })
    // The staff routes end this alert by the same deepLink and ticket id, so both sides must keep
    // them equal.
    alertStaff(context, {
      title: 'New support message',
      message: `${username}: ${content.slice(0, 120)}`,
      deepLink: '/admin/chat-management',
      entityType: 'support_ticket',
      entityId: ticket.id,
      type: 'support_message',
    })
    const reply = autoReplyTo(context, ticket.id, content)
    if (reply !== undefined) writeSupportMessage(context, ticket, { senderType: 'system', isAutoReply: true, content: reply })
    answerLater(context, ticket, message)
    response.json({ message })
  })
}
