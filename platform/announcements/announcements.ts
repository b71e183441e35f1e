/*
 * Keeps the announcements of a world and delivers them as notifications to the group they are
 * meant for. Administrators create and change them through the routes at the end; each body is
 * checked and merged by readInto before anything stored is touched. Publishing one that wasn't
 * published sends it to the group, while a change to a published one only rewrites the
 * notifications already sent. The two sides are tied by the announcement's id in the
 * notification's metadata, which also leads a read notification back to its view count.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { recordOf, textOf } from '../../src/core/records/read-values'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { notificationsOf, notify, type UserNotification } from '../notifications/notifications'
import { queryText } from '../request-fields'
import { audit } from '../staff/audit'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'

interface Announcement {
  id: string
  title: string
  titleAr: string
  content: string
  contentAr: string
  target: string
  priority: string
  isPinned: boolean
  /** Null for none. */
  expiresAt: string | null
  status: string
  viewCount: number
  createdAt: string
}

const PATH = '/api/admin/announcements'
const targets = ['all', 'players', 'agents', 'affiliates', 'vip']
const priorities = ['low', 'normal', 'high', 'urgent'] as const
const statuses = ['draft', 'scheduled', 'published', 'archived']

/**
 * The first announcement is already published, so publishing it again as it stands sends nothing.
 * Its creation lies two days before the world's clock.
 */
const announcementsOf = worldPart((world): Announcement[] => [
  {
    id: 'an-1',
    title: 'Winter Chess Cup',
    titleAr: 'كأس الشتاء للشطرنج',
    content: 'Sixteen players, one champion. Watch the last rounds tonight.',
    contentAr: 'ستة عشر لاعبًا وبطل واحد. شاهد الجولات الأخيرة الليلة.',
    target: 'all',
    priority: 'normal',
    isPinned: true,
    expiresAt: null,
    status: 'published',
    viewCount: 412,
    createdAt: isoTime(world.clock.now() - 2 * 86_400_000),
  },
])

/**
 * Roles are singular and targets plural, so the role 'agent' fits 'agents'. The group 'vip' goes
 * by level instead: a player of level 2 belongs to both 'players' and 'vip'.
 */
const isMeant = ({ role, vipLevel }: UserRecord, target: string): boolean =>
  target === 'all' || (target === 'vip' ? vipLevel > 0 : `${role}s` === target)

/**
 * Looking the priority up in the list narrows a plain string to the allowed literals. Empty Arabic
 * texts become undefined, which marks them as absent.
 */
const messageOf = ({ title, titleAr, content, contentAr, priority }: Announcement) => ({
  priority: priorities.find((one) => one === priority),
  title,
  titleAr: titleAr || undefined,
  message: content,
  messageAr: contentAr || undefined,
})

const sentWith = (world: World, { id }: Announcement): UserNotification[] => {
  // Compared as whole JSON text, so the metadata that announce passes on must hold this one field
  // and no other. A second field there would make earlier notifications impossible to find.
  const metadata = JSON.stringify({ announcementId: id })
  return notificationsOf(world).filter((notification) => notification.metadata === metadata)
}

/** Everybody in the group finds it among the notifications. Who had it before has it once, with its new text, as news. */
function announce(context: PlatformContext, announcement: Announcement): void {
  const { world } = context
  const all = notificationsOf(world)
  // Collected before the loop, because the loop takes notifications out of the list and adds new
  // ones.
  const before = new Map(sentWith(world, announcement).map((notification) => [notification.userId, notification]))
  for (const user of world.users.values()) {
    const old = before.get(user.id)
    // Whoever had it before gets the new text even if the target has changed and no longer
    // includes them.
    if (old === undefined && !isMeant(user, announcement.target)) continue
    // The old one goes first, since its successor takes over the same id and the list would
    // otherwise hold two with that id.
    if (old !== undefined) all.splice(all.indexOf(old), 1)
    notify(context, user.id, {
      ...(old && { id: old.id }),
      ...messageOf(announcement),
      type: 'announcement',
      metadata: { announcementId: announcement.id },
    })
  }
}

/** A read notification of an announcement is a view of it. */
export function countView(world: World, { type, metadata = '{}' }: UserNotification): void {
  if (type !== 'announcement') return
  // Without metadata the default '{}' yields an undefined id, which fits no announcement, so
  // nothing is counted.
  const { announcementId } = JSON.parse(metadata)
  const announcement = announcementsOf(world).find(({ id }) => id === announcementId)
  if (announcement !== undefined) announcement.viewCount += 1
}

/** Written by players who are administrators, with their own session. */
export function announcements(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context
  const all = announcementsOf(world)
  const requireAdmin = (request: Request) => {
    const user = requireUser(request)
    return user.role === 'admin' ? user : refuse(403, 'Only administrators can write announcements.')
  }
  // The administrator's id is passed along explicitly as the one who acted, because these routes
  // run on a user's session and not on a staff one.
  const note = (request: Request, action: string, { id, title, status }: Announcement) =>
    audit(context, request, action, { entityType: 'announcement', entityId: id, metadata: { title, status } }, requireAdmin(request).id)
  const found = (id: string | undefined) => all.find((one) => one.id === id) ?? refuse(404, 'This announcement is gone.')

  /** What the body names, over what is stored. */
  const readInto = (stored: Announcement, request: Request): Announcement => {
    // Builds a new object and leaves the stored one alone, so a refusal at any field changes
    // nothing.
    const body = recordOf(request.body)
    // An absent field keeps its stored text, while an empty one clears it. For title and content,
    // clearing is refused at the end.
    const text = (name: 'title' | 'titleAr' | 'content' | 'contentAr') =>
      body[name] === undefined ? stored[name] : textOf(body[name])
    const choice = (name: 'target' | 'priority' | 'status', allowed: readonly string[]): string => {
      const value = body[name] === undefined ? stored[name] : textOf(body[name])
      return allowed.includes(value) ? value : refuse(400, `The field ${name} is not valid.`)
    }
    // Absent keeps the stored expiry; an empty text removes it.
    const expiry = body.expiresAt === undefined ? stored.expiresAt : textOf(body.expiresAt) || null
    // Has to come before toISOString below, which throws a RangeError on an invalid date and would
    // turn a bad request into a server error.
    if (expiry !== null && Number.isNaN(Date.parse(expiry))) refuse(400, 'The expiry is not valid.')
    const read = {
      ...stored,
      title: text('title'),
      titleAr: text('titleAr'),
      content: text('content'),
      contentAr: text('contentAr'),
      target: choice('target', targets),
      priority: choice('priority', priorities),
      status: choice('status', statuses),
      isPinned: typeof body.isPinned === 'boolean' ? body.isPinned : stored.isPinned,
      expiresAt: expiry === null ? null : new Date(expiry).toISOString(),
    }
    return read.title === '' || read.content === '' ? refuse(400, 'The announcement needs a title and a text.') : read
  }

  router.get(PATH, (request, response) => {
    requireAdmin(request)
    const wanted = queryText(request, 'status')
    response.json(all.filter(({ status }) => wanted === '' || status === wanted))
  })

  router.post(PATH, (request, response) => {
    requireAdmin(request)
    // Defaults for whatever the body leaves out. Title and content start empty, so the body must
    // bring both to get past readInto.
    const blank = {
      id: randomUUID(),
      title: '',
      titleAr: '',
      content: '',
      contentAr: '',
      target: 'all',
      priority: 'normal',
      isPinned: false,
      expiresAt: null,
      status: 'draft',
      viewCount: 0,
      createdAt: isoTime(world.clock.now()),
    }
    const announcement = readInto(blank, request)
    // Newest first, which is also the order of the list that GET returns.
    all.unshift(announcement)
    note(request, 'announcement_create', announcement)
    response.json(announcement)
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireAdmin(request)
    const announcement = found(request.params.id)
    Object.assign(announcement, readInto(announcement, request))
    // A corrected word interrupts nobody.
    if (announcement.status === 'published') {
      // Changed in place, so id and read state stay as they are. An Arabic text that was cleared
      // arrives as undefined and overwrites the old one.
      for (const notification of sentWith(world, announcement)) Object.assign(notification, messageOf(announcement))
    }
    note(request, 'announcement_update', announcement)
    response.json(announcement)
  })

  router.post(`${PATH}/:id/publish`, (request, response) => {
    requireAdmin(request)
    const announcement = found(request.params.id)
    // Must be read before the status is set below; afterwards it would be false every time and
    // nobody would be notified.
    const isNews = announcement.status !== 'published'
    announcement.status = 'published'
    if (isNews) announce(context, announcement)
    note(request, 'announcement_update', announcement)
    response.json(announcement)
  })
}
