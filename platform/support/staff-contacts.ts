/*
 * Lets staff list, create, change and delete the contacts that players see. Each route first
 * demands a member of staff, and each change is written to the audit log after it is made.
 * Creating and changing share readContact, which lays the request body over a stored or blank
 * contact and refuses a bad result before anything is touched.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readNumber, recordOf, textOf } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { audit } from '../staff/audit'
import type { SupportContact } from './seeds'
import { supportOf } from './support'

const PATH = '/api/admin/support/contacts'

export function staffContacts(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  // This reference is taken once, at setup, so the list must be changed in place with push and
  // splice; a new array would not reach the routes here.
  const { contacts } = supportOf(world)
  const found = (id: string | undefined) => contacts.find((one) => one.id === id) ?? refuse(404, 'This contact is gone.')
  const keep = (request: Request, action: string, id: string) =>
    audit(context, request, action, { entityType: 'contact', entityId: id })

  /** What the body names, over what is stored. */
  const readContact = (request: Request, stored: SupportContact): SupportContact => {
    const body = recordOf(request.body)
    // An absent field keeps its stored value, while an empty string counts as given and clears it.
    const text = (name: 'type' | 'label' | 'value') => (body[name] === undefined ? stored[name] : textOf(body[name]).trim())
    const displayOrder = body.displayOrder === undefined ? stored.displayOrder : readNumber(body.displayOrder)
    if (displayOrder === undefined || displayOrder < 0) return refuse(400, 'The place in the order is not valid.')
    const contact = {
      id: stored.id,
      type: text('type') || 'other',
      label: text('label'),
      value: text('value'),
      isActive: typeof body.isActive === 'boolean' ? body.isActive : stored.isActive,
      displayOrder,
    }
    // An empty label is refused only if the body names it. A contact stored without one can so
    // still be switched off with { isActive: false }.
    const isNamed = contact.label !== '' || body.label === undefined
    return isNamed && contact.value !== '' ? contact : refuse(400, 'The contact needs its name and its value.')
  }

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json(contacts)
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    // Plays the stored contact for readContact, so its values are the defaults. The empty value is
    // not acceptable as it stands, which forces the body to bring one.
    const nothing = { id: randomUUID(), type: '', label: '', value: '', isActive: true, displayOrder: 0 }
    const contact = readContact(request, nothing)
    contacts.push(contact)
    keep(request, 'contact_create', contact.id)
    response.json(contact)
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const contact = found(request.params.id)
    // The body is read in full before the assignment, so a refusal leaves the contact unchanged.
    // The object stays the same one in the list.
    Object.assign(contact, readContact(request, contact))
    keep(request, 'contact_update', contact.id)
    response.json(contact)
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const contact = found(request.params.id)
    // The lookup above has already refused an unknown id; an index of -1 would make splice remove
    // the last contact.
    contacts.splice(contacts.indexOf(contact), 1)
    keep(request, 'contact_delete', contact.id)
    response.json({ success: true })
  })
}
