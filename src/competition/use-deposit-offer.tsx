import { useLocation } from 'wouter'
import { readErrorBody } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { ToastAction } from '@/kit/toast'

function isForWantOfMoney(error: unknown): boolean {
  const { error: words, errorCode } = readErrorBody(error)
  return errorCode === 'INSUFFICIENT_BALANCE' || /\binsufficient\b/i.test(words)
}

/** The way out in the toast of a refusal: whoever lacked the money can pay some in. */
export function useDepositOffer() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return (error: unknown) =>
    isForWantOfMoney(error) ? (
      <ToastAction
        variant="default"
        altText={t('wallet.deposit')}
        onClick={() => navigate('/wallet?modal=deposit')}
        data-testid="button-toast-deposit"
      >
        {t('wallet.deposit')}
      </ToastAction>
    ) : undefined
}
