import type { Request } from 'express'
import { isRecord } from '../src/core/records/read-values'
import { toCents } from './ledger'
import { refuse } from './refusal'

/** A field of the request's JSON body as it came. */
export function bodyField(request: Request, name: string): unknown {
  const body: unknown = request.body
  return isRecord(body) ? body[name] : undefined
}

/** A text; anything else counts as empty. */
export function bodyText(request: Request, name: string): string {
  const value = bodyField(request, name)
  return typeof value === 'string' ? value : ''
}

/** A sum above zero, sent as a number or as decimal text; anything else is refused. */
export function bodyCents(request: Request, name: string): number {
  const value = bodyField(request, name)
  const amount = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  const cents = typeof amount === 'number' ? toCents(amount) : 0
  return Number.isSafeInteger(cents) && cents > 0 ? cents : refuse(400, 'This amount is not valid.')
}

export function queryText(request: Request, name: string): string {
  const value = request.query[name]
  return typeof value === 'string' ? value : ''
}

export function readCookie(request: Request, name: string): string | undefined {
  const cookies = (request.headers.cookie ?? '').split('; ')
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1)
}
