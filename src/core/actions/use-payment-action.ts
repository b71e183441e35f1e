import type { QueryKey } from '@tanstack/react-query'
import { sessionUserKey } from '@/core/access/session-events'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'

interface PaymentActionOptions<Input, Answer>
  extends Pick<ApiActionOptions<Input, Answer>, 'terms' | 'done' | 'lost' | 'onFailure' | 'onUncertain' | 'then' | 'failed'> {
  refreshes: readonly QueryKey[]
  /** Sending files may take longer than an answer may. */
  hasFiles?: boolean
}

const LONGEST_SILENCE = 20_000

/** `useApiAction` for what moves the player's money: the balance is re-read, and a lost answer is told as one. */
export function usePaymentAction<Input = void, Answer = unknown>(
  send: (input: Input, signal?: AbortSignal) => Promise<Answer>,
  { refreshes, hasFiles = false, ...options }: PaymentActionOptions<Input, Answer>,
) {
  const { t } = useI18n()
  const sendInTime = (input: Input) => (hasFiles ? send(input) : within(LONGEST_SILENCE, (signal) => send(input, signal)))
  return useApiAction(sendInTime, {
    lost: t('wallet.noAnswer'),
    failed: t('wallet.requestRefused'),
    ...options,
    refreshes: [sessionUserKey, ...refreshes],
  })
}
