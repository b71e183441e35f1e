import { NoAnswer } from '@/core/api/within'
import type { I18n } from '@/core/translation/i18n-provider'

type Texts = Pick<I18n, 't' | 'localized'>

/** The reason of a failed social sign-in. It can come from an address, so only known ones are repeated, in our words. */
export function reasonWords(reason: string, { t }: Texts): string {
  if (reason === 'access_denied') return t('auth.signInNotAllowed')
  if (reason === 'oauth_popup_blocked') {
    return t('auth.popupBlocked')
  }
  return t('auth.socialLoginFailed')
}

/** What a failed step of the sign-in page says. */
export function failureWords(error: unknown, { t }: Texts): string {
  if (error instanceof NoAnswer) {
    return t('auth.serverSilent')
  }
  // The browser's own failures: without a connection neither requests nor parts of the page arrive.
  if (error instanceof TypeError) {
    return t('auth.noConnection')
  }
  return (error instanceof Error && error.message) || t('common.error')
}
