import type { QueryKey } from '@tanstack/react-query'
import { readJson } from '@/core/api/read-json'
import { useApiAction } from '@/core/actions/use-api-action'
import { coinText } from '@/core/money/project-currency'
import { readNumber, recordOf } from '@/core/records/read-values'
import type { ToastRecord } from '@/kit/toast-manager'
import { moneyKeys } from '@/wallet/wallet-reads'

export interface RewardClaimResult {
  /** Of the platform's coin, with two decimals. */
  amount: string
  /** Of the credit; empty where the server named none. */
  reference: string
}

export function readRewardClaim(answer: unknown): RewardClaimResult {
  const { amount, referenceId } = recordOf(answer)
  return { amount: coinText(readNumber(amount), 2), reference: typeof referenceId === 'string' ? referenceId : '' }
}

interface RewardClaimOptions {
  send: () => Promise<Response>
  /** The keys of the reads that say what can be claimed. */
  refreshes: readonly QueryKey[]
  done: (result: RewardClaimResult) => ToastRecord
  /** Where the server said nothing. */
  failed?: string
  then: (result: RewardClaimResult) => void
}

export type RewardClaim = ReturnType<typeof useRewardClaim>

export function useRewardClaim({ send, refreshes, ...told }: RewardClaimOptions) {
  const { run, isBusy } = useApiAction(async () => readRewardClaim(await readJson(await send())), {
    ...told,
    refreshes: [...refreshes, ...moneyKeys],
  })
  return { run: () => run(), isBusy }
}
