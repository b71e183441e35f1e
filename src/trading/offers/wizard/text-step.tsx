import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Detail, DetailList } from '@/kit/detail-list'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Textarea } from '@/kit/textarea'
import { offerTotal } from '@/trading/offers/wizard/offer-form'
import type { WizardStepProps } from '@/trading/offers/wizard/offer-fields'
import { useFaultText } from '@/trading/offers/wizard/use-fault-text'
import { useTradingTexts } from '@/trading/trading-texts'

/** What takers read before and at the start of a trade; then, above the last button, what is about to be published. */
export function TextStep({ form, change, faults, children }: WizardStepProps & { children?: ReactNode }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const faultText = useFaultText()
  const total = offerTotal(form)
  return (
    <>
      <FormRow label={t('p2p.dispute.descriptionLabel')} htmlFor="offer-terms" error={faultText(faults.terms)} required>
        <Textarea
          dir="auto"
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
          dir="auto"
          id="offer-auto-reply"
          rows={2}
          value={form.autoReply}
          onChange={(event) => change({ autoReply: event.target.value })}
          placeholder={t('p2p.settings.autoReplyPlaceholder')}
          data-testid="input-offer-auto-reply"
        />
      </FormRow>
      {children}
      <DetailList className="rounded-lg bg-muted px-4" data-testid="offer-summary">
        <Detail label={form.type === 'buy' ? t('p2p.buy') : t('p2p.sell')}>
          <Money className="font-semibold">{texts.traded(form.amount, form.currency)}</Money>
        </Detail>
        <Detail label={t('p2p.price')}>
          <Money>{texts.traded(form.price, form.fiatCurrency)}</Money>
        </Detail>
        <Detail label={t('p2p.totalPrice')}>
          <Money className="font-semibold">{texts.traded(total, form.fiatCurrency)}</Money>
        </Detail>
        <Detail label={t('p2p.limit')}>
          <Money>{texts.traded(form.minLimit, form.currency)}</Money> - <Money>{texts.traded(form.maxLimit, form.currency)}</Money>
        </Detail>
      </DetailList>
    </>
  )
}
