import { Plus } from 'lucide-react'
import type { ReactNode } from 'react'
import { AmountField } from '@/core/money/amount-field'
import { wholeCents } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Checkbox } from '@/kit/checkbox'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow, RequiredMark } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { methodNames } from '@/trading/method-look'
import { OfferLimits } from '@/trading/offers/offer-parts'
import type { choicesOf, Fault, OfferForm } from '@/trading/offers/wizard/offer-form'
import { useFaultText } from '@/trading/offers/wizard/use-fault-text'
import type { P2PPaymentMethod } from '@/trading/trading-records'
import { normalizeP2PCode, useTradingTexts } from '@/trading/trading-texts'
import { typedAmount } from '@/trading/typed-amount'

export interface WizardStepProps {
  form: OfferForm
  change: (part: Partial<OfferForm>) => void
  choices: ReturnType<typeof choicesOf>
  faults: Partial<Record<keyof OfferForm, Fault>>
}

interface ChoiceRowProps {
  label: string
  value: string
  values: readonly string[]
  onValueChange: (value: string) => void
  testId: string
  hint?: string
  placeholder?: string
  labels?: readonly string[]
}

function ChoiceRow({ label, value, values, labels = values, onValueChange, testId, hint, placeholder }: ChoiceRowProps) {
  return (
    <FormRow label={label} htmlFor={testId} hint={hint}>
      <Select
        id={testId}
        value={value}
        onValueChange={onValueChange}
        placeholder={placeholder}
        options={values.map((choice, index) => ({ value: choice, label: labels[index] }))}
        triggerTestId={testId}
      />
    </FormRow>
  )
}

interface SumRowProps {
  label: string
  value: string
  onValueChange: (value: string) => void
  currency: string
  placeholder: string
  testId: string
  hint?: ReactNode
  error?: ReactNode
}

function SumRow({ label, hint, error, testId, ...field }: SumRowProps) {
  return (
    <FormRow label={label} htmlFor={testId} hint={hint} error={error} required>
      <AmountField id={testId} data-testid={testId} {...field} />
    </FormRow>
  )
}

interface Funds {
  available: { amount: number; currency: string }
  /** Bought in trades, and not to be sold yet. */
  frozen: { amount: number; currency: string }
  /** When the next part of it becomes free. */
  nextRelease: string | undefined
  sellable: number
  isTooMuch: boolean
  sellableText: string
}

/** What is traded, and how much of it. */
export function WhatStep({ form, change, choices, faults, funds }: WizardStepProps & { funds: Funds }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const { available, frozen, nextRelease, sellable, isTooMuch, sellableText } = funds
  const code = normalizeP2PCode(form.currency) || available.currency
  return (
    <>
      <ChoiceRow
        label={t('p2p.type')}
        placeholder={t('p2p.selectType')}
        value={form.type}
        values={['buy', 'sell']}
        labels={[t('p2p.buy'), t('p2p.sell')]}
        onValueChange={(type) => change({ type: type === 'buy' ? 'buy' : 'sell' })}
        testId="select-offer-type"
      />
      {form.type === 'sell' && (
        <DetailList className="rounded-lg bg-muted px-4">
          <Detail label={t('wallet.currentBalance')}>
            <Money>{texts.amount(available.amount, available.currency)}</Money>
          </Detail>
          <Detail label={t('wallet.availableBalance')}>
            <Money>{texts.amount(sellable, code)}</Money>
          </Detail>
          {frozen.amount > 0 && (
            <Detail label={t('wallet.pending')}>
              <span className="flex flex-col items-end">
                <Money>{texts.amount(frozen.amount, frozen.currency)}</Money>
                <span className="text-xs font-normal text-muted-foreground">
                  {t('wallet.nextReleaseAt')}: {texts.dateTime(nextRelease)}
                </span>
              </span>
            </Detail>
          )}
        </DetailList>
      )}
      <ChoiceRow
        label={t('p2p.currency')}
        value={form.currency}
        values={choices.currencies}
        onValueChange={(currency) => change({ currency })}
        testId="select-offer-currency"
      />
      <SumRow
        label={t('common.amount')}
        value={form.amount}
        onValueChange={(amount) => change({ amount })}
        currency={code}
        placeholder="100"
        error={isTooMuch ? sellableText : faultText(faults.amount)}
        testId="input-offer-amount"
      />
    </>
  )
}

/** The price, the limits of a single trade, and how it is paid. */
export function PriceStep({ form, change, choices, faults, onAddMethod }: WizardStepProps & { onAddMethod: () => void }) {
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const priceCode = normalizeP2PCode(form.fiatCurrency) || 'USD'
  const code = normalizeP2PCode(form.currency)
  const total = wholeCents((typedAmount(form.amount) ?? 0) * (typedAmount(form.price) ?? 0))
  return (
    <>
      <ChoiceRow
        label={t('settings.currency')}
        value={form.fiatCurrency}
        values={choices.fiatCurrencies}
        onValueChange={(fiatCurrency) => change({ fiatCurrency })}
        testId="select-offer-fiat-currency"
      />
      <SumRow
        label={`${t('p2p.price')} (${priceCode})`}
        value={form.price}
        onValueChange={(price) => change({ price })}
        currency={priceCode}
        placeholder="1.00"
        hint={
          total > 0 && (
            <span data-testid="text-offer-total">
              <Money>{texts.amount(form.amount, code)}</Money> {localized('for', 'مقابل')}{' '}
              <Money>{`${texts.number(total, 2, 2)} ${priceCode}`}</Money>
            </span>
          )
        }
        error={faultText(faults.price)}
        testId="input-offer-price"
      />
      <div className="grid grid-cols-1 gap-4 sm:grid-cols-2">
        <SumRow
          label={t('p2p.minLimit')}
          value={form.minLimit}
          onValueChange={(minLimit) => change({ minLimit })}
          currency={code}
          placeholder="10"
          error={faultText(faults.minLimit)}
          testId="input-offer-min"
        />
        <SumRow
          label={t('p2p.maxLimit')}
          value={form.maxLimit}
          onValueChange={(maxLimit) => change({ maxLimit })}
          currency={code}
          placeholder="1000"
          error={faultText(faults.maxLimit)}
          testId="input-offer-max"
        />
      </div>
      <ChoiceRow
        label={t('transactions.processingTime')}
        hint={localized('Minutes that the buyer has for the payment.', 'الدقائق المتاحة للمشتري للدفع.')}
        value={form.paymentTimeLimit}
        values={choices.timeLimits.map(String)}
        onValueChange={(paymentTimeLimit) => change({ paymentTimeLimit })}
        testId="select-offer-payment-time-limit"
      />
      <MethodTicks
        methods={choices.methods ?? []}
        ticked={form.paymentMethodIds}
        onChange={(paymentMethodIds) => change({ paymentMethodIds })}
        error={faults.paymentMethodIds && localized('Choose at least one.', 'اختر طريقة واحدة على الأقل.')}
      />
      <Button variant="outline" onClick={onAddMethod} className="self-start" data-testid="button-open-inline-add-payment">
        <Plus aria-hidden />
        {t('p2p.settings.addPayment')}
      </Button>
    </>
  )
}

interface MethodTicksProps {
  methods: readonly P2PPaymentMethod[]
  ticked: readonly string[]
  onChange: (ids: string[]) => void
  error: string | undefined
}

function MethodTicks({ methods, ticked, onChange, error }: MethodTicksProps) {
  const { t } = useI18n()
  const tick = (id: string, isTicked: boolean) => onChange(isTicked ? [...ticked, id] : ticked.filter((other) => other !== id))
  return (
    <fieldset className="flex flex-col gap-2">
      <legend className="mb-2 text-sm font-medium">
        {t('p2p.paymentMethods')}
        <RequiredMark />
      </legend>
      <div className="flex flex-col divide-y rounded-md border" data-testid="input-offer-payment-methods">
        {methods.length === 0 && <p className="p-4 text-sm text-muted-foreground">{t('p2p.settings.noPaymentMethods')}</p>}
        {methods.map((method) => (
          <label key={method.id} className="flex min-h-14 cursor-pointer items-center gap-3 px-4 py-2">
            <Checkbox checked={ticked.includes(method.id)} onCheckedChange={(isTicked) => tick(method.id, isTicked)} />
            <MethodName method={method} />
            {method.isVerified && <Badge variant="success">{t('common.verified')}</Badge>}
          </label>
        ))}
      </div>
      {error && (
        <p role="alert" className="text-xs text-destructive-text">
          {error}
        </p>
      )}
    </fieldset>
  )
}

function MethodName({ method }: { method: P2PPaymentMethod }) {
  const { title, detail } = methodNames(method)
  return (
    <span className="flex min-w-0 flex-1 flex-col">
      <span dir="auto" className="truncate text-sm font-medium">
        {title}
      </span>
      <span dir="auto" className="truncate text-xs text-muted-foreground">
        {detail ? `${detail} - ${method.type}` : method.type}
      </span>
    </span>
  )
}

/** What takers read before and at the start of a trade, beneath what is about to be published. */
export function TextStep({ form, change, faults, children }: WizardStepProps & { children?: ReactNode }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const total = wholeCents((typedAmount(form.amount) ?? 0) * (typedAmount(form.price) ?? 0))
  return (
    <>
      <DetailList className="rounded-lg bg-muted px-4" data-testid="offer-summary">
        <Detail label={form.type === 'buy' ? t('p2p.buy') : t('p2p.sell')}>
          <Money className="font-semibold">{texts.amount(form.amount, form.currency)}</Money>
        </Detail>
        <Detail label={t('p2p.price')}>
          <Money>{texts.price(form.price, form.fiatCurrency)}</Money>
        </Detail>
        <Detail label={t('p2p.totalPrice')}>
          <Money className="font-semibold">{texts.money(total, form.fiatCurrency)}</Money>
        </Detail>
        <Detail label={t('p2p.limit')}>
          <OfferLimits offer={form} />
        </Detail>
      </DetailList>
      <FormRow label={t('p2p.dispute.descriptionLabel')} htmlFor="offer-terms" error={faultText(faults.terms)} required>
        <Textarea
          id="offer-terms"
          rows={3}
          value={form.terms}
          onChange={(event) => change({ terms: event.target.value })}
          placeholder={t('p2p.dispute.additionalDetailsPlaceholder')}
          data-testid="input-offer-terms"
        />
      </FormRow>
      <FormRow label={t('p2p.settings.autoReplyMessage')} htmlFor="offer-auto-reply" error={faultText(faults.autoReply)} required>
        <Textarea
          id="offer-auto-reply"
          rows={2}
          value={form.autoReply}
          onChange={(event) => change({ autoReply: event.target.value })}
          placeholder={t('p2p.settings.autoReplyPlaceholder')}
          data-testid="input-offer-auto-reply"
        />
      </FormRow>
      {children}
    </>
  )
}
