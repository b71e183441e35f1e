import { useQuery } from '@tanstack/react-query'
import { ArrowUpFromLine } from 'lucide-react'
import { currencyRate, dollarsToSend, formatUsd } from '@/core/money/money'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { playSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { leftToRight } from '@/core/translation/isolated'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { isTaken, limitsIn } from '@/wallet/deposit-rules'
import { MethodChoice } from '@/wallet/method-choice'
import { BalanceAfterwards, MoneyDialog, MoneyDialogFooter, type WalletDialogProps } from '@/wallet/money-dialog'
import { requestRefreshes, requestWithdrawal } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { useChosenMethod } from '@/wallet/use-chosen-method'
import { useFreeFunds } from '@/wallet/use-free-funds'
import { useRateTerms } from '@/wallet/use-money-terms'
import { usePayoutAccount } from '@/wallet/use-payout-account'
import { useSumField } from '@/wallet/use-sum-field'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { withdrawalMethodsQuery } from '@/wallet/wallet-reads'
import { useWithdrawalPassword } from '@/wallet/withdrawal-password-field'

const PRESETS = [10, 25, 50, 100]

/** Asks for money to be paid out. Its fields stay when it is closed. */
export function WithdrawalDialog({ open, onOpenChange, onUncertain }: WalletDialogProps) {
  const { t } = useI18n()
  const { money, balance, written, fromDollars, brief } = useWalletMoney()
  const { free, available, frozenNote } = useFreeFunds()
  const { currency } = available
  const methods = useQuery({ ...withdrawalMethodsQuery, enabled: open })
  const amount = useSumField('withdrawn sum', { currency, rate: currencyRate(currency, money) })
  const { method, choose, trouble: methodTrouble } = useChosenMethod('withdrawal method', methods.data)
  const payout = usePayoutAccount(method)
  const password = useWithdrawalPassword()

  const withdrawal = usePaymentAction(requestWithdrawal, {
    terms: [useRateTerms(open, currency)],
    done: { title: t('common.success'), description: t('wallet.withdrawSuccess') },
    refreshes: requestRefreshes,
    onUncertain,
    then: () => {
      playSound('success')
      onOpenChange(false)
    },
    clear: () => {
      amount.type('')
      choose('')
      payout.clear()
    },
  })

  const isTooMuch = amount.sum !== undefined && amount.sum > (available.amount ?? Infinity)
  const dollars = dollarsToSend(amount.text, money, { most: free ?? Infinity })
  const isOutside = amount.sum !== undefined && method !== undefined && !isTaken(Number(dollars), 1, [method])
  const { least, most } = method ? limitsIn(1, method) : {}
  const limits = method && `${t('deposit.minMax')}: ${leftToRight(`${fromDollars(least)} – ${fromDollars(most)}`)}`
  const trouble = isTooMuch ? t('wallet.aboveBalance') : amount.trouble || (isOutside && t('wallet.amountOutsideLimits'))
  const isComplete = amount.sum !== undefined && !trouble && payout.account !== '' && !password.isMissing
  const presets = PRESETS.map((sum) => ({ value: String(sum), label: <Money>{written(sum)}</Money> }))
  const all = available.amount === undefined ? [] : [{ value: available.amount.toFixed(2), label: t('wallet.wholeBalance') }]

  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={withdrawal.isSending}
      icon={<ArrowUpFromLine className="text-destructive-text" aria-hidden />}
      title={t('wallet.withdraw')}
      description={t('wallet.withdrawDesc')}
    >
      <div className="rounded-lg bg-muted px-4 py-3 text-sm">
        {t('wallet.availableBalance')}: <Money className="font-semibold">{written(available.amount)}</Money>
        {frozenNote && <p className="text-xs text-muted-foreground">{frozenNote}</p>}
      </div>
      <SumFormRow
        id="withdrawal-amount"
        label={t('wallet.amount')}
        value={amount.text}
        onValueChange={amount.type}
        currency={currency}
        quickAmounts={[...presets, ...all]}
        hint={limits}
        error={trouble}
        data-testid="input-withdraw-amount"
      />
      {methods.isLoadingError ? (
        <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />
      ) : (
        <MethodChoice
          label={t('wallet.paymentMethod')}
          methods={methods.data ?? []}
          chosen={method?.id ?? ''}
          onChoose={choose}
          error={methodTrouble}
          isWide
        />
      )}
      {payout.field}
      {password.field}
      {amount.sum !== undefined && !trouble && method && (
        <DetailList className="rounded-lg bg-muted px-4" data-testid="withdrawal-summary">
          <Detail label={t('wallet.paymentMethod')}>
            <span className="flex flex-col items-end">
              <bdi>{method.name}</bdi>
              <bdi className="text-xs font-normal text-muted-foreground">{method.processingTime}</bdi>
            </span>
          </Detail>
          {payout.line}
          {currency !== 'USD' && (
            <Detail label={t('wallet.fromBalance')}>
              <Money>{formatUsd(dollars)} USD</Money>
            </Detail>
          )}
          {balance !== undefined && <BalanceAfterwards>{fromDollars(balance - Number(dollars))}</BalanceAfterwards>}
        </DetailList>
      )}
      <MoneyDialogFooter
        isSending={withdrawal.isSending}
        isComplete={isComplete}
        missing={[
          amount.text.trim() === '' && t('wallet.amount'),
          method === undefined && t('wallet.paymentMethod'),
          payout.account === '' && t('wallet.payoutAccount'),
          password.field && password.isMissing && t('settings.withdrawalPassword'),
        ]}
        onCancel={() => onOpenChange(false)}
        onConfirm={() =>
          method &&
          withdrawal.run({ amount: dollars, paymentMethodId: method.id, walletNumber: payout.account, ...password.take() })
        }
        sum={brief(amount.sum, currency)}
        testId="button-confirm-withdraw"
      >
        {t('wallet.confirmWithdraw')}
      </MoneyDialogFooter>
    </MoneyDialog>
  )
}
