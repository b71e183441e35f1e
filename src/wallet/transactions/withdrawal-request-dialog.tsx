import { useQuery } from '@tanstack/react-query'
import { useReloadedState } from '@/core/actions/drafts'
import { briefAmount, formatUsd } from '@/core/money/money'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { BalanceAfterwards, type WalletDialogProps } from '@/wallet/money-dialog'
import { requestWithdrawal, type WithdrawalRequest } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { MethodSelect } from '@/wallet/transactions/method-select'
import { RequestDialog } from '@/wallet/transactions/request-dialog'
import { useChosenMethod } from '@/wallet/use-chosen-method'
import { useFreeFunds } from '@/wallet/use-free-funds'
import { usePayoutAccount } from '@/wallet/use-payout-account'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { withdrawalMethodsQuery } from '@/wallet/wallet-reads'
import { useWithdrawalPassword } from '@/wallet/withdrawal-password-field'

/** A withdrawal in dollars by a method of the catalogue. */
export function WithdrawalRequestDialog(dialog: WalletDialogProps) {
  const { t } = useI18n()
  return (
    <RequestDialog
      {...dialog}
      send={requestWithdrawal}
      title={t('transactions.requestWithdrawal')}
      description={t('transactions.enterWithdrawAmount')}
      done={t('transactions.withdrawSuccess')}
    >
      {({ isSending, run }) => <Fields isSending={isSending} onSubmit={run} />}
    </RequestDialog>
  )
}

interface FieldsProps {
  isSending: boolean
  onSubmit: (withdrawal: WithdrawalRequest) => void
}

function Fields({ isSending, onSubmit }: FieldsProps) {
  const { t } = useI18n()
  const { balance } = useWalletMoney()
  const { free, frozenNote } = useFreeFunds()
  const methods = useQuery(withdrawalMethodsQuery)
  const { method, choose, trouble } = useChosenMethod('withdrawal method', methods.data)
  const [amount, setAmount] = useReloadedState('requested sum', '')
  const payout = usePayoutAccount(method)
  const password = useWithdrawalPassword()
  const sum = numberIn(amount)
  const isTooMuch = sum !== undefined && sum > (free ?? Infinity)
  const isPayable = sum !== undefined && sum > 0 && !isTooMuch
  return (
    <>
      {methods.isLoadingError && <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />}
      <MethodSelect
        methods={methods.data ?? []}
        value={method?.id ?? ''}
        onValueChange={choose}
        error={trouble}
        testId="select-withdraw-method"
      />
      {payout.field}
      <SumFormRow
        id="withdrawal-amount"
        label={`${t('transactions.amount')} ($)`}
        value={amount}
        onValueChange={setAmount}
        currency="USD"
        placeholder={t('transactions.enterAmount')}
        error={isTooMuch && t('wallet.aboveBalance')}
        hint={
          <>
            {t('transactions.availableBalance')}: <Money>{free === undefined ? '–' : formatUsd(free)}</Money>
            {frozenNote && <span className="block">{frozenNote}</span>}
          </>
        }
        data-testid="input-withdraw-amount"
      />
      {password.field}
      {isPayable && (
        <DetailList className="rounded-lg bg-muted px-4">
          {payout.line}
          {balance !== undefined && <BalanceAfterwards>{formatUsd(balance - sum)}</BalanceAfterwards>}
        </DetailList>
      )}
      <Button
        className="w-full"
        loading={isSending}
        disabled={method === undefined || !isPayable || payout.account === '' || password.isMissing}
        onClick={() =>
          method &&
          onSubmit({ amount: amount.trim(), paymentMethodId: method.id, walletNumber: payout.account, ...password.take() })
        }
        data-testid="button-submit-withdraw"
      >
        {t('transactions.submitRequest')} {isPayable && <Money>{briefAmount(sum, 'USD')}</Money>}
      </Button>
    </>
  )
}
