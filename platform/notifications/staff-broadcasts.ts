/*
 * Lets staff send a notification to one user or to everybody and look up what was sent. A POST is
 * checked completely before anything is stored; then the broadcast is listed, handed to notify for
 * each recipient, audited and returned.
 */
import { randomUUID } from 'node:crypto'
import type { Router } from 'express'
import { isoTime } from '../clock'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { worldPart } from '../world-part'
import { notify } from './notifications'

interface Broadcast {
  id: string
  title: string
  titleAr: string
  content: string
  contentAr: string
  targetType: 'all' | 'user'
  targetValue: string
  sentAt: string
}

/** Newest first. */
const broadcastsOf = worldPart((): Broadcast[] => [])

const PATH = '/api/admin/broadcast-notifications'

export function staffBroadcasts(router: Router, context: PlatformContext): void {
  const { world, clock, requireStaff, refuse } = context

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json(broadcastsOf(world))
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const text = (name: string) => bodyText(request, name).trim()
    // Any target type other than "user" means everybody.
    const isForOne = text('targetType') === 'user'
    // These checks carry no return, so they rely on refuse not coming back. Otherwise an empty
    // notification would go out.
    if (text('title') === '' || text('content') === '') refuse(400, 'The notification needs a title and a text.')
    if (isForOne && !world.users.has(text('targetValue'))) refuse(404, 'There is no such user.')
    const broadcast: Broadcast = {
      id: randomUUID(),
      title: text('title'),
      titleAr: text('titleAr'),
      content: text('content'),
      contentAr: text('contentAr'),
      targetType: isForOne ? 'user' : 'all',
      targetValue: isForOne ? text('targetValue') : '',
      sentAt: isoTime(clock.now()),
    }
    broadcastsOf(world).unshift(broadcast)
    const { title, titleAr, content, contentAr } = broadcast
    // An empty translation becomes undefined and so drops out of the JSON, instead of arriving as
    // an empty text. The draft names no type, so it is recorded as "system", which has no switch
    // of its own in the map that notify consults.
    const draft = { title, titleAr: titleAr || undefined, message: content, messageAr: contentAr || undefined }
    for (const userId of isForOne ? [broadcast.targetValue] : world.users.keys()) notify(context, userId, draft)
    audit(context, request, 'broadcast_send', { entityType: 'broadcast', entityId: broadcast.id })
    response.json(broadcast)
  })
}
