/*
 * Keeps the tickets and messages of the support chat and holds the rules for changing them. The
 * routes for players and for staff share the state from supportOf, and new messages go through
 * writeSupportMessage, which masks, stores, sets the ticket's status and notifies the player. Two
 * orders carry meaning: the last ticket inserted for a player is the newest, and messages stand in
 * the order they were written.
 */
import { randomUUID } from 'node:crypto'
import type { PlatformContext } from '../context'
import { masked } from '../chat/chat-rules'
import { supportSeeds } from './seeds'
import type { World } from '../world'
import { worldPart } from '../world-part'

/**
 * A player's message makes it waiting and a staff message active. It is open when new or reopened,
 * and closed only by staff or a seed. lastMessageAt is absent until something is written.
 */
export interface SupportTicket {
  id: string
  userId: string
  status: 'waiting' | 'open' | 'active' | 'closed'
  createdAt: string
  updatedAt: string
  lastMessageAt?: string
}

export interface SupportMessage {
  id: string
  ticketId: string
  senderType: 'user' | 'admin' | 'system'
  content: string
  mediaUrl?: string
  mediaType?: string
  mediaName?: string
  isAutoReply?: boolean
  createdAt: string
  /** By the other side. */
  isRead: boolean
}

export type SupportMessageDraft = Pick<SupportMessage, 'senderType' | 'content'> & Partial<SupportMessage>

export const supportOf = worldPart((world) => {
  const { conversations, ...rules } = supportSeeds()
  const support = {
    tickets: new Map<string, SupportTicket>(),
    messages: [] as SupportMessage[],
    /** Who of the staff has written a message, by its id: players read them as the support's. */
    authors: new Map<string, string>(),
    ...rules,
  }
  for (const { userId, status, minutesAgo, messages } of conversations) {
    const start = world.clock.now() - minutesAgo * 60_000
    const time = (minutes: number) => new Date(start + minutes * 60_000).toISOString()
    // One minute after the last message: a seed that began 4 minutes ago with three messages was
    // last updated 1 minute ago.
    const last = time(messages.length)
    const ticket = { id: randomUUID(), userId, status, createdAt: time(0), updatedAt: last, lastMessageAt: last }
    support.tickets.set(ticket.id, ticket)
    messages.forEach((message, index) => {
      // Past messages count as read, so a new world starts with nothing unread. The seed comes
      // last and may override these defaults.
      support.messages.push({ id: randomUUID(), ticketId: ticket.id, isRead: true, createdAt: time(index), ...message })
    })
  }
  return support
})

/**
 * The array is new but the messages are the stored ones: setting isRead on them lasts, adding to
 * the array does not.
 */
export function messagesOf(world: World, ticketId: string): SupportMessage[] {
  return supportOf(world).messages.filter((message) => message.ticketId === ticketId)
}

function openTicket(world: World, userId: string): SupportTicket {
  const now = new Date(world.clock.now()).toISOString()
  const ticket: SupportTicket = { id: randomUUID(), userId, status: 'open', createdAt: now, updatedAt: now }
  supportOf(world).tickets.set(ticket.id, ticket)
  return ticket
}

/** The player's newest ticket; a closed one until the player writes again. */
export function currentTicket(world: World, userId: string): SupportTicket {
  return [...supportOf(world).tickets.values()].findLast((ticket) => ticket.userId === userId) ?? openTicket(world, userId)
}

/** Where a message to that ticket goes: a closed conversation is followed by the next one. */
export function ticketForMessage(world: World, asked: SupportTicket): SupportTicket {
  // An old page may still name a closed ticket. If the player has a newer one that is not closed,
  // the message goes there; only if the newest is closed too is another opened.
  if (asked.status !== 'closed') return asked
  const latest = currentTicket(world, asked.userId)
  return latest.status === 'closed' ? openTicket(world, asked.userId) : latest
}

export function setTicketStatus(world: World, ticket: SupportTicket, status: SupportTicket['status']): void {
  ticket.status = status
  ticket.updatedAt = new Date(world.clock.now()).toISOString()
}

/** Adds a message to a ticket; what staff write reaches the player's open pages. */
export function writeSupportMessage(
  { world, hub }: Pick<PlatformContext, 'world' | 'hub'>,
  ticket: SupportTicket,
  draft: SupportMessageDraft,
): SupportMessage {
  const createdAt = new Date(world.clock.now()).toISOString()
  const content = draft.senderType === 'user' ? masked(world, draft.content) : draft.content
  // The draft overrides the defaults, and content is repeated at the end so that the masked text
  // replaces the draft's. System messages start as read and so never raise an unread count.
  const message = { id: randomUUID(), ticketId: ticket.id, createdAt, isRead: draft.senderType === 'system', ...draft, content }
  supportOf(world).messages.push(message)
  ticket.lastMessageAt = createdAt
  // A system message passes the present status back, so an automatic reply leaves a waiting ticket
  // waiting, yet updatedAt still moves.
  setTicketStatus(
    world,
    ticket,
    draft.senderType === 'admin' ? 'active' : draft.senderType === 'user' ? 'waiting' : ticket.status,
  )
  if (draft.senderType === 'admin') hub.send(ticket.userId, { type: 'support_message', data: message })
  return message
}
