import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { isRecord, type Read, readList, textOf, withId } from '@/core/records/read-values'
import { dateIn } from '@/core/translation/format-date'

export const CATEGORIES = ['financial', 'technical', 'account', 'game', 'other'] as const
export const PRIORITIES = ['low', 'medium', 'high', 'urgent'] as const
export const STATUSES = ['open', 'assigned', 'in_progress', 'escalated', 'resolved', 'closed'] as const

export type Complaint = Read<typeof readComplaint>

export type ComplaintMessage = Read<typeof readMessage>

export interface ComplaintDetail extends Complaint {
  slaDeadline: string
  messages: ComplaintMessage[]
}

const readComplaint = withId((complaint, id) => ({
  id,
  /** The number by which people speak of the complaint. */
  ticketNumber: textOf(complaint.ticketNumber),
  subject: textOf(complaint.subject),
  description: textOf(complaint.description),
  priority: textOf(complaint.priority),
  status: textOf(complaint.status),
  createdAt: textOf(complaint.createdAt),
}))

const readMessage = withId((entry, id) => ({
  id,
  senderId: textOf(entry.senderId),
  message: textOf(entry.message),
  createdAt: textOf(entry.createdAt),
}))

function readDetail(answer: unknown): ComplaintDetail | null {
  const complaint = readComplaint(answer)
  if (!isRecord(answer) || complaint === undefined) return null
  return { ...complaint, slaDeadline: textOf(answer.slaDeadline), messages: readList(answer.messages, readMessage) }
}

export const complaintsQuery = queryOptions({
  queryKey: ['/api/complaints'],
  select: (answer: unknown) => readList(answer, readComplaint),
})

export const complaintQuery = (id: string) => queryOptions({ queryKey: ['/api/complaints', id], select: readDetail })

/** In the device's own way of writing dates. */
export const deviceDate = (text: string, withTime = false): string => dateIn(undefined, text, withTime ? {} : undefined)

namesReadsOf('complaints', ['/api/complaints'])
