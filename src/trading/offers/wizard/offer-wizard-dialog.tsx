import { useRef, useState } from 'react'
import { askApi } from '@/core/api/send-api-request'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { forgetDraft, useDraft } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Notice } from '@/kit/notice'
import { InlinePaymentMethodDialog } from '@/trading/offers/wizard/inline-payment-method-dialog'
import {
  choicesOf,
  corrected,
  emptyOffer,
  faultsOf,
  isOverBalance,
  offerBody,
  type OfferForm,
  sellableBalance,
  stepFields,
} from '@/trading/offers/wizard/offer-form'
import type { WizardStepProps } from '@/trading/offers/wizard/offer-fields'
import { PriceStep } from '@/trading/offers/wizard/price-step'
import { TextStep } from '@/trading/offers/wizard/text-step'
import { WhatStep } from '@/trading/offers/wizard/what-step'
import type { OfferEligibility } from '@/trading/trading-records'
import { normalizeP2PCode, useTradingTexts } from '@/trading/trading-texts'
import { useFreeFunds } from '@/wallet/use-free-funds'
import { useWalletMoney } from '@/wallet/use-wallet-money'
import { useWithdrawalPassword } from '@/wallet/withdrawal-password-field'

interface OfferWizardDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  eligibility: OfferEligibility | undefined
}

const steps = [1, 2, 3]
const LAST = steps.length

/** Publishes an offer in three steps. What was typed stays until it is published. */
export function OfferWizardDialog({ open, onOpenChange, eligibility }: OfferWizardDialogProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const [reached, setStep] = useState(1)
  const [typed, setTyped] = useDraft('offer', emptyOffer)
  /** The steps whose faults are shown. */
  const [checked, setChecked] = useState<readonly number[]>([])
  const [isAddingMethod, addMethod] = useState(false)
  const fields = useRef<HTMLDivElement>(null)
  const password = useWithdrawalPassword()
  const { ownBalance, hasRates } = useWalletMoney()
  const { frozen, nextRelease } = useFreeFunds()

  const choices = choicesOf(eligibility, typed.type)
  const form = corrected(typed, choices)
  const faultsIn = (number: number) => faultsOf(form, stepFields[number - 1] ?? [])
  const isFaulty = (number: number) => Object.keys(faultsIn(number)).length > 0
  // Staff may withdraw a currency that the first step names: the form goes back there.
  const step = Math.min(reached, ...steps.filter(isFaulty))

  const code = normalizeP2PCode(form.currency)
  const holdings = { balanceCode: ownBalance.currency, frozen: frozen.amount }
  const sellable =
    hasRates && ownBalance.amount !== undefined ? sellableBalance(form, { ...holdings, balance: ownBalance.amount }) : undefined
  const isTooMuch = isOverBalance(form, sellable)
  const isSale = form.type === 'sell'

  function close() {
    setStep(1)
    setChecked([])
    onOpenChange(false)
  }

  const send = async (offer: object, signal?: AbortSignal) => {
    await askApi('POST', '/api/p2p/offers', offer, { signal })
    forgetDraft('offer')
  }
  const publication = usePaymentAction(send, {
    refreshes: [['/api/p2p/my-offers'], ['/api/p2p/offers'], ['/api/p2p/offer-eligibility']],
    done: { title: t('common.success'), description: t('p2p.offerCreated') },
    lost: t('p2p.offerUncertain'),
    onUncertain: close,
    then: close,
  })

  const sellableText = `${t('wallet.availableBalance')}: ${texts.traded(sellable ?? 0, code || ownBalance.currency)}`
  const showFault = () =>
    setTimeout(() => {
      const field = fields.current?.querySelector<HTMLElement>('[aria-invalid=true]')
      field?.focus({ preventScroll: true })
      // Focus alone brings it to the very edge, without its label.
      field?.scrollIntoView({ block: 'center' })
    })

  function goOn() {
    setChecked([...checked, step])
    if (isFaulty(step)) return showFault()
    if (step === 1 && isTooMuch) return publication.refuse(sellableText)
    setStep(step + 1)
  }

  function publish() {
    setChecked(steps)
    if (isFaulty(step)) return showFault()
    if (!choices.currencies.includes(form.currency)) return publication.refuse(t('p2p.noCurrencyFound'))
    if (!eligibility?.canCreateOffer) return publication.refuse(eligibility?.reasons[0] ?? t('common.error'))
    if (isSale && hasRates && (code !== ownBalance.currency || isTooMuch)) return publication.refuse(sellableText)
    publication.run({ ...offerBody(form), ...(isSale && password.take()) })
  }

  const parts: WizardStepProps = {
    form,
    change: (part: Partial<OfferForm>) => {
      setStep(step)
      setTyped({ ...form, ...part })
    },
    choices,
    faults: checked.includes(step) ? faultsIn(step) : {},
  }

  return (
    <Dialog open={open} onOpenChange={(next) => (next ? onOpenChange(true) : close())} dismissible={!publication.isSending}>
      <DialogContent showClose={!publication.isSending} className="max-h-[90dvh]">
        <DialogHeader>
          <DialogTitle>{t('p2p.createOffer')}</DialogTitle>
          <DialogDescription>{t('p2p.createOfferDesc')}</DialogDescription>
        </DialogHeader>
        {eligibility?.canCreateOffer === false && (
          <Notice tone="destructive">
            {eligibility.reasons.map((reason) => (
              <p key={reason} dir="auto">
                {reason}
              </p>
            ))}
          </Notice>
        )}
        <StepStrip step={step} />
        <div ref={fields} className="flex flex-col gap-4">
          {step === 1 && <WhatStep {...parts} funds={{ ownBalance, frozen, nextRelease, sellable, isTooMuch, sellableText }} />}
          {step === 2 && <PriceStep {...parts} onAddMethod={() => addMethod(true)} />}
          {step === 3 && <TextStep {...parts}>{isSale && password.field}</TextStep>}
        </div>
        <DialogFooter>
          <Button variant="secondary" disabled={publication.isSending} onClick={close}>
            {t('common.cancel')}
          </Button>
          {step > 1 && (
            <Button variant="secondary" disabled={publication.isSending} onClick={() => setStep(step - 1)}>
              {t('common.previous')}
            </Button>
          )}
          {step < LAST ? (
            <Button onClick={goOn}>{t('common.next')}</Button>
          ) : (
            <Button
              key="submit"
              loading={publication.isSending}
              disabled={
                !eligibility?.canCreateOffer ||
                choices.currencies.length === 0 ||
                choices.fiatCurrencies.length === 0 ||
                isTooMuch ||
                (isSale && password.isMissing)
              }
              onClick={publish}
              data-testid="button-submit-offer"
            >
              {publication.isSending ? t('common.loading') : t('common.submit')}
            </Button>
          )}
        </DialogFooter>
      </DialogContent>
      <InlinePaymentMethodDialog open={isAddingMethod} onOpenChange={addMethod} />
    </Dialog>
  )
}

/** The next step begins at its top, however far the one before was scrolled. */
const showTop = (strip: HTMLElement | null) => strip?.scrollIntoView({ block: 'center' })

function StepStrip({ step }: { step: number }) {
  return (
    <ol key={step} ref={showTop} className="flex gap-2 text-xs font-medium">
      {steps.map((number) => (
        <li
          key={number}
          aria-current={number === step ? 'step' : undefined}
          className={cn(
            'tabular flex-1 border-t-2 pt-1.5 text-center text-muted-foreground',
            number <= step && 'border-primary',
            number === step && 'font-semibold text-primary-text',
          )}
        >
          <bdi>
            {number}/{LAST}
          </bdi>
        </li>
      ))}
    </ol>
  )
}
