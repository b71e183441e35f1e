/*
 * Lets players file complaints, read them and write to them, and lets support see all of them and
 * set their status. Each request finds the user first, then looks only among the complaints open
 * to that user. What a player files or writes also starts a timer, after which an automatic answer
 * is given in the name of support.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { isArabic } from '../is-arabic'
import { bodyText } from '../request-fields'
import type { UserRecord } from '../user-record'
import {
  CATEGORIES,
  type Complaint,
  complaintsOf,
  fileComplaint,
  isSupport,
  SOLVED_WITHIN,
  STATUSES,
  writeToComplaint,
} from './complaints'

const ANSWERS = 5000
const SUPPORT = 'u-103'

/** Somebody of support takes the complaint up, unless it was answered meanwhile. */
function answerLater(context: PlatformContext, complaint: Complaint, said: string): void {
  // Undefined for a complaint without messages, which works as well: it stays equal until somebody
  // writes.
  const last = complaint.messages.at(-1)
  context.clock.after(ANSWERS, () => {
    // Compares the message object itself. After two quick messages from a player the first timer
    // finds a newer one and stops, so only the second answers.
    if (complaint.messages.at(-1) !== last || complaint.status === 'closed') return
    // Only an open complaint moves on; one in progress or escalated keeps its status.
    if (complaint.status === 'open') complaint.status = 'assigned'
    const answer = isArabic(said) ? 'شكرًا لك، نراجع الأمر الآن.' : 'Thank you, I am looking into it.'
    writeToComplaint(context, complaint, SUPPORT, answer)
  })
}

export function complaints(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context
  const openTo = (user: UserRecord) => complaintsOf(world).filter(({ userId }) => isSupport(user) || userId === user.id)
  // Somebody else's complaint gets the same 404 as one that does not exist.
  const complaintFor = (user: UserRecord, { params }: Request<{ id: string }>) =>
    openTo(user).find(({ id }) => id === params.id) ?? refuse(404, 'There is no such complaint.')

  router.get('/api/complaints', (request, response) => {
    // The list leaves out thread and deadline; the single complaint has both.
    response.json(openTo(requireUser(request)).map(({ messages: _thread, slaDeadline: _deadline, ...complaint }) => complaint))
  })

  router.post('/api/complaints', (request, response) => {
    const user = requireUser(request)
    const [category, priority] = [bodyText(request, 'category'), bodyText(request, 'priority')]
    const [subject, description] = [bodyText(request, 'subject'), bodyText(request, 'description')]
    // `hasOwn` accepts just the four priorities, where `in` would also accept inherited names such
    // as "toString".
    if (!CATEGORIES.includes(category) || !Object.hasOwn(SOLVED_WITHIN, priority)) refuse(400, 'This complaint cannot be filed.')
    // Trimming is for the check alone; the texts are stored as they were written.
    if (subject.trim() === '' || description.trim() === '') refuse(400, 'Please describe what happened.')
    const complaint = fileComplaint(context, user.id, { category, priority, subject, description })
    answerLater(context, complaint, description)
    response.status(201).json(complaint)
  })

  router.get('/api/complaints/:id', (request, response) => {
    response.json(complaintFor(requireUser(request), request))
  })

  router.patch('/api/complaints/:id', (request, response) => {
    const user = requireUser(request)
    if (!isSupport(user)) refuse(403, 'Only support changes the status.')
    const complaint = complaintFor(user, request)
    const status = bodyText(request, 'status')
    if (!STATUSES.includes(status)) refuse(400, 'There is no such status.')
    // Any known status may follow any other, so a closed complaint can be opened again.
    complaint.status = status
    response.json(complaint)
  })

  router.post('/api/complaints/:id/messages', (request, response) => {
    const user = requireUser(request)
    const complaint = complaintFor(user, request)
    const message = bodyText(request, 'message')
    if (message.trim() === '') refuse(400, 'This message is empty.')
    // Support can still write to a closed complaint, and a resolved one stays open to the player.
    if (complaint.status === 'closed' && !isSupport(user)) refuse(409, 'This complaint is closed.')
    writeToComplaint(context, complaint, user.id, message)
    // Has to come after the message is stored. Otherwise the timer would remember the message
    // before it, see a change and never answer.
    if (user.id === complaint.userId) answerLater(context, complaint, message)
    response.status(201).json({ success: true })
  })
}
