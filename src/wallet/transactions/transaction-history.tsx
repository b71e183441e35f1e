import type { UseQueryResult } from '@tanstack/react-query'
import { Receipt } from 'lucide-react'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { ListCard } from '@/kit/list'
import { ListRow } from '@/kit/page'
import { WrittenText } from '@/kit/written-text'
import { isCredit, type Transaction } from '@/wallet/transaction'
import { TransactionSum, transactionStatuses } from '@/wallet/transaction-look'
import { TransactionIcon, References, useTransactionName } from '@/wallet/transactions/transaction-facts'
import { walletMoment } from '@/wallet/wallet-dates'

/** The page reads for it: a read of its own would start at each mount, show the page's skeleton, fail, and mount this again. */
export function TransactionHistory({ data, error, refetch }: Pick<UseQueryResult<Transaction[]>, 'data' | 'error' | 'refetch'>) {
  const { t, localized } = useI18n()
  const message = localized('Failed to fetch transactions', 'تعذّر تحميل المعاملات')
  return (
    <ListCard>
      {data === undefined && <QueryErrorState error={error} otherwise={message} onRetry={() => void refetch()} />}
      {data?.length === 0 && <EmptyState icon={Receipt} title={t('transactions.noTransactions')} />}
      {data?.map((transaction) => (
        <Row key={transaction.id} {...transaction} />
      ))}
    </ListCard>
  )
}

function Row({ id, type, status, amount, createdAt, reference, paymentReference, description }: Transaction) {
  const { language } = useI18n()
  const transactionName = useTransactionName()
  return (
    <ListRow
      className="max-sm:gap-2 max-sm:px-3 max-sm:*:nth-2:basis-32"
      media={<TransactionIcon type={type} />}
      title={<span className="hyphens-auto">{transactionName(type)}</span>}
      description={
        <span className="flex flex-col gap-0.5">
          {description && (
            <bdi className="wrap-anywhere">
              <WrittenText>{description}</WrittenText>
            </bdi>
          )}
          <bdi>{walletMoment(createdAt, language)}</bdi>
          <References reference={reference} paymentReference={paymentReference} testId={`copy-reference-${id}`} />
        </span>
      }
      end={
        <span className="flex flex-col items-end gap-1 max-sm:[&_svg]:hidden">
          <TransactionSum type={type} status={status} creditTone="primary">
            {amount === undefined ? '–' : `${isCredit(type) ? '+' : '-'}$${amount}`}
          </TransactionSum>
          <StatusBadge of={transactionStatuses} status={status} variant="outline" />
        </span>
      }
      data-testid={`row-transaction-${id}`}
    />
  )
}
