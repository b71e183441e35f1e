import { useLocation } from 'wouter'
import { readErrorBody } from '@/core/api/request-failure'
import { useI18n } from '@/core/translation/i18n-provider'
import { ToastAction } from '@/kit/toast'

function isForWantOfMoney(error: unknown): boolean {
  const { error: words, errorCode } = readErrorBody(error)
  return errorCode === 'INSUFFICIENT_BALANCE' || /\binsufficient\b/i.test(words)
}

/** The way out in the toast of a refusal: whoever lacked the money can pay some in, or buy the coins. */
export function useDepositOffer() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return (error: unknown) => {
    if (!isForWantOfMoney(error)) return undefined
    const isForCoins = /project currency/i.test(readErrorBody(error).error)
    const label = t(isForCoins ? 'wallet.convertNow' : 'wallet.deposit')
    return (
      <ToastAction
        variant="default"
        altText={label}
        onClick={() => navigate(`/wallet?modal=${isForCoins ? 'convert' : 'deposit'}`)}
        data-testid="button-toast-deposit"
      >
        {label}
      </ToastAction>
    )
  }
}
