/*
 * Holds the complaints of a world, newest first, starting from the seeds. Seeds state their age in
 * hours, and ticket numbers, times and deadlines are worked out from that and from the world's
 * clock. New complaints go to the front of the same list, messages to the end of their complaint.
 * Neither function checks its input, so callers do that first.
 */
import { randomUUID } from 'node:crypto'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { notify } from '../notifications/notifications'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { complaintSeeds } from './seeds'

export const STATUSES = ['open', 'assigned', 'in_progress', 'escalated', 'resolved', 'closed']
export const CATEGORIES = ['financial', 'technical', 'account', 'game', 'other']

const HOUR = 3_600_000
const MINUTE = 60_000
/** Hours until support has to have solved it, by priority. */
export const SOLVED_WITHIN: Record<string, number> = { low: 72, medium: 48, high: 24, urgent: 4 }

interface ComplaintMessage {
  id: string
  senderId: string
  message: string
  createdAt: string
}

export interface Complaint {
  id: string
  userId: string
  ticketNumber: string
  subject: string
  description: string
  category: string
  priority: string
  status: string
  createdAt: string
  /**
   * Missing on seeds that are already resolved or closed.
   */
  slaDeadline?: string
  messages: ComplaintMessage[]
}

type Draft = Pick<Complaint, 'subject' | 'description' | 'category' | 'priority'>

const isOver = ({ status }: Pick<Complaint, 'status'>) => status === 'resolved' || status === 'closed'

/** Newest first. */
export const complaintsOf = worldPart((world): Complaint[] =>
  complaintSeeds.map(({ hoursAgo, messages, ...seed }, index) => {
    // Messages follow 18 minutes apart, so a fourth one comes 72 minutes after filing. Ticket
    // numbers fall with age: 10480 for the first seed, 10479 for the second.
    const filedAt = world.clock.now() - hoursAgo * HOUR
    return {
      ...seed,
      ticketNumber: `CMP-${10_480 - index}`,
      createdAt: isoTime(filedAt),
      slaDeadline: isOver(seed) ? undefined : isoTime(filedAt + (SOLVED_WITHIN[seed.priority] ?? 48) * HOUR),
      messages: messages.map(([senderId, message], place) => ({
        id: `${seed.id}-${place + 1}`,
        senderId,
        message,
        createdAt: isoTime(filedAt + (place + 1) * 18 * MINUTE),
      })),
    }
  }),
)

/**
 * A new list, but of the same complaint objects.
 */
export const openComplaintsOf = (world: World) => complaintsOf(world).filter((complaint) => !isOver(complaint))

export const isSupport = ({ role }: UserRecord) => role === 'admin' || role === 'agent'

export function fileComplaint({ world }: PlatformContext, userId: string, draft: Draft): Complaint {
  // The ticket number is taken from the length before the new complaint is added: with seven seeds
  // the first is 10481 + 7 - 7 = 10481, the next 10482. This relies on complaints staying in the
  // list.
  const complaints = complaintsOf(world)
  const now = world.clock.now()
  const complaint: Complaint = {
    id: randomUUID(),
    userId,
    ticketNumber: `CMP-${10_481 + complaints.length - complaintSeeds.length}`,
    ...draft,
    status: 'open',
    createdAt: isoTime(now),
    slaDeadline: isoTime(now + (SOLVED_WITHIN[draft.priority] ?? 48) * HOUR),
    messages: [],
  }
  // At the front, to keep the newest first.
  complaints.unshift(complaint)
  return complaint
}

/** A message from the other side is announced to whoever filed the complaint. */
export function writeToComplaint(context: PlatformContext, complaint: Complaint, senderId: string, message: string): void {
  const createdAt = isoTime(context.world.clock.now())
  // The last element has to be the latest message, since the automatic answer compares it to see
  // whether anybody wrote meanwhile.
  complaint.messages.push({ id: randomUUID(), senderId, message, createdAt })
  if (senderId === complaint.userId) return
  notify(context, complaint.userId, {
    type: 'system',
    title: `Support answered ${complaint.ticketNumber}`,
    titleAr: `رد الدعم على ${complaint.ticketNumber}`,
    message,
    link: '/complaints',
  })
}
