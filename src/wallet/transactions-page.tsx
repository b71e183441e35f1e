import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { beginAnew, useReloadedState } from '@/core/actions/drafts'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { ListSkeleton } from '@/kit/list'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { MoneyButtons } from '@/wallet/money-buttons'
import type { WalletDialogProps } from '@/wallet/money-dialog'
import { ApprovalQueue } from '@/wallet/transactions/approval-queue'
import { DepositStepsDialog } from '@/wallet/transactions/deposit-steps-dialog'
import { TransactionHistory } from '@/wallet/transactions/transaction-history'
import { WithdrawalRequestDialog } from '@/wallet/transactions/withdrawal-request-dialog'
import { pendingTransactionsQuery, transactionsQuery } from '@/wallet/wallet-reads'

/** Everything in dollars, whatever the balance currency. */
export default function TransactionsPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const { data, error, isPending, refetch } = useQuery(transactionsQuery)
  const decides = user?.role === 'admin' || user?.role === 'agent'
  const { data: pending } = useQuery({ ...pendingTransactionsQuery, enabled: decides })
  const [tab, setTab] = useState('all')

  return (
    <Page>
      <PageHeader title={t('transactions.title')} actions={<Requests onUncertain={() => setTab('all')} />} />
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList>
          <TabsTrigger value="all" data-testid="tab-all-transactions">
            {t('transactions.myTransactions')}
          </TabsTrigger>
          {decides && (
            <TabsTrigger value="pending" data-testid="tab-pending">
              {`${t('transactions.pending')} (${pending?.length ?? '–'})`}
            </TabsTrigger>
          )}
        </TabsList>
        <TabsContent value="all">
          {isPending ? <ListSkeleton rows={8} /> : <TransactionHistory data={data} error={error} refetch={refetch} />}
        </TabsContent>
        {decides && (
          <TabsContent value="pending">
            <ApprovalQueue />
          </TabsContent>
        )}
      </Tabs>
    </Page>
  )
}

function Requests({ onUncertain }: Pick<WalletDialogProps, 'onUncertain'>) {
  const { t } = useI18n()
  const [modal, setModal] = useReloadedState<'deposit' | 'withdraw' | null>('money dialog', null)
  const dialog = (name: typeof modal) => ({
    open: modal === name,
    onOpenChange: () => setModal(null),
    onUncertain: () => {
      setModal(null)
      onUncertain()
    },
  })
  const open = (name: typeof modal) => {
    // A dialog that closes behind another tab keeps its fields: after a reload, they would offer once more what has been paid.
    beginAnew()
    setModal(name)
  }
  return (
    <>
      <MoneyButtons deposit={t('transactions.deposit')} withdraw={t('transactions.withdraw')} onOpen={open} />
      <DepositStepsDialog {...dialog('deposit')} />
      <WithdrawalRequestDialog {...dialog('withdraw')} />
    </>
  )
}
