import type { IncomingHttpHeaders } from 'node:http'
import { isRecord } from '../src/core/records/read-values'
import type { NextFunction, Request, Response } from 'express'

interface RecordedRequest {
  method: string
  path: string
  query: Request['query']
  headers: IncomingHttpHeaders
  body: unknown
  at: number
}

/** Exactly that path, or everything that begins with it when it ends with "*". */
export function matchesPath(pattern: string, path: string): boolean {
  return pattern.endsWith('*') ? path.startsWith(pattern.slice(0, -1)) : path === pattern
}

/** Uploaded games are too large to keep twice. */
const withoutPackage = (body: unknown): unknown => (isRecord(body) && 'zipData' in body ? { ...body, zipData: '…' } : body)

/** Every request to the API, in the order of arrival, for tests to look at. */
export class RequestLog {
  readonly all: RecordedRequest[] = []

  of(method: string, path: string): RecordedRequest[] {
    return this.all.filter((request) => request.method === method && matchesPath(path, request.path))
  }

  last(method: string, path: string): RecordedRequest | undefined {
    return this.of(method, path).at(-1)
  }

  readonly record = (request: Request, _response: Response, next: NextFunction): void => {
    const { method, path, query, headers } = request
    if (path.startsWith('/api/'))
      this.all.push({ method, path, query, headers, body: withoutPackage(request.body), at: Date.now() })
    next()
  }
}
