import { isRecord } from '@/core/records/read-values'

function errorInJson(text: string): string | undefined {
  const start = text.indexOf('{')
  if (start < 0) return undefined
  try {
    const body: unknown = JSON.parse(text.slice(start))
    return isRecord(body) && typeof body.error === 'string' && body.error !== '' ? body.error : undefined
  } catch {
    return undefined
  }
}

/** What people read of a refused request's or an error frame's message: its JSON `error`, or the text behind the status. */
export function normalizeServerError(message: string | null | undefined, otherwise: string): string {
  const text = (message ?? '').trim()
  if (text === '') return otherwise
  return errorInJson(text) ?? text.replace(/^\d+\s*:\s*/, '').trim()
}
