import { Plus } from 'lucide-react'
import { near } from '@/core/helpers/typed-number'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Money } from '@/kit/money'
import { offerTotal, usualPrice } from '@/trading/offers/wizard/offer-form'
import { ChoiceRow, SumRow, type WizardStepProps } from '@/trading/offers/wizard/offer-fields'
import { MethodTicks } from '@/trading/offers/wizard/method-ticks'
import { useFaultText } from '@/trading/offers/wizard/use-fault-text'
import { normalizeP2PCode, useTradingTexts } from '@/trading/trading-texts'
import { useWalletMoney } from '@/wallet/use-wallet-money'

/** The price, the limits of a single trade, and how it is paid. */
export function PriceStep({ form, change, choices, faults, onAddMethod }: WizardStepProps & { onAddMethod: () => void }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const priceCode = normalizeP2PCode(form.fiatCurrency) || 'USD'
  const code = normalizeP2PCode(form.currency)
  const total = offerTotal(form)
  const { money } = useWalletMoney()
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
        range={near(usualPrice(form, money))}
        hint={
          total > 0 && (
            <span data-testid="text-offer-total">
              <FilledText
                text={t('p2p.amountForPrice')}
                parts={{
                  amount: <Money>{texts.traded(form.amount, code)}</Money>,
                  total: <Money>{texts.traded(total, priceCode)}</Money>,
                }}
              />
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
        hint={t('p2p.minutesToPay')}
        value={form.paymentTimeLimit}
        values={choices.timeLimits.map(String)}
        onValueChange={(paymentTimeLimit) => change({ paymentTimeLimit })}
        testId="select-offer-payment-time-limit"
      />
      <MethodTicks
        methods={choices.methods ?? []}
        ticked={form.paymentMethodIds}
        onChange={(paymentMethodIds) => change({ paymentMethodIds })}
        error={faults.paymentMethodIds && t('p2p.chooseAtLeastOne')}
      />
      <Button variant="outline" onClick={onAddMethod} className="self-start" data-testid="button-open-inline-add-payment">
        <Plus aria-hidden />
        {t('p2p.settings.addPayment')}
      </Button>
    </>
  )
}
