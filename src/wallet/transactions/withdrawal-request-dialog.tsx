import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { briefAmount, formatUsd, typedSum } from '@/core/money/money'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { BalanceAfterwards, MoneyDialog, type WalletDialogProps } from '@/wallet/money-dialog'
import { requestWithdrawal, type WithdrawalRequest } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { MethodSelect } from '@/wallet/transactions/method-select'
import { withdrawalMethodsQuery } from '@/wallet/wallet-reads'
import { useWithdrawalPassword } from '@/wallet/withdrawal-password-field'

/** A withdrawal in dollars by a method of the catalogue. Begins anew each time it opens. */
export function WithdrawalRequestDialog({ open, onOpenChange, onUncertain }: WalletDialogProps) {
  const { t } = useI18n()
  const withdrawal = usePaymentAction(requestWithdrawal, {
    done: { title: t('transactions.success'), description: t('transactions.withdrawSuccess') },
    refreshes: [['/api/transactions']],
    onUncertain,
    then: () => onOpenChange(false),
  })
  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={withdrawal.isPending}
      title={t('transactions.requestWithdrawal')}
      description={t('transactions.enterWithdrawAmount')}
    >
      <Fields isSending={withdrawal.isPending} onSubmit={withdrawal.run} />
    </MoneyDialog>
  )
}

interface FieldsProps {
  isSending: boolean
  onSubmit: (withdrawal: WithdrawalRequest) => void
}

function Fields({ isSending, onSubmit }: FieldsProps) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const methods = useQuery(withdrawalMethodsQuery)
  const [methodId, chooseMethod] = useState('')
  const [amount, setAmount] = useState('')
  const password = useWithdrawalPassword()
  const sum = typedSum(amount)
  const balance = readNumber(user?.balance) ?? 0
  const isTooMuch = sum !== undefined && sum > balance
  return (
    <>
      {methods.isError && <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />}
      <MethodSelect methods={methods.data ?? []} value={methodId} onValueChange={chooseMethod} testId="select-withdraw-method" />
      <SumFormRow
        id="withdrawal-amount"
        label={`${t('transactions.amount')} ($)`}
        value={amount}
        onValueChange={setAmount}
        currency="USD"
        placeholder={t('transactions.enterAmount')}
        trouble={isTooMuch && localized('This is more than your balance.', 'هذا أكثر من رصيدك.')}
        hint={
          <>
            {t('transactions.availableBalance')}: <Money>{formatUsd(user?.balance)}</Money>
          </>
        }
        data-testid="input-withdraw-amount"
      />
      {password.field}
      {sum !== undefined && !isTooMuch && (
        <DetailList className="rounded-lg bg-muted px-4">
          <BalanceAfterwards>{formatUsd(balance - sum)}</BalanceAfterwards>
        </DetailList>
      )}
      <Button
        className="w-full"
        loading={isSending}
        disabled={methodId === '' || sum === undefined || isTooMuch || password.isMissing}
        onClick={() => onSubmit({ amount: amount.trim(), paymentMethodId: methodId, ...password.take() })}
        data-testid="button-submit-withdraw"
      >
        {t('transactions.submitRequest')} {sum !== undefined && <Money>{briefAmount(sum, 'USD')}</Money>}
      </Button>
    </>
  )
}
