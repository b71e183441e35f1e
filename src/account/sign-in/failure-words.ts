import { NoAnswer } from '@/core/api/within'
import type { I18n } from '@/core/translation/i18n-provider'

type Texts = Pick<I18n, 't' | 'localized'>

/** The reason of a failed social sign-in. It can come from an address, so only known ones are repeated, in our words. */
export function reasonWords(reason: string, { t, localized }: Texts): string {
  if (reason === 'access_denied') return localized('You did not allow the sign-in.', 'لم تسمح بتسجيل الدخول.')
  if (reason === 'oauth_popup_blocked') {
    return localized(
      'Your browser blocked the sign-in window. Allow pop-ups for this site and try again.',
      'حظر متصفحك نافذة تسجيل الدخول. اسمح بالنوافذ المنبثقة لهذا الموقع وحاول مرة أخرى.',
    )
  }
  return t('auth.socialLoginFailed')
}

/** What a failed step of the sign-in page says. */
export function failureWords(error: unknown, { t, localized }: Texts): string {
  if (error instanceof NoAnswer) {
    return localized('The server does not answer. Please try again.', 'الخادم لا يستجيب. يرجى المحاولة مرة أخرى.')
  }
  // The browser's own failures: without a connection neither requests nor parts of the page arrive.
  if (error instanceof TypeError) {
    return localized('No connection. Check your network and try again.', 'لا يوجد اتصال. تحقق من شبكتك وحاول مرة أخرى.')
  }
  return (error instanceof Error && error.message) || t('common.error')
}
