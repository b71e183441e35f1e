import type { Request } from 'express'
import { isRecord } from '../src/core/storage/is-record'

/** A text from the request's JSON body; anything else counts as empty. */
export function bodyText(request: Request, name: string): string {
  const body: unknown = request.body
  const value = isRecord(body) ? body[name] : undefined
  return typeof value === 'string' ? value : ''
}

export function queryText(request: Request, name: string): string {
  const value = request.query[name]
  return typeof value === 'string' ? value : ''
}

export function readCookie(request: Request, name: string): string | undefined {
  const cookies = (request.headers.cookie ?? '').split('; ')
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1)
}
