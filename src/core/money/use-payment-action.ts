import type { QueryKey } from '@tanstack/react-query'
import { isRepeatedPayment } from '@/core/api/payment-operation-request'
import { isRefusal } from '@/core/api/request-failure'
import { type ApiActionOptions, useApiAction } from '@/core/api/use-api-action'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'

interface PaymentActionOptions<Input, Answer> extends Pick<ApiActionOptions<Input, Answer>, 'terms' | 'done' | 'then' | 'wayOut'> {
  refreshes: readonly QueryKey[]
  /** What to do when no answer came; otherwise a look at the transactions. */
  lost?: string
  /** No answer came, or what got none is asked for again: close the form, and show the list in which the thing would stand. */
  onUncertain?: () => void
  /** Files go with it, which take as long as they take. */
  hasFiles?: boolean
}

const LONGEST_SILENCE = 20_000

/** `useApiAction` for what moves the player's money: the balance is re-read, and a lost answer is told as one. */
export function usePaymentAction<Input = void, Answer = unknown>(
  send: (input: Input, signal?: AbortSignal) => Promise<Answer>,
  { refreshes, lost, onUncertain, hasFiles = false, ...options }: PaymentActionOptions<Input, Answer>,
) {
  const { t } = useI18n()
  const sendInTime = (input: Input) => (hasFiles ? send(input) : within(LONGEST_SILENCE, (signal) => send(input, signal)))
  return useApiAction(sendInTime, {
    ...options,
    refreshes: [['/api/user'], ...refreshes],
    lost: lost ?? t('wallet.noAnswer'),
    failed: (error) => {
      if (isRepeatedPayment(error) || !isRefusal(error)) onUncertain?.()
      return t('wallet.requestRefused')
    },
  })
}
