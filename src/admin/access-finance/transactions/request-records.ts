import { keepPreviousData, queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'
import { numberIn } from '@/core/helpers/typed-number'

function readRequest(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const player = recordOf(value.user)
  return {
    id: textOf(value.id),
    type: textOf(value.type),
    status: textOf(value.status),
    /** Dollars as decimal text, as they came. */
    amount: textOf(value.amount),
    /** What staff have booked instead, if it is known. */
    approvedAmount: textOf(value.approvedAmount),
    createdAt: textOf(value.createdAt),
    processedAt: textOf(value.processedAt),
    publicReference: textOf(value.publicReference),
    referenceId: textOf(value.referenceId),
    description: textOf(value.description),
    adminNote: textOf(value.adminNote),
    player: {
      username: textOf(player.username),
      nickname: textOf(player.nickname),
      accountId: textOf(player.accountId),
      balance: textOf(player.balance),
    },
  }
}

/** A deposit or withdrawal that a player has asked for. Absent texts are empty. */
export type MoneyRequest = Read<typeof readRequest>

/** What somebody has typed for a decision; an emptied amount stays empty. */
export interface DecisionDraft {
  amount?: string
  note?: string
}

export interface RequestFilters {
  type: string
  status: string
  search: string
}

const MOST_LISTED = 150
const chosen = (value: string) => (value === 'all' ? undefined : value)

/** The server finds and filters; what was shown stays until it has answered. */
export const requestsQuery = ({ type, status, search }: RequestFilters) =>
  queryOptions({
    queryKey: [
      '/api/admin/transactions',
      { type: chosen(type), status: chosen(status), q: search || undefined, pageSize: MOST_LISTED },
    ],
    select: (answer: unknown) => {
      const { data, summary, total } = recordOf(answer)
      const counts = recordOf(summary)
      return {
        requests: readList(data, readRequest),
        summary: {
          pending: numberOf(counts.pending),
          completed: numberOf(counts.completed),
          rejected: numberOf(counts.rejected),
        },
        total: readNumber(total),
      }
    },
    placeholderData: keepPreviousData,
    refetchInterval: 15_000,
  })

export const referenceOf = ({ publicReference, referenceId, id }: MoneyRequest): string => publicReference || referenceId || id

/** The approved sum as typed; undefined for one that the platform wouldn't book, and for what isn't clearly a sum ("1,000"). */
export function approvedAmount(text: string): number | undefined {
  const amount = numberIn(text) ?? 0
  return amount >= 0.01 && amount <= 1_000_000 ? amount : undefined
}
