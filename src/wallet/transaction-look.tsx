import type { ReactNode } from 'react'
import { ArrowDownToLine, ArrowUpFromLine, Check, Clock, type LucideIcon, X } from 'lucide-react'
import { capitalised } from '@/core/helpers/capitalised'
import type { StatusLooks } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { IconTile } from '@/kit/icon-tile'
import { Money } from '@/kit/money'
import type { Tone } from '@/kit/tone-style'
import { isCredit, type Transaction } from '@/wallet/transaction'

export interface TypeLook {
  icon: LucideIcon
  colour: string
}

export const depositLook: TypeLook = { icon: ArrowDownToLine, colour: 'text-success' }
export const withdrawalLook: TypeLook = { icon: ArrowUpFromLine, colour: 'text-destructive-text' }

export function TypeIcon({ icon: Icon, colour }: TypeLook) {
  return (
    <IconTile className={colour}>
      <Icon className="size-5" />
    </IconTile>
  )
}

interface TransactionSumProps extends Pick<Transaction, 'type' | 'status'> {
  creditTone: Tone
  children: ReactNode
}

/** Struck through where the money never moved. */
export function TransactionSum({ type, status, creditTone, children }: TransactionSumProps) {
  const isVoid = status === 'rejected' || status === 'cancelled'
  const tone = isCredit(type) ? creditTone : 'destructive'
  return (
    <Money tone={isVoid ? 'muted' : tone} className={cn('font-semibold', isVoid && 'line-through')}>
      {children}
    </Money>
  )
}

/** For the types that the catalogue has no label for. */
const arabicNames: Readonly<Record<string, string>> = {
  reward: 'جائزة',
  gift: 'هدية',
  transfer: 'حوالة',
  conversion: 'تحويل عملة',
}

export function useTypeName() {
  const { textOr, localized } = useI18n()
  return (type: string) => textOr(`wallet.type.${type}`, localized(capitalised(type), arabicNames[type] ?? capitalised(type)))
}

const pending = { variant: 'secondary', icon: Clock } as const
const done = { variant: 'success', icon: Check } as const
const refused = { variant: 'destructive', icon: X } as const

/** On the wallet's page. */
export const recentStatuses: StatusLooks = {
  pending: { ...pending, label: 'wallet.pending' },
  completed: { ...done, label: 'wallet.completed' },
  rejected: { ...refused, label: 'wallet.rejected' },
}

/** In the history of all transactions. */
export const transactionStatuses: StatusLooks = {
  pending: { ...pending, label: 'transactions.pending' },
  completed: { ...done, label: 'transactions.completed' },
  approved: { ...done, label: 'transactions.completed' },
  rejected: { ...refused, label: 'common.rejected' },
  cancelled: { ...refused, label: 'common.rejected' },
}
