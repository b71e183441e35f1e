import { isRecord, readText } from '@/core/records/read-values'

export const POPUP_NAME = 'jebo_social_auth'
export const RESULT_KEY = 'jebo_oauth_event'

/** How a social sign-in ended, as the callback page knows it. */
export type OAuthResult =
  | { type: 'jebo_oauth_success'; redirect?: string; isNew?: boolean }
  /** The platform asks for a code before it signs the player in; its answer travels as it came. */
  | { type: 'jebo_oauth_challenge'; answer: unknown; isNew?: boolean }
  | { type: 'jebo_oauth_error'; reason?: string }

/** The same on its way to the sign-in page, with the time of sending. */
export type OAuthResultMessage = OAuthResult & { ts: number }

export function readOAuthResult(value: unknown): OAuthResultMessage | null {
  if (!isRecord(value) || typeof value.ts !== 'number') return null
  const { type, ts } = value
  if (type === 'jebo_oauth_success') {
    return { type, redirect: readText(value.redirect), isNew: value.isNew === true, ts }
  }
  if (type === 'jebo_oauth_challenge') return { type, answer: value.answer, isNew: value.isNew === true, ts }
  return type === 'jebo_oauth_error' ? { type, reason: readText(value.reason), ts } : null
}

export function parseOAuthResult(text: string | null): OAuthResultMessage | null {
  try {
    return text === null ? null : readOAuthResult(JSON.parse(text))
  } catch {
    return null
  }
}
