import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readText, textOf } from '@/core/records/read-values'
import type { StatusLooks } from '@/core/parts/status-badge'

export const ANNOUNCEMENTS = '/api/admin/announcements'

export const targets = {
  all: { label: 'admin.announcements.targetAll', variant: 'outline' },
  players: { label: 'admin.announcements.targetPlayers', variant: 'outline' },
  agents: { label: 'admin.announcements.targetAgents', variant: 'outline' },
  affiliates: { label: 'admin.announcements.targetAffiliates', variant: 'outline' },
  vip: { label: 'admin.announcements.targetVip', variant: 'outline' },
} as const satisfies StatusLooks

export const priorities = {
  low: 'admin.announcements.priorityLow',
  normal: 'admin.announcements.priorityNormal',
  high: 'admin.announcements.priorityHigh',
  urgent: 'admin.announcements.priorityUrgent',
} as const

export const newAnnouncement = {
  title: '',
  titleAr: '',
  content: '',
  contentAr: '',
  target: 'all',
  priority: 'normal',
  isPinned: false,
  /** As a date and time of this device; empty for none. */
  expiresAt: '',
}
export type AnnouncementForm = typeof newAnnouncement

function localTime(instant: string): string {
  const date = new Date(instant)
  if (instant === '' || Number.isNaN(date.getTime())) return ''
  const two = (part: number) => String(part).padStart(2, '0')
  const day = `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
  return `${day}T${two(date.getHours())}:${two(date.getMinutes())}`
}

/** The expiry goes out as an instant, so that a save elsewhere doesn't move it. */
export const announcementBody = (form: AnnouncementForm) => ({
  ...form,
  expiresAt: form.expiresAt === '' ? '' : new Date(form.expiresAt).toISOString(),
})

function readAnnouncement(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    status: textOf(value.status),
    viewCount: numberOf(value.viewCount),
    createdAt: textOf(value.createdAt),
    form: {
      title: textOf(value.title),
      titleAr: textOf(value.titleAr),
      content: textOf(value.content),
      contentAr: textOf(value.contentAr),
      target: textOf(value.target) || 'all',
      priority: textOf(value.priority) || 'normal',
      isPinned: value.isPinned === true,
      expiresAt: localTime(textOf(value.expiresAt)),
    },
  }
}

export type Announcement = Read<typeof readAnnouncement>

export const announcementsQuery = (status: string) =>
  queryOptions({
    queryKey: [ANNOUNCEMENTS, { status: status === 'all' ? undefined : status }],
    select: (answer: unknown) => readList(answer, readAnnouncement),
  })
