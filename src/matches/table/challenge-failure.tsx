import { useLocation } from 'wouter'
import { failureText, RequestFailure } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { FailedPanel } from '@/kit/states'

type Pair = readonly [string, string]

export type FailureTexts = Readonly<Record<number, { title: Pair; text: Pair }>>

export const playFailureTexts: FailureTexts = {
  401: {
    title: ['Login required', 'تسجيل الدخول مطلوب'],
    text: ['Your session is missing or expired.', 'الجلسة مفقودة أو منتهية.'],
  },
  403: {
    title: ['You are not authorized to access this match', 'غير مصرح لك بالدخول لهذه المباراة'],
    text: ['This challenge is not available for this account.', 'هذا التحدي غير متاح لهذا الحساب.'],
  },
  404: {
    title: ['Challenge not found', 'التحدي غير موجود'],
    text: ['The challenge may have been cancelled or completed.', 'قد يكون التحدي أُلغي أو انتهى.'],
  },
  429: {
    title: ['Too many requests', 'تم تجاوز الحد المسموح من الطلبات'],
    text: ['Please wait a moment and try again.', 'يرجى الانتظار قليلًا ثم إعادة المحاولة.'],
  },
}

interface ChallengeFailureProps {
  error: unknown
  onRetry: () => void
  /** The screen's texts, by the status of the answer. */
  known?: FailureTexts
}

/** Stands in place of a match whose challenge couldn't be read. */
export function ChallengeFailure({ error, onRetry, known = playFailureTexts }: ChallengeFailureProps) {
  const { localized } = useI18n()
  const [, navigate] = useLocation()
  const status = error instanceof RequestFailure ? error.status : 0
  const texts = known[status]
  const isSignedOut = status === 401
  return (
    <div className="flex min-h-[60dvh] flex-col justify-center gap-2 px-4">
      <FailedPanel
        title={localized(...(texts?.title ?? (['Failed to load challenge', 'تعذر تحميل التحدي'] as const)))}
        message={
          texts ? localized(...texts.text) : failureText(error, localized('An unexpected error occurred.', 'حدث خطأ غير متوقع.'))
        }
        className="min-h-0 py-4"
      />
      <div className="flex flex-wrap justify-center gap-3">
        <Button variant="secondary" onClick={() => navigate(isSignedOut ? '/' : '/challenges')}>
          {isSignedOut ? localized('Go to Login', 'تسجيل الدخول') : localized('Back to Challenges', 'العودة للتحديات')}
        </Button>
        <Button onClick={onRetry}>{localized('Retry', 'إعادة المحاولة')}</Button>
      </div>
    </div>
  )
}
