import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { isRecord, readList, readText, textOf } from '@/core/records/read-values'
import { dateIn } from '@/core/translation/format-date'

export const CATEGORIES = ['financial', 'technical', 'account', 'game', 'other'] as const
export const PRIORITIES = ['low', 'medium', 'high', 'urgent'] as const
export const STATUSES = ['open', 'assigned', 'in_progress', 'escalated', 'resolved', 'closed'] as const

export interface Complaint {
  id: string
  /** How the complaint is called. */
  ticketNumber: string
  subject: string
  description: string
  priority: string
  status: string
  createdAt: string
}

export interface ComplaintMessage {
  id: string
  senderId: string
  message: string
  createdAt: string
}

export interface ComplaintDetail extends Complaint {
  slaDeadline: string
  messages: ComplaintMessage[]
}

function readComplaint(entry: unknown): Complaint | undefined {
  const id = isRecord(entry) ? readText(entry.id) : undefined
  if (!isRecord(entry) || !id) return undefined
  return {
    id,
    ticketNumber: textOf(entry.ticketNumber),
    subject: textOf(entry.subject),
    description: textOf(entry.description),
    priority: textOf(entry.priority),
    status: textOf(entry.status),
    createdAt: textOf(entry.createdAt),
  }
}

function readMessage(entry: unknown): ComplaintMessage | undefined {
  const id = isRecord(entry) ? readText(entry.id) : undefined
  if (!isRecord(entry) || id === undefined) return undefined
  return { id, senderId: textOf(entry.senderId), message: textOf(entry.message), createdAt: textOf(entry.createdAt) }
}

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
