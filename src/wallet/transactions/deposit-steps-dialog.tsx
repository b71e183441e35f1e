import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { briefAmount, typedSum } from '@/core/money/money'
import { usePaymentAction } from '@/core/money/use-payment-action'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { TextFormRow } from '@/core/shared/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { MoneyDialog, type WalletDialogProps } from '@/wallet/money-dialog'
import type { PaymentMethod } from '@/wallet/payment-method'
import { type DepositRequest, requestDeposit } from '@/wallet/payment-requests'
import { SumFormRow } from '@/wallet/sum-form-row'
import { MethodSelect } from '@/wallet/transactions/method-select'
import { paymentMethodsQuery } from '@/wallet/wallet-reads'

/** A deposit by a method of the catalogue: first what and how much, then the proof. Begins anew each time it opens. */
export function DepositStepsDialog({ open, onOpenChange, onUncertain }: WalletDialogProps) {
  const { t } = useI18n()
  const deposit = usePaymentAction(requestDeposit, {
    done: { title: t('transactions.success'), description: t('transactions.depositSuccess') },
    refreshes: [['/api/transactions']],
    onUncertain,
    then: () => onOpenChange(false),
  })
  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={deposit.isPending}
      title={t('transactions.depositFunds')}
      description={t('transactions.selectPaymentMethod')}
    >
      <Steps isSending={deposit.isPending} onSubmit={deposit.run} />
    </MoneyDialog>
  )
}

interface StepsProps {
  isSending: boolean
  onSubmit: (deposit: DepositRequest) => void
}

function Steps({ isSending, onSubmit }: StepsProps) {
  const methods = useQuery(paymentMethodsQuery)
  const [methodId, chooseMethod] = useState('')
  const [amount, setAmount] = useState('')
  const [isPaying, setPaying] = useState(false)
  const [proof, setProof] = useState({ reference: '', sender: '' })
  const method = methods.data?.find(({ id }) => id === methodId)

  if (isPaying && method !== undefined) {
    const { reference, sender } = proof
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
        proof={proof}
        onChange={(part) => setProof({ ...proof, ...part })}
        onBack={() => setPaying(false)}
        onSubmit={submit}
        isSending={isSending}
      />
    )
  }
  return (
    <>
      {methods.isError && <QueryErrorState compact error={methods.error} onRetry={() => void methods.refetch()} />}
      <MethodSelect
        methods={methods.data ?? []}
        value={methodId}
        onValueChange={chooseMethod}
        testId="select-payment-method"
        showsTime
      />
      <AmountStep method={method} amount={amount} onAmountChange={setAmount} onContinue={() => setPaying(true)} />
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
  const { t, localized } = useI18n()
  const sum = typedSum(amount)
  const least = Number(method?.minAmount ?? Number.NEGATIVE_INFINITY)
  const most = Number(method?.maxAmount ?? Number.POSITIVE_INFINITY)
  const isOutside = method !== undefined && sum !== undefined && (sum < least || sum > most)
  return (
    <>
      <SumFormRow
        id="deposit-amount"
        label={`${t('transactions.amount')} ($)`}
        value={amount}
        onValueChange={onAmountChange}
        currency="USD"
        placeholder={method ? `${method.minAmount ?? '–'} - ${method.maxAmount ?? '–'}` : t('transactions.enterAmount')}
        trouble={isOutside && localized('This method does not take this amount.', 'هذه الطريقة لا تقبل هذا المبلغ.')}
        data-testid="input-deposit-amount"
      />
      <Button
        className="w-full"
        disabled={method === undefined || sum === undefined || isOutside}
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
  onChange: (part: Partial<Proof>) => void
  onBack: () => void
  onSubmit: () => void
  isSending: boolean
}

function ProofStep({ method, amount, proof, onChange, onBack, onSubmit, isSending }: ProofStepProps) {
  const { t, localized } = useI18n()
  return (
    <>
      <Notice title={t('transactions.paymentInstructions')}>
        {method.instructions ? (
          <p dir="auto" className="whitespace-pre-line">
            {method.instructions}
          </p>
        ) : (
          <p>
            {localized('Send', 'أرسل')} <bdi>{amount} USD</bdi> {localized('via', 'عبر')} <bdi>{method.name}</bdi>{' '}
            {localized('to the agent wallet provided below.', 'إلى محفظة الوكيل الموضحة أدناه.')}
          </p>
        )}
      </Notice>
      <TextFormRow
        id="payment-reference"
        label={t('transactions.paymentReference')}
        hint={t('transactions.referenceNote')}
        value={proof.reference}
        onValueChange={(text) => onChange({ reference: text })}
        placeholder={t('transactions.enterReference')}
        data-testid="input-payment-reference"
      />
      <TextFormRow
        id="wallet-number"
        label={t('transactions.walletNumber')}
        value={proof.sender}
        onValueChange={(text) => onChange({ sender: text })}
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
