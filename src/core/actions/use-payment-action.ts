import type { QueryKey } from '@tanstack/react-query'
import { sessionUserKey } from '@/core/access/session-events'
import { type ApiActionOptions, told, useApiAction } from '@/core/actions/use-api-action'
import { isRepeatedPayment } from '@/core/api/payment-operation-request'
import { failureText, RequestFailure } from '@/core/api/request-failure'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'

interface PaymentActionOptions<Input, Answer>
  extends Pick<ApiActionOptions<Input, Answer>, 'terms' | 'done' | 'lost' | 'onFailure' | 'onUncertain' | 'then' | 'failed'> {
  refreshes: readonly QueryKey[]
  /** Sending files may take longer than an answer may. */
  hasFiles?: boolean
  /** Empties the form once the payment is made, also by an earlier press: the next one would be another payment. */
  clear?: () => void
}

const LONGEST_SILENCE = 20_000

/** "This payment was made already.": an earlier press has done it, and its answer was lost. That is no error. */
const isMade = (error: unknown) => isRepeatedPayment(error) && error instanceof RequestFailure && error.status === 409

/** `useApiAction` for what moves the player's money: the balance is re-read, and a lost answer is told as one. */
export function usePaymentAction<Input = void, Answer = unknown>(
  send: (input: Input, signal?: AbortSignal) => Promise<Answer>,
  { refreshes, hasFiles = false, failed, clear, then, onFailure, ...options }: PaymentActionOptions<Input, Answer>,
) {
  const { t } = useI18n()
  const sendInTime = (input: Input) => (hasFiles ? send(input) : within(LONGEST_SILENCE, (signal) => send(input, signal)))
  return useApiAction(sendInTime, {
    lost: t('wallet.noAnswer'),
    ...options,
    then: (answer, input) => {
      then?.(answer, input)
      clear?.()
    },
    onFailure: (error, input) => {
      onFailure?.(error, input)
      if (isMade(error)) clear?.()
    },
    failed: (error, input) =>
      isMade(error)
        ? { variant: 'default', title: failureText(error, t('wallet.noAnswer')), description: '' }
        : (told(failed, error, input) ?? t('wallet.requestRefused')),
    refreshes: [sessionUserKey, ...refreshes],
  })
}
