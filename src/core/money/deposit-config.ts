import { queryOptions } from '@tanstack/react-query'
import type { DepositConfig } from '@/core/money/money'

/** For reads that show money: somebody who comes back to the window finds them up to date. */
export const depositConfigQueryOptions = { refetchOnWindowFocus: true } as const

export const depositConfigQuery = queryOptions<DepositConfig>({
  queryKey: ['/api/transactions/deposit-config'],
  // Every part that shows a sum asks as it appears: one answer serves those that appear together.
  staleTime: 1000,
  refetchOnWindowFocus: 'always',
})
