/*
 * Turns a refused `Response` into typed fields, keeping a value only where it has the expected
 * type. Reading uses up the body: one consumed earlier counts as empty, and `error` becomes
 * `otherwise`.
 */
import { readJsonRecord } from '@/core/api/read-json-record'

export interface ApiErrorBody {
  error: string
  errorCode?: string
  correctMethod?: string
  allowedMethods?: string[]
  retryAfter?: number
}

function textIn(body: Record<string, unknown>, name: string): string | undefined {
  const value = body[name]
  // An empty string counts as missing: `{"error":"","message":"Busy"}` gives "Busy". Blanks alone
  // are kept.
  return typeof value === 'string' && value !== '' ? value : undefined
}

/** What a refused request says: `error`, else `message`, else the given text; an unreadable body counts as empty. */
export async function readErrorBody(response: Response, otherwise = ''): Promise<ApiErrorBody> {
  const body = await readJsonRecord(response)
  return {
    error: textIn(body, 'error') ?? textIn(body, 'message') ?? otherwise,
    errorCode: textIn(body, 'errorCode'),
    correctMethod: textIn(body, 'correctMethod'),
    allowedMethods: Array.isArray(body.allowedMethods) ? body.allowedMethods.map(String) : undefined,
    retryAfter: typeof body.retryAfter === 'number' ? body.retryAfter : undefined,
  }
}
