/*
 * Gives staff their view of the support conversations: figures, a sorted list, the messages of one
 * ticket, and the actions reply, close and reopen. Each action checks the ticket's status first,
 * then writes a message through writeSupportMessage, tells the other consoles and leaves an audit
 * entry. The author of a reply is kept apart from the message in authors and added only to what
 * staff receive. Reading a conversation has an effect too, since it marks the player's messages as
 * read.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText, queryText } from '../request-fields'
import { endAlerts } from '../staff/alerts'
import { audit } from '../staff/audit'
import {
  messagesOf,
  setTicketStatus,
  type SupportMessage,
  supportOf,
  type SupportTicket,
  writeSupportMessage,
} from './support'

const PATH = '/api/admin/support-chat'

export function staffTickets(router: Router, context: PlatformContext): void {
  const { world, hub, clock, requireStaff, refuse } = context
  const { tickets, authors } = supportOf(world)
  const found = (request: Request<{ id: string }>): SupportTicket =>
    tickets.get(request.params.id) ?? refuse(404, 'There is no such conversation.')
  const unreadIn = (ticket: SupportTicket) =>
    messagesOf(world, ticket.id).filter(({ senderType, isRead }) => senderType === 'user' && !isRead).length
  /** What was said last, and since when nobody has answered it. */
  const stateOf = (ticket: SupportTicket) => {
    const said = messagesOf(world, ticket.id).filter(({ senderType }) => senderType !== 'system')
    // Takes what follows the last staff message. For user, admin, user, user the index is 1, the
    // slice starts at 2, and waitingSince is the time of the third message. Without a staff
    // message the index is -1 and the slice starts at 0, so the wait counts from the first
    // message; after a staff message at the end there is no wait.
    const unanswered = said.slice(said.findLastIndex(({ senderType }) => senderType === 'admin') + 1)
    return { lastMessage: said.at(-1)?.content.slice(0, 120), waitingSince: unanswered[0]?.createdAt }
  }
  // A ticket nobody has written in has no lastMessageAt. These are ISO strings in UTC, so
  // comparing them as text puts them in order of time.
  const timeOf = ({ lastMessageAt, updatedAt }: SupportTicket) => lastMessageAt ?? updatedAt
  const person = ({ userId }: SupportTicket) => {
    // Picks the fields by name, so nothing else of the user's record is sent. For an unknown user
    // they are all undefined.
    const { id, username, nickname, email, profilePicture } = world.users.get(userId) ?? {}
    return { id, username, nickname, email, profilePicture }
  }

  // Returns a copy when there is an author, because players are served the stored object and would
  // otherwise see the name. Messages without an entry in authors, such as seeded and automatic
  // ones, pass unchanged.
  const signed = (message: SupportMessage) => {
    const author = world.staff.get(authors.get(message.id) ?? '')
    return author === undefined ? message : { ...message, senderId: author.id, senderName: author.name }
  }
  /** Colleagues see at once what one of them has done. */
  const tellStaff = (message: SupportMessage) => hub.sendToStaff({ type: 'support_message', data: signed(message) })

  router.get(`${PATH}/stats`, (request, response) => {
    requireStaff(request)
    const all = [...tickets.values()]
    const count = (...wanted: string[]) => all.filter(({ status }) => wanted.includes(status)).length
    // The day is that of UTC, as in createdAt, so comparing the first ten characters is enough.
    const day = new Date(clock.now()).toISOString().slice(0, 10)
    response.json({
      waiting: count('waiting'),
      active: count('active'),
      todayTickets: all.filter(({ createdAt }) => createdAt.startsWith(day)).length,
      closed: count('closed'),
      unreadFromUsers: all.reduce((sum, ticket) => sum + unreadIn(ticket), 0),
    })
  })

  router.get(`${PATH}/tickets`, (request, response) => {
    requireStaff(request)
    const wanted = queryText(request, 'status')
    const listed = [...tickets.values()]
      .filter(({ status }) => wanted === '' || wanted === 'all' || status === wanted)
      .sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
    response.json(
      listed.map((ticket) => ({ ticket, user: person(ticket), unreadCount: unreadIn(ticket), ...stateOf(ticket) })),
    )
  })

  router.get(`${PATH}/tickets/:id/messages`, (request, response) => {
    requireStaff(request)
    const ticket = found(request)
    const messages = messagesOf(world, ticket.id)
    // Changes the stored messages, so the unread counts fall for all staff, not just for the one
    // reading.
    for (const message of messages) if (message.senderType === 'user') message.isRead = true
    response.json({ ticket, user: person(ticket), messages: messages.map(signed) })
  })

  router.post(`${PATH}/tickets/:id/reply`, (request, response) => {
    const author = requireStaff(request)
    const ticket = found(request)
    const content = bodyText(request, 'content').trim()
    // Has to come before the write, since a staff message sets the status to active and would
    // reopen the ticket silently.
    if (ticket.status === 'closed') refuse(409, 'This conversation is closed.')
    if (content === '') refuse(400, 'There is nothing to send.')
    const [mediaUrl, mediaType, mediaName] = ['mediaUrl', 'mediaType', 'mediaName'].map(
      (name) => bodyText(request, name) || undefined,
    )
    // This also sends the reply to the player's pages, so no separate send is needed here.
    const message = writeSupportMessage(context, ticket, { senderType: 'admin', content, mediaUrl, mediaType, mediaName })
    // Must precede tellStaff and the response, as both look the author up to sign the message.
    authors.set(message.id, author.id)
    tellStaff(message)
    endAlerts(world, '/admin/chat-management', ticket.id)
    audit(context, request, 'support_reply', { entityType: 'support_ticket', entityId: ticket.id })
    response.json({ message: signed(message) })
  })

  /** The player's open panel hears of it, or it would go on as before. */
  const move = (ticket: SupportTicket, status: SupportTicket['status'], content: string): void => {
    // A system message leaves the status alone and is not sent to the player by
    // writeSupportMessage. That is why the status is set and the message sent in separate steps
    // below.
    const message = writeSupportMessage(context, ticket, { senderType: 'system', content })
    setTicketStatus(world, ticket, status)
    hub.send(ticket.userId, { type: 'support_message', data: message })
    tellStaff(message)
  }

  router.put(`${PATH}/tickets/:id/close`, (request, response) => {
    requireStaff(request)
    const ticket = found(request)
    if (ticket.status === 'closed') refuse(409, 'This conversation is closed already.')
    move(ticket, 'closed', 'Support has closed this conversation. · أغلق الدعم هذه المحادثة.')
    endAlerts(world, '/admin/chat-management', ticket.id)
    audit(context, request, 'support_close', { entityType: 'support_ticket', entityId: ticket.id })
    response.json({ success: true })
  })

  router.put(`${PATH}/tickets/:id/reopen`, (request, response) => {
    requireStaff(request)
    const ticket = found(request)
    if (ticket.status !== 'closed') refuse(409, 'This conversation is open.')
    // A Map keeps the order of insertion, so the last match is the player's newest ticket. An
    // older one may not be reopened, because the player's page is always given the newest and
    // would not show it.
    const newest = [...tickets.values()].findLast(({ userId }) => userId === ticket.userId)
    if (newest !== ticket) refuse(409, 'The player has a newer conversation. Answer there.')
    move(ticket, 'open', 'Support has opened this conversation again. · أعاد الدعم فتح هذه المحادثة.')
    audit(context, request, 'support_reopen', { entityType: 'support_ticket', entityId: ticket.id })
    response.json({ success: true })
  })
}
