import { queryOptions } from '@tanstack/react-query'
import type { DepositConfig } from '@/core/money/money'

/** Money settings change rarely: the pages that show money share one reading for a minute. */
export const depositConfigQueryOptions = { staleTime: 60_000, refetchOnWindowFocus: false } as const

export const depositConfigQuery = queryOptions<DepositConfig>({
  queryKey: ['/api/transactions/deposit-config'],
  ...depositConfigQueryOptions,
})
