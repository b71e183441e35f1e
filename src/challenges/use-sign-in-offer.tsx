import { RequestFailure } from '@/core/api/request-failure'
import { useAuth } from '@/core/session/auth-provider'
import { useWayToSignIn } from '@/core/session/use-way-to-sign-in'
import { useI18n } from '@/core/translation/i18n-provider'
import { ToastAction } from '@/kit/toast'

/** The way out in the toast of a refusal: a visitor can sign in and comes back here. */
export function useSignInOffer() {
  const { t } = useI18n()
  const { user } = useAuth()
  const signIn = useWayToSignIn()
  return (error: unknown) =>
    user === null && error instanceof RequestFailure && error.status === 401 ? (
      <ToastAction variant="default" altText={t('auth.login')} onClick={signIn} data-testid="button-toast-sign-in">
        {t('auth.login')}
      </ToastAction>
    ) : undefined
}
