import { failureText, isRefusal, NotSent, RequestFailure } from '@/core/api/request-failure'
import type { ToastRecord } from '@/kit/toast-manager'

/** Whether it may have gone through all the same: nobody answered, or the server failed by a fault of its own. */
export const mayHaveHappened = (error: unknown): boolean => !isRefusal(error) && !(error instanceof NotSent)

interface FailureWords {
  /** A text stands where the server gave no reason, a `title` above its reason, `title` and `description` in place of it. */
  failed?: ToastRecord | string
  /** Where to look when nobody knows whether something was made or paid. */
  lost?: string
}

/** The toast of a failed press, in words for people. */
export function failureNotice(
  error: unknown,
  { failed, lost }: FailureWords,
  t: (key: 'common.error' | 'common.noAnswer' | 'common.didNotWork') => string,
): ToastRecord {
  const { title, description, ...others } = typeof failed === 'object' ? failed : { title: undefined }
  const notice = { variant: 'destructive' as const, ...others, title: title ?? t('common.error') }
  if (error instanceof NotSent && error.message !== '') return { ...notice, title: t('common.error'), description: error.message }
  if (mayHaveHappened(error) && !(error instanceof RequestFailure)) return { ...notice, description: lost ?? t('common.noAnswer') }
  const ownText = typeof failed === 'string' ? failed : title === undefined ? t('common.didNotWork') : ''
  const otherwise = mayHaveHappened(error) ? (lost ?? ownText) : ownText
  return { ...notice, description: description ?? failureText(error, otherwise) }
}
