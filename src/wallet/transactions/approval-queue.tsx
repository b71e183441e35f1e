import { useQuery } from '@tanstack/react-query'
import { ListChecks } from 'lucide-react'
import { Fragment } from 'react'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { ListRow, Section } from '@/kit/page'
import { Spinner } from '@/kit/spinner'
import { useHeldRows } from '@/kit/use-held-rows'
import { WrittenText } from '@/kit/written-text'
import type { Transaction } from '@/wallet/transaction'
import { TransactionIcon, References, useTransactionName } from '@/wallet/transactions/transaction-facts'
import { pendingTransactionsQuery } from '@/wallet/wallet-reads'

/** The requests that agents decide. */
export function ApprovalQueue() {
  const { t, localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(pendingTransactionsQuery)
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id, false, 'lookup')
  return (
    <Section title={t('transactions.pendingApprovals')}>
      {isPending ? (
        <ListSkeleton rows={3} />
      ) : (
        <ListCard ref={list}>
          {data === undefined && (
            <QueryErrorState
              error={error}
              otherwise={localized('Failed to fetch pending', 'تعذّر تحميل الطلبات المعلقة')}
              onRetry={() => void refetch()}
            />
          )}
          {data?.length === 0 && <EmptyState icon={ListChecks} title={t('transactions.noPending')} />}
          <LongList items={rows}>
            {(transaction, place) => (
              <div key={transaction.id} {...left(transaction)}>
                <Row transaction={transaction} place={place} />
              </div>
            )}
          </LongList>
        </ListCard>
      )}
    </Section>
  )
}

/** Holds its own action: one decision neither frees nor blocks another. */
function Row({ transaction, place }: { transaction: Transaction; place: number }) {
  const { id, userId, type, amount, reference, paymentReference, description } = transaction
  const { t, localized } = useI18n()
  const decision = useApiAction(
    (status: 'completed' | 'rejected') => sendApiRequest('PATCH', apiPath`/api/transactions/${id}/process`, { status }),
    {
      // Which request, and how: a slip of the finger is seen at once.
      done: (_, status) => ({
        of: 'decisions',
        title: t('transactions.success'),
        description: `${t('transactions.processed')}: ${t(status === 'completed' ? 'transactions.approve' : 'transactions.reject')} · $${amount ?? '–'}`,
      }),
      refreshes: [['/api/transactions'], ['/api/transactions/pending']],
    },
  )
  const isBusy = decision.isBusy
  const transactionName = useTransactionName()
  const approve = t('transactions.approve')
  return (
    <ListRow
      className="max-sm:flex-wrap max-sm:*:last:w-full"
      media={<TransactionIcon type={type} />}
      title={transactionName(type)}
      description={
        <span className="flex flex-col gap-0.5">
          <span>
            {localized('User ID', 'رقم المستخدم')}: <bdi className="font-mono">{userId.slice(0, 8)}...</bdi>
          </span>
          {description && (
            <bdi className="wrap-anywhere">
              <WrittenText>{description}</WrittenText>
            </bdi>
          )}
          <References reference={reference} paymentReference={paymentReference} testId={`copy-pending-reference-${id}`} />
        </span>
      }
      end={
        // The next request moves up under the finger: its buttons are new ones, which take no press at first.
        <Fragment key={place}>
          <Money className="me-2 font-semibold max-sm:me-auto">{amount === undefined ? '–' : `$${amount}`}</Money>
          <Button
            size="sm"
            className="min-w-24"
            disabled={isBusy}
            aria-label={approve}
            onClick={() => decision.run('completed')}
            data-testid={`button-approve-${id}`}
          >
            {isBusy ? <Spinner /> : approve}
          </Button>
          <Button
            size="sm"
            variant="destructive"
            disabled={isBusy}
            onClick={() => decision.run('rejected')}
            data-testid={`button-reject-${id}`}
          >
            {t('transactions.reject')}
          </Button>
        </Fragment>
      }
      data-testid={`row-pending-${id}`}
    />
  )
}
