/*
 * Takes files as base64 data URLs in a JSON body and hands them out again under a random id. The
 * map from uploadsOf links the two routes: the post stores name, type and bytes, and the get looks
 * them up by the id in the address.
 */
import { randomUUID } from 'node:crypto'
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { uploadsOf } from './uploads'

const DATA_URL = /^data:([\w.+-]+\/[\w.+-]+)[^,]*;base64,/
const SHOWN_IN_PLACE = /^(image\/(png|jpeg|gif|webp|avif)|audio\/|video\/)/

export function uploads(router: Router, { world, requireUser, requireStaff, refuse }: PlatformContext): void {
  const files = uploadsOf(world)

  router.post('/api/upload', (request, response) => {
    if (request.get('x-admin-token')) requireStaff(request)
    else requireUser(request)
    const data = bodyText(request, 'fileData')
    // For "data:image/png;base64,AAAA" the prefix is everything up to and including the comma, and
    // the type is "image/png". No match leaves both undefined, which is refused below.
    const [prefix, type] = DATA_URL.exec(data) ?? []
    if (prefix === undefined || type === undefined) return refuse(400, 'This file cannot be read.')
    const name = bodyText(request, 'fileName') || 'file'
    const id = randomUUID()
    files.set(id, { name, type, content: Buffer.from(data.slice(prefix.length), 'base64') })
    response.json({ url: `/uploads/${id}`, fileName: name, fileType: type })
  })

  // What people upload must never run as a page of the client.
  router.get('/uploads/:id', (request, response) => {
    const file = files.get(request.params.id) ?? refuse(404, 'There is no such file.')
    // A type outside the pattern, such as image/svg+xml or text/html, is sent as a download under
    // its stored name.
    if (!SHOWN_IN_PLACE.test(file.type)) response.attachment(file.name)
    response.set({
      'Content-Type': file.type,
      'X-Content-Type-Options': 'nosniff',
      'Content-Security-Policy': "default-src 'none'; sandbox",
    })
    response.send(file.content)
  })
}
