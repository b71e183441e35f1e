import { readNumber, readText, recordOf } from '@/core/records/read-values'

/**
 * An answer outside 2xx. The message is for code that reads the status: the status, a colon, a blank and the body.
 * What people read comes from `failureText`.
 */
export class RequestFailure extends Error {
  constructor(
    readonly status: number,
    readonly body: string,
    message = `${status}: ${body}`,
  ) {
    super(message)
  }
}

/** Nothing was sent; its message tells the player why. */
export class NotSent extends Error {}

/** What a refusal says, and what screens branch on. */
export interface ApiErrorBody {
  error: string
  errorCode?: string
  correctMethod?: string
  allowedMethods?: string[]
  retryAfter?: number
}

/** The failed answer's JSON object; an unreadable body, like any other failure, counts as an empty one. */
export function failureRecord(error: unknown): Record<string, unknown> {
  if (!(error instanceof RequestFailure)) return {}
  try {
    const body: unknown = JSON.parse(error.body)
    return recordOf(body)
  } catch {
    return {}
  }
}

const saidText = (value: unknown) => (typeof value === 'string' && value.trim() !== '' ? value : undefined)

export function readErrorBody(error: unknown, otherwise = ''): ApiErrorBody {
  const body = failureRecord(error)
  return {
    error: saidText(body.error) ?? saidText(body.message) ?? otherwise,
    errorCode: readText(body.errorCode),
    correctMethod: readText(body.correctMethod),
    allowedMethods: Array.isArray(body.allowedMethods) ? body.allowedMethods.map(String) : undefined,
    retryAfter: readNumber(body.retryAfter),
  }
}

/** What the server said of a failure, for people; the page's own text where it said nothing. */
export function failureText(error: unknown, otherwise: string): string {
  return readErrorBody(error, otherwise).error
}

/** A refused answer whose message people may read. */
export async function spokenRefusal(response: Response, otherwise: string): Promise<RequestFailure> {
  const failure = new RequestFailure(response.status, await response.text())
  failure.message = failureText(failure, otherwise)
  return failure
}

/** Whether there is no such thing, as the server says. */
export const isNotFound = (error: unknown): boolean => error instanceof RequestFailure && error.status === 404

/** Whether the server refused. Without its answer, or after a fault of its own, the change may have happened. */
export function isRefusal(error: unknown): boolean {
  return error instanceof RequestFailure && error.status >= 400 && error.status < 500
}
