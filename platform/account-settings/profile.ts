/*
 * Changes a signed-in user's names, contacts, pictures and stealth mode. The profile route checks
 * the names, then whether a new contact belongs to somebody else, then the proof of identity, and
 * writes to the user only after all three. The proof is a code sent to a verified contact or one
 * from the authenticator. Pictures come as data URLs and go to the uploads, while the user record
 * keeps just their path.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { findByIdentifier, plainIdentifier } from '../identifiers'
import { bodyField, bodyText } from '../request-fields'
import { isTwoFactorCode } from '../totp'
import { uploadsOf } from '../uploads/uploads'
import type { UserRecord } from '../user-record'
import { takeContactCode } from './contact-codes'

/**
 * Matches everything up to the comma, so the length of the match tells where the content starts.
 * "data:image/png;base64," gives the type image/png and a prefix of 22 characters.
 */
const PICTURE = /^data:(image\/(?:png|jpeg|gif|webp|avif))[^,]*;base64,/
const MEGABYTE = 1024 * 1024
/**
 * The field is both the name in the request body and the one on the user record. The limit counts
 * decoded bytes: 5 × 1 048 576 = 5 242 880.
 */
const pictures = [
  { path: 'profile-picture', field: 'profilePicture', largest: 5 * MEGABYTE },
  { path: 'cover-photo', field: 'coverPhoto', largest: 10 * MEGABYTE },
] as const
const contactFields = ['email', 'phone'] as const

export function profile(router: Router, context: PlatformContext): void {
  const { world, clock, requireUser, refuse } = context

  /** Whoever changes how the account is reached proves first that it is theirs. Answers the ways to do so while no proof has come. */
  function missingProof(request: Request, user: UserRecord): string[] | null {
    const secret = world.credentials.get(user.id)?.twoFactor?.secret
    const method = bodyText(request, 'securityMethod')
    const code = bodyText(request, 'securityCode')
    // A mistyped address would never let its code arrive.
    const verified = contactFields.filter((field) => user[field] && user[`${field}Verified`])
    // Nothing is on record to prove it with, so no proof is asked; null stands for "nothing is
    // missing".
    if (secret === undefined && verified.length === 0) return null
    if ((method === 'email' || method === 'phone') && verified.includes(method)) {
      // Refuses a wrong code itself, so coming back from it is the proof. The code is used up by
      // this.
      takeContactCode(context, user, method, code)
      return null
    }
    if (method === 'two_factor' && secret !== undefined) {
      return isTwoFactorCode(secret, code, clock.now()) ? null : refuse(400, 'This code is wrong.')
    }
    // Reached when no method was named, or one that this user doesn't have. With an authenticator
    // and a verified email the answer is two_factor and email, for the client to offer.
    return [...(secret === undefined ? [] : ['two_factor']), ...verified]
  }

  router.patch('/api/user/profile', (request, response) => {
    const user = requireUser(request)
    const firstName = bodyText(request, 'firstName').trim()
    const lastName = bodyText(request, 'lastName').trim()
    if (firstName === '' || lastName === '') return refuse(400, 'Please fill in both names.')
    const wanted = { email: bodyText(request, 'email').trim(), phone: plainIdentifier('phone', bodyText(request, 'phone')) }
    // A contact that is null on record equals an empty one in the request, so leaving it blank is
    // no change.
    const changed = contactFields.filter((field) => wanted[field] !== (user[field] ?? ''))
    // Stands before the proof, so that a contact which is taken doesn't use up a code.
    for (const field of changed) {
      if ((findByIdentifier(world, field, wanted[field]) ?? user) !== user) refuse(409, 'Another account uses this contact.')
    }
    // Replacing or removing a contact needs proof. New names, or a contact where there was none,
    // do not.
    const allowedMethods = changed.some((field) => user[field]) ? missingProof(request, user) : null
    if (allowedMethods !== null) {
      const errorCode = 'SECURITY_VERIFICATION_REQUIRED'
      return void response.status(403).json({ error: 'Please confirm that it is you.', errorCode, allowedMethods })
    }
    Object.assign(user, { firstName, lastName })
    for (const field of changed) {
      // An emptied contact is stored as null. Being verified belonged to the old value, so the
      // flag falls with it.
      user[field] = wanted[field] || null
      user[`${field}Verified`] = false
    }
    response.json(user)
  })

  for (const { path, field, largest } of pictures) {
    router.post(`/api/user/${path}`, (request, response) => {
      const user = requireUser(request)
      const data = bodyText(request, field)
      const [prefix, type] = PICTURE.exec(data) ?? []
      if (prefix === undefined || type === undefined) return refuse(400, 'This file is no picture.')
      const content = Buffer.from(data.slice(prefix.length), 'base64')
      // Measured after decoding, since base64 text is about a third longer than the bytes it
      // stands for.
      if (content.length > largest) return refuse(413, 'This picture is too large.')
      // Each upload gets a path of its own, so a new picture isn't mistaken for a cached old one.
      const id = randomUUID()
      uploadsOf(world).set(id, { name: path, type, content })
      user[field] = `/uploads/${id}`
      response.json({ user })
    })
  }

  router.patch('/api/user/status', (request, response) => {
    const user = requireUser(request)
    const stealthMode = bodyField(request, 'stealthMode')
    // A text such as "true" is refused; it has to be a real boolean.
    if (typeof stealthMode !== 'boolean') return refuse(400, 'Nothing to change.')
    user.stealthMode = stealthMode
    response.json(user)
  })
}
