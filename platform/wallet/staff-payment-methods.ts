/*
 * Registers the staff routes that list, add, edit, remove and bulk-change payment methods. They
 * work on the world's one live array, so the next reader sees a change at once. Adding and editing
 * go through changed, which builds and checks a complete record before a stored one is touched;
 * bulk actions set fixed flags without it. Each change ends with keep, which writes the audit
 * entry and announces it.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readList, readNumber, readText, recordOf, textOf } from '../../src/core/records/read-values'
import { announceChange } from '../announce-change'
import type { PlatformContext } from '../context'
import { refuse } from '../refusal'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { type PaymentMethodRecord, paymentMethodsOf, usualMethod } from './payment-methods'

const PATH = '/api/admin/payment-methods'
/**
 * The types as values to check against while running; they have to match the union in
 * PaymentMethodRecord.
 */
const types = ['bank_transfer', 'e_wallet', 'crypto', 'card'] as const

/** The record with what was sent laid over it; refuses what players couldn't use. */
function changed(method: PaymentMethodRecord, body: unknown): PaymentMethodRecord {
  const sent = recordOf(body)
  // A field that wasn't sent keeps its stored value. Text that is blank after trimming counts as
  // sent, because ?? gives way just to null and undefined.
  const text = (name: keyof PaymentMethodRecord) => readText(sent[name])?.trim() ?? String(method[name])
  // Just a real boolean counts; the text 'false' leaves the flag as it was.
  const flag = (name: 'isActive' | 'isWithdrawalEnabled') => (typeof sent[name] === 'boolean' ? sent[name] : method[name])
  const [minAmount, maxAmount] = [text('minAmount'), text('maxAmount')]
  const sortOrder = readNumber(sent.sortOrder) ?? method.sortOrder
  // Built field by field, so unknown fields in the body are dropped, and the id comes from the
  // stored record and can't be changed.
  const next = {
    id: method.id,
    name: text('name') || refuse(400, 'Name is required'),
    type: types.find((type) => type === text('type')) ?? refuse(400, 'There is no such type.'),
    countryCode: text('countryCode').toUpperCase(),
    minAmount,
    maxAmount,
    iconUrl: text('iconUrl'),
    processingTime: text('processingTime'),
    instructions: text('instructions'),
    sortOrder,
    isActive: flag('isActive'),
    isWithdrawalEnabled: flag('isWithdrawalEnabled'),
  }
  // Compares as numbers, since '9' is above '10' as text. The negated form also refuses text that
  // isn't a number. A minimum sent alone is measured against the stored maximum: 600 is refused
  // where the maximum is 500, while 500 passes.
  if (!(Number(minAmount) >= 0) || !(Number(maxAmount) >= Number(minAmount)))
    refuse(400, 'The maximum amount is below the minimum.')
  if (!Number.isInteger(sortOrder) || sortOrder < 0) refuse(400, 'The order is a whole number of 0 or more.')
  return next
}

/**
 * The base for a new method. Its empty name makes changed refuse a request without one, and it is
 * copied for each use, so it stays as it is.
 */
const fresh: PaymentMethodRecord = { ...usualMethod, id: '', name: '', type: 'bank_transfer', sortOrder: 1 }

/**
 * 'delete' isn't listed, because it removes the record instead of changing a field; the bulk route
 * treats it apart.
 */
const bulkChanges: Readonly<Record<string, Partial<PaymentMethodRecord>>> = {
  activate: { isActive: true },
  deactivate: { isActive: false },
  enable_withdrawal: { isWithdrawalEnabled: true },
  disable_withdrawal: { isWithdrawalEnabled: false },
}

export function staffPaymentMethods(router: Router, context: PlatformContext): void {
  const { world, hub, requireStaff } = context
  const methods = () => paymentMethodsOf(world)
  const find = (id: string) => methods().find((method) => method.id === id) ?? refuse(404, 'This payment method is gone.')
  /** Somebody may be about to pay into the account that stood there. */
  const keep = (request: Request, entityId: string | undefined, metadata: Record<string, unknown>) => {
    audit(context, request, 'settings_update', { entityType: 'payment_method', entityId, metadata })
    announceChange(hub, 'config_updated')
  }
  // find refuses an unknown id before splice runs. Without that, indexOf would give -1 and splice
  // would take the last method away. The result is an array with the removed record.
  const remove = (id: string) => methods().splice(methods().indexOf(find(id)), 1)

  router.get(PATH, (request, response) => {
    requireStaff(request)
    // toSorted makes a copy, so listing doesn't reorder the stored array.
    response.json(methods().toSorted((one, other) => one.sortOrder - other.sortOrder))
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const method = changed({ ...fresh, id: randomUUID() }, request.body)
    methods().push(method)
    keep(request, method.id, { created: method.name })
    response.json(method)
  })

  router.post(`${PATH}/bulk-action`, (request, response) => {
    requireStaff(request)
    const action = bodyText(request, 'action')
    // Object.hasOwn keeps inherited names such as toString from passing as actions.
    const change = Object.hasOwn(bulkChanges, action) ? bulkChanges[action] : undefined
    if (change === undefined && action !== 'delete') return refuse(400, 'There is no such action.')
    // Ids that no longer exist are dropped instead of refused, so one stale id doesn't stop the
    // others, and the count leaves it out.
    const ids = readList(bodyField(request, 'ids'), readText).filter((id) => methods().some((method) => method.id === id))
    for (const id of ids) {
      if (action === 'delete') remove(id)
      else Object.assign(find(id), change)
    }
    keep(request, undefined, { action, count: ids.length })
    response.json({ affectedCount: ids.length })
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    // changed is evaluated before Object.assign writes, so a refusal leaves the record whole. The
    // same object stays in the array.
    const method = Object.assign(find(request.params.id), changed(find(request.params.id), request.body))
    keep(request, method.id, { changed: textOf(method.name) })
    response.json(method)
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    // The removed record is kept for a moment, because the audit entry still needs its name.
    const [method] = remove(request.params.id)
    keep(request, method?.id, { deleted: method?.name })
    response.json({ success: true })
  })
}
