import { useQuery } from '@tanstack/react-query'
import { History, Swords, Trophy } from 'lucide-react'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Section } from '@/kit/page'
import { tints } from '@/kit/tints'
import { WrittenText } from '@/kit/written-text'
import { isCredit, type Transaction } from '@/wallet/transaction'
import {
  depositLook,
  recentStatuses,
  TransactionSum,
  TypeIcon,
  type TypeLook,
  useTypeName,
  withdrawalLook,
} from '@/wallet/transaction-look'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { walletDay } from '@/wallet/wallet-dates'
import { recentTransactionsQuery } from '@/wallet/wallet-reads'

const winLook: TypeLook = { icon: Trophy, colour: 'text-success' }

const looks: Readonly<Record<string, TypeLook>> = {
  deposit: depositLook,
  withdrawal: withdrawalLook,
  stake: { icon: Swords, colour: tints.orange.text },
  win: winLook,
  bonus: winLook,
  reward: winLook,
  refund: depositLook,
}
const otherLook: TypeLook = { icon: History, colour: 'text-muted-foreground' }

export function RecentTransactions() {
  const { t } = useI18n()
  return (
    <Section title={t('wallet.recentTransactions')}>
      <Rows />
    </Section>
  )
}

function Rows() {
  const { t, localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(recentTransactionsQuery)
  if (isPending) return <ListSkeleton rows={3} />
  if (data === undefined) {
    const message = localized('Failed to fetch transactions', 'تعذّر تحميل المعاملات')
    return (
      <ListCard>
        <QueryErrorState compact error={error} otherwise={message} onRetry={() => void refetch()} className="px-4 py-3" />
      </ListCard>
    )
  }
  if (data.length === 0) {
    return (
      <ListCard>
        <EmptyState icon={History} title={t('wallet.noTransactions')} />
      </ListCard>
    )
  }
  return (
    <ListCard>
      {data.map((transaction) => (
        <Row key={transaction.id} {...transaction} />
      ))}
    </ListCard>
  )
}

function Row({ id, type, status, amount, createdAt, description }: Transaction) {
  const { language } = useI18n()
  const typeName = useTypeName()
  const { fromDollars } = useWalletMoney()
  return (
    <ListRow
      media={<TypeIcon {...(looks[type] ?? otherLook)} />}
      title={typeName(type)}
      description={
        <span className="flex min-w-0 flex-col gap-0.5">
          {description && (
            <bdi className="line-clamp-2 wrap-anywhere">
              <WrittenText>{description}</WrittenText>
            </bdi>
          )}
          <span>{walletDay(createdAt, language)}</span>
        </span>
      }
      end={
        <span className="flex flex-col items-end gap-1">
          <TransactionSum type={type} status={status} creditTone="success">
            {isCredit(type) ? '+' : '-'}
            {fromDollars(amount)}
          </TransactionSum>
          <StatusBadge of={recentStatuses} status={status} variant="outline" />
        </span>
      }
      data-testid={`row-transaction-${id}`}
    />
  )
}
