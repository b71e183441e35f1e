import { Check, Wallet } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CopyButton } from '@/wallet/copy-button'
import type { Transaction } from '@/wallet/transaction'
import { capitalised } from '@/core/helpers/capitalised'
import { depositLook, TypeIcon, type TypeLook, useTypeName, withdrawalLook } from '@/wallet/transaction-look'

const looks: Readonly<Record<string, TypeLook>> = {
  deposit: depositLook,
  withdrawal: withdrawalLook,
  win: { icon: Check, colour: 'text-success' },
}

export function TransactionIcon({ type }: { type: string }) {
  return <TypeIcon {...(looks[type] ?? { icon: Wallet, colour: 'text-muted-foreground' })} />
}

/** The server's own word in English, the wallet's label in every other language. */
export function useTransactionName() {
  const { language } = useI18n()
  const typeName = useTypeName()
  return (type: string) => (language === 'en' ? capitalised(type) : typeName(type))
}

/** What to quote when asking about a transaction. */
export function References({
  reference,
  paymentReference,
  testId,
}: Pick<Transaction, 'reference' | 'paymentReference'> & { testId: string }) {
  const { localized } = useI18n()
  return (
    <>
      <span className="flex items-center gap-1">
        <span className="min-w-0 wrap-anywhere">
          {localized('Ref', 'المرجع')}: <bdi className="inline-block font-mono">{reference}</bdi>
        </span>
        <CopyButton text={reference} testId={testId} />
      </span>
      {paymentReference !== undefined && (
        <span className="wrap-anywhere">
          {localized('Payment Ref', 'مرجع الدفع')}: <bdi className="inline-block font-mono">{paymentReference}</bdi>
        </span>
      )}
    </>
  )
}
