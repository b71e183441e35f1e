import type { QueryKey } from '@tanstack/react-query'
import { NO_SECURE_RANDOM } from '@/core/api/payment-operation-request'
import { isRefusal } from '@/core/api/request-failure'
import { type ApiActionOptions, useApiAction } from '@/core/api/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'

interface PaymentActionOptions<Input, Answer> extends Pick<ApiActionOptions<Input, Answer>, 'done' | 'then'> {
  refreshes: readonly QueryKey[]
  /** What to do when no answer came; otherwise a look at the transactions. */
  lost?: string
}

/** `useApiAction` for what moves the player's money: the balance is re-read, and a lost answer is told as one. */
export function usePaymentAction<Input = void, Answer = unknown>(
  send: (input: Input) => Promise<Answer>,
  { refreshes, lost, ...options }: PaymentActionOptions<Input, Answer>,
) {
  const { localized } = useI18n()
  return useApiAction(send, {
    ...options,
    refreshes: [['/api/user'], ...refreshes],
    failed: (error) => {
      if (error instanceof Error && error.message === NO_SECURE_RANDOM) return NO_SECURE_RANDOM
      if (isRefusal(error)) return localized('The request was refused.', 'تم رفض الطلب.')
      return (
        lost ??
        localized(
          'No answer came. Check your transactions before you try again.',
          'لم يصل رد. راجع معاملاتك قبل أن تحاول مرة أخرى.',
        )
      )
    },
  })
}
