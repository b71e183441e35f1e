import { useI18n } from '@/core/translation/i18n-provider'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { ChoiceRow, SumRow, type WizardStepProps } from '@/trading/offers/wizard/offer-fields'
import { useFaultText } from '@/trading/offers/wizard/use-fault-text'
import { normalizeP2PCode, useTradingTexts } from '@/trading/trading-texts'

interface Funds {
  ownBalance: { amount: number | undefined; currency: string }
  /** Bought in trades, and not to be sold yet. */
  frozen: { amount: number; currency: string }
  /** When the next part of it becomes free. */
  nextRelease: string | undefined
  /** Unknown without the balance or exchange rates. */
  sellable: number | undefined
  isTooMuch: boolean
  sellableText: string
}

/** What is traded, and how much of it. */
export function WhatStep({ form, change, choices, faults, funds }: WizardStepProps & { funds: Funds }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const { ownBalance, frozen, nextRelease, sellable, isTooMuch, sellableText } = funds
  const code = normalizeP2PCode(form.currency) || ownBalance.currency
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
            <Money>{ownBalance.amount === undefined ? '–' : texts.traded(ownBalance.amount, ownBalance.currency)}</Money>
          </Detail>
          <Detail label={t('wallet.availableBalance')}>
            <Money>{sellable === undefined ? '–' : texts.traded(sellable, code)}</Money>
          </Detail>
          {frozen.amount > 0 && (
            <Detail label={t('wallet.pending')}>
              <span className="flex flex-col items-end">
                <Money>{texts.traded(frozen.amount, frozen.currency)}</Money>
                <span className="text-xs font-normal text-muted-foreground">
                  {t('wallet.nextReleaseAt')}: {texts.moment(nextRelease)}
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
