import { type QueryKey, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { readJson } from '@/core/api/read-json'
import { useApiAction } from '@/core/api/use-api-action'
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
  /** The key of the read that says what can be claimed, and when it was last read. */
  statusKey: QueryKey
  readAt: number
  /** What else a refusal may mean to be out of date. */
  alsoRefreshes?: readonly QueryKey[]
  done: (result: RewardClaimResult) => ToastRecord
  /** Where the server said nothing. */
  failed?: string
  then: (result: RewardClaimResult) => void
}

export interface RewardClaim {
  run: () => void
  isPending: boolean
  /** Also until the status has been read again. */
  isBusy: boolean
}

/** Claims a reward, and keeps its button from another claim until the status has been read again. */
export function useRewardClaim({ send, statusKey, readAt, alsoRefreshes = [], done, failed, then }: RewardClaimOptions): RewardClaim {
  const [claimedAt, setClaimedAt] = useState(0)
  const cache = useQueryClient()
  const claim = async () => {
    try {
      return readRewardClaim(await readJson(await send()))
    } catch (error) {
      // A refused one was mostly claimed in another tab.
      void cache.invalidateQueries({ queryKey: statusKey })
      throw error
    }
  }
  const { run, isPending } = useApiAction(claim, {
    done: (result) => done(result),
    failed,
    refreshes: [statusKey, ...alsoRefreshes, ...moneyKeys],
    then: (result) => {
      setClaimedAt(Date.now())
      then(result)
    },
  })
  return { run: () => run(), isPending, isBusy: isPending || claimedAt > readAt }
}
