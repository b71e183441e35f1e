import { useQuery } from '@tanstack/react-query'
import { useReloadedState } from '@/core/actions/drafts'
import { lastRead } from '@/core/api/last-read'
import { briefAmount } from '@/core/money/money'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { NotReadAgain } from '@/core/parts/not-read-again'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { WrittenText } from '@/kit/written-text'
import { isTaken } from '@/wallet/deposit-rules'
import type { WalletDialogProps } from '@/wallet/money-dialog'
import { NoRecoveryNotice } from '@/wallet/no-recovery-notice'
import { OwnAccountId } from '@/wallet/own-account-id'
import type { PaymentMethod } from '@/wallet/payment-method'
import { type DepositRequest, requestDeposit } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { MethodSelect } from '@/wallet/transactions/method-select'
import { RequestDialog } from '@/wallet/transactions/request-dialog'
import { useChosenMethod } from '@/wallet/use-chosen-method'
import { useAccountTerms } from '@/wallet/use-money-terms'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

/** A deposit by a method of the catalogue: first what and how much, then the proof. */
export function DepositStepsDialog(dialog: WalletDialogProps) {
  const { t } = useI18n()
  /** The method whose account the player has been told to pay into. */
  const [shownId, showAccount] = useReloadedState<string | undefined>('shown account', undefined)
  return (
    <RequestDialog
      {...dialog}
      terms={[useAccountTerms(dialog.open, shownId, ({ id }) => id === shownId)]}
      send={requestDeposit}
      title={t('transactions.depositFunds')}
      description={t('transactions.selectPaymentMethod')}
      done={t('transactions.depositSuccess')}
    >
      {({ isSending, run }) => <Steps isSending={isSending} onSubmit={run} onShowAccount={showAccount} />}
    </RequestDialog>
  )
}

interface StepsProps {
  isSending: boolean
  onSubmit: (deposit: DepositRequest) => void
  onShowAccount: (methodId: string | undefined) => void
}

function Steps({ isSending, onSubmit, onShowAccount }: StepsProps) {
  const methods = useQuery(paymentMethodsQuery)
  // After a failed read none is offered: staff may have replaced the account since.
  const offered = lastRead(methods)
  const { method, choose, trouble } = useChosenMethod('deposit step method', offered)
  const [amount, setAmount] = useReloadedState('deposit step sum', '')
  const [isPaying, setPaying] = useReloadedState('deposit step', false)
  const [reference, setReference] = useReloadedState('deposit step reference', '')
  const [sender, setSender] = useReloadedState('deposit step sender', '')

  const pay = () => {
    onShowAccount(method?.id)
    setPaying(true)
  }

  if (isPaying && method !== undefined) {
    const submit = () =>
      onSubmit({
        amount: amount.trim(),
        paymentMethod: method.name,
        paymentReference: reference.trim(),
        walletNumber: sender.trim() || undefined,
      })
    return (
      <ProofStep
        method={method}
        amount={amount.trim()}
        proof={{ reference, sender }}
        onReference={setReference}
        onSender={setSender}
        onBack={() => setPaying(false)}
        onSubmit={submit}
        isSending={isSending}
      />
    )
  }
  return (
    <>
      <NoRecoveryNotice />
      {methods.isLoadingError && <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />}
      <NotReadAgain read={methods} />
      <MethodSelect
        methods={offered ?? []}
        value={method?.id ?? ''}
        onValueChange={(id) => {
          // Staff switched a method off while its account was shown: the next one has other limits, so the sum comes first again.
          setPaying(false)
          choose(id)
        }}
        error={trouble}
        testId="select-payment-method"
        showsTime
      />
      <AmountStep method={method} amount={amount} onAmountChange={setAmount} onContinue={pay} />
    </>
  )
}

interface AmountStepProps {
  method: PaymentMethod | undefined
  amount: string
  onAmountChange: (amount: string) => void
  onContinue: () => void
}

function AmountStep({ method, amount, onAmountChange, onContinue }: AmountStepProps) {
  const { t } = useI18n()
  const sum = numberIn(amount)
  const isOutside = method !== undefined && sum !== undefined && !isTaken(sum, 1, [method])
  return (
    <>
      <SumFormRow
        id="deposit-amount"
        label={`${t('transactions.amount')} ($)`}
        value={amount}
        onValueChange={onAmountChange}
        currency="USD"
        placeholder={method ? `${method.minAmount ?? '–'} - ${method.maxAmount ?? '–'}` : t('transactions.enterAmount')}
        error={isOutside && t('wallet.amountOutsideLimits')}
        data-testid="input-deposit-amount"
      />
      <Button
        className="w-full"
        disabled={method === undefined || !sum || isOutside}
        onClick={onContinue}
        data-testid="button-next-step"
      >
        {t('transactions.continue')}
      </Button>
    </>
  )
}

interface Proof {
  reference: string
  sender: string
}

interface ProofStepProps {
  method: PaymentMethod
  amount: string
  proof: Proof
  onReference: (reference: string) => void
  onSender: (sender: string) => void
  onBack: () => void
  onSubmit: () => void
  isSending: boolean
}

function ProofStep({ method, amount, proof, onReference, onSender, onBack, onSubmit, isSending }: ProofStepProps) {
  const { t, localized } = useI18n()
  return (
    <>
      <Notice title={t('transactions.paymentInstructions')}>
        {method.instructions ? (
          <p dir="auto" className="whitespace-pre-line">
            <WrittenText>{method.instructions}</WrittenText>
          </p>
        ) : (
          <p>
            {localized('Send', 'أرسل')} <bdi>{amount} USD</bdi> {localized('via', 'عبر')} <bdi>{method.name}</bdi>{' '}
            {localized('to the agent wallet provided below.', 'إلى محفظة الوكيل الموضحة أدناه.')}{' '}
            {t('wallet.askWhereToPay')}
          </p>
        )}
        <OwnAccountId />
      </Notice>
      <AccountFormRow
        id="payment-reference"
        label={t('transactions.paymentReference')}
        hint={t('transactions.referenceNote')}
        value={proof.reference}
        onValueChange={onReference}
        placeholder={t('transactions.enterReference')}
        data-testid="input-payment-reference"
      />
      <AccountFormRow
        id="wallet-number"
        label={t('transactions.walletNumber')}
        value={proof.sender}
        onValueChange={onSender}
        placeholder={t('transactions.senderWallet')}
        data-testid="input-wallet-number"
      />
      <DialogFooter>
        <Button variant="outline" disabled={isSending} onClick={onBack}>
          {t('transactions.back')}
        </Button>
        <Button
          loading={isSending}
          disabled={proof.reference.trim() === ''}
          onClick={onSubmit}
          data-testid="button-submit-deposit"
        >
          {t('transactions.submitRequest')} <Money>{briefAmount(Number(amount), 'USD')}</Money>
        </Button>
      </DialogFooter>
    </>
  )
}
