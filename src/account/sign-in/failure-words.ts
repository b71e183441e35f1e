import { NoAnswer } from '@/core/api/within'
import type { I18n } from '@/core/translation/i18n-provider'

/** The reason of a failed social sign-in. It can come from an address, so only known ones are repeated, in our words. */
export function reasonWords(reason: string, t: I18n['t']): string {
  if (reason === 'access_denied') return t('auth.signInNotAllowed')
  return t(reason === 'oauth_popup_blocked' ? 'auth.popupBlocked' : 'auth.socialLoginFailed')
}

/** What a failed step of the sign-in page says. */
export function failureWords(error: unknown, t: I18n['t']): string {
  if (error instanceof NoAnswer) return t('auth.serverSilent')
  // What browsers throw when a request, or a part of the page, finds no connection.
  if (error instanceof TypeError) return t('auth.noConnection')
  return (error instanceof Error && error.message) || t('common.error')
}
