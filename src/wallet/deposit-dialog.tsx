import { ArrowDownToLine } from 'lucide-react'
import { currencyRate, formatCurrencyAmount, normalizeCurrencyCode, wholeCents } from '@/core/money/money'
import { useReloadedState } from '@/core/actions/drafts'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { playSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'
import { depositCurrency, expectedCredit } from '@/wallet/deposit-rules'
import { BalanceAfterwards, MoneyDialog, MoneyDialogFooter, type WalletDialogProps } from '@/wallet/money-dialog'
import { NoRecoveryNotice } from '@/wallet/no-recovery-notice'
import { requestDeposit, requestRefreshes } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { useDepositKind } from '@/wallet/use-deposit-kind'
import { useRateTerms } from '@/wallet/use-money-terms'
import { useSumField } from '@/wallet/use-sum-field'
import { useWalletMoney } from '@/wallet/use-wallet-money'

const PRESETS = [10, 25, 50, 100, 250, 500]

/** Tells of money that the player has paid in from outside. Its fields stay when it is closed. */
export function DepositDialog({ open, onOpenChange, onUncertain, linkedDollars }: WalletDialogProps) {
  const { t, localized } = useI18n()
  const { money, balance, fromDollars, brief } = useWalletMoney()
  const [chosenCurrency, chooseCurrency] = useReloadedState('deposit currency', 'USD')
  const currency = depositCurrency(chosenCurrency, money)
  if (money.allowedDepositCurrencies && currency !== chosenCurrency) chooseCurrency(currency)
  const balanceCurrency = normalizeCurrencyCode(money.balanceCurrency)
  const rate = currencyRate(currency, money) ?? (currency === 'USD' ? 1 : undefined)
  const amount = useSumField('deposit sum', { currency, rate, dollars: linkedDollars })
  const kind = useDepositKind(open, { currency, rate, symbols: money.currencySymbolByCode })
  const [reference, setReference] = useReloadedState('deposit reference', '')
  const [sender, setSender] = useReloadedState('deposit sender', '')

  const deposit = usePaymentAction(requestDeposit, {
    terms: [useRateTerms(open, currency, money.balanceCurrency), kind.terms],
    done: { title: t('common.success'), description: t('wallet.depositSuccess') },
    refreshes: requestRefreshes,
    onUncertain,
    then: () => {
      playSound('coin')
      onOpenChange(false)
    },
    clear: () => {
      amount.type('')
      kind.clear()
      setReference('')
      setSender('')
    },
  })
  const send = (sum: number) =>
    deposit.run({
      amount: sum,
      paymentMethod: kind.id,
      paymentReference: reference.trim(),
      walletNumber: sender.trim() || undefined,
      currency,
    })

  const written = (sum: number) => formatCurrencyAmount(sum, currency, money.currencySymbolByCode)
  const expected = expectedCredit(amount.sum, currency, money)
  const currencies = [...new Set([...(money.allowedDepositCurrencies ?? []), currency])]
  const isOutside = kind.name !== undefined && amount.sum !== undefined && !kind.takes(amount.sum)
  const trouble = amount.trouble || (isOutside && t('wallet.amountOutsideLimits'))
  const isComplete = amount.sum !== undefined && !trouble && kind.hasAccounts && reference.trim() !== ''
  const referenceLabel = localized('Payment Reference / Receipt', 'مرجع الدفع / الإيصال')

  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={deposit.isSending}
      icon={<ArrowDownToLine className="text-success" aria-hidden />}
      title={t('wallet.deposit')}
      description={t('wallet.depositDesc')}
    >
      <NoRecoveryNotice />
      <SumFormRow
        id="deposit-amount"
        label={t('wallet.amount')}
        value={amount.text}
        onValueChange={amount.type}
        currency={currency}
        quickAmounts={PRESETS.map((sum) => ({
          value: String(sum),
          label: <Money>{written(sum)}</Money>,
          disabled: !kind.takes(sum),
        }))}
        error={trouble}
        data-testid="input-deposit-amount"
      />
      <FormRow
        label={localized('Deposit Currency', 'عملة الإيداع')}
        htmlFor="deposit-currency"
        hint={money.isBalanceCurrencyLocked && t('wallet.lockedCurrencyNotice', { currency: balanceCurrency })}
      >
        <Select
          id="deposit-currency"
          value={currency}
          onValueChange={(next) => {
            chooseCurrency(next)
            amount.moveTo(next)
          }}
          options={currencies.map((code) => ({ value: code, label: code }))}
          disabled={money.isBalanceCurrencyLocked}
          triggerTestId="select-deposit-currency"
        />
      </FormRow>
      {expected && (
        <div className="flex flex-col gap-1 rounded-lg bg-muted px-4 py-3 text-sm" data-testid="deposit-preview">
          <span className="text-muted-foreground">
            {t('wallet.exchangeRate')}:{' '}
            <Money>
              1 USD = {expected.rate.toFixed(6)} {currency}
            </Money>
          </span>
          <Money className="font-medium whitespace-normal">
            {amount.sum?.toFixed(2)} {currency} ≈ {expected.credit.symbol}
            {expected.credit.amount.toFixed(2)} {expected.credit.currency}
          </Money>
        </div>
      )}
      {kind.field}
      <AccountFormRow
        id="deposit-reference"
        label={referenceLabel}
        value={reference}
        onValueChange={setReference}
        placeholder={localized('Enter receipt or reference number', 'أدخل رقم الإيصال أو المرجع')}
      />
      <AccountFormRow
        id="deposit-sender"
        label={localized('Sender Wallet / Account Number', 'رقم محفظة / حساب المرسل')}
        value={sender}
        onValueChange={setSender}
        placeholder={localized('Your wallet or account number', 'رقم محفظتك أو حسابك')}
      />
      {amount.sum !== undefined && !trouble && kind.name && (
        <DetailList className="rounded-lg bg-muted px-4" data-testid="deposit-summary">
          <Detail label={t('wallet.paymentMethod')}>{kind.name}</Detail>
          {rate !== undefined && balance !== undefined && (
            <BalanceAfterwards isApprovedFirst>{fromDollars(balance + wholeCents(amount.sum / rate))}</BalanceAfterwards>
          )}
        </DetailList>
      )}
      <MoneyDialogFooter
        isSending={deposit.isSending}
        isComplete={isComplete}
        missing={[
          amount.text.trim() === '' && t('wallet.amount'),
          kind.name === undefined && t('wallet.paymentMethod'),
          reference.trim() === '' && referenceLabel,
        ]}
        onCancel={() => onOpenChange(false)}
        onConfirm={() => amount.sum !== undefined && send(amount.sum)}
        sum={brief(amount.sum, currency)}
        testId="button-confirm-deposit"
      >
        {t('wallet.confirmDeposit')}
      </MoneyDialogFooter>
    </MoneyDialog>
  )
}
