import { queryOptions } from '@tanstack/react-query'
import { readTexts } from '@/admin/shared/read-texts'
import { readList, readNumber, recordOf } from '@/core/records/read-values'

/** Figures by name; what the server left out is absent. */
type Figures = Readonly<Record<string, number | undefined>>

const readFigures = (answer: unknown): Figures =>
  Object.fromEntries(Object.entries(recordOf(answer)).map(([name, value]) => [name, readNumber(value)]))

export const adminStatsQuery = queryOptions({ queryKey: ['/api/admin/stats'], select: readFigures })

/** How many deposits and withdrawals wait for staff. */
export const waitingRequestsQuery = queryOptions({
  queryKey: ['/api/admin/transactions', { status: 'pending', pageSize: 1 }],
  select: (answer: unknown) => readNumber(recordOf(recordOf(answer).summary).pending),
  refetchInterval: 15_000,
})

export const platformStatsQuery = queryOptions<unknown, Error, Figures>({
  queryKey: ['/api/platform/stats'],
  select: readFigures,
  refetchInterval: 15_000,
})

export const adminSearchQuery = (text: string) =>
  queryOptions({
    queryKey: ['/api/admin/search', { q: text }],
    select: (answer: unknown) => {
      const { users, transactions, currencyLedger } = recordOf(answer)
      return {
        users: readList(users, readTexts('id', 'username', 'email', 'status')),
        transactions: readList(transactions, readTexts('id', 'type', 'amount', 'referenceId', 'status')),
        currencyLedger: readList(
          currencyLedger,
          readTexts('id', 'type', 'amount', 'description', 'referenceType', 'referenceId'),
        ),
      }
    },
  })
