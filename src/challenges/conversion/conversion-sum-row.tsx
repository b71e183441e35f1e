import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { briefAmount, formatUsd } from '@/core/money/money'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'
import { SumFormRow } from '@/wallet/sum-form-row'

interface ConversionSumRowProps {
  id: string
  conversion: QuickConversion
  /** What to say where the balance is too small. */
  tooMuch: string
  'data-testid'?: string
}

/** The field for the dollars to convert, with its limits and a suggestion. */
export function ConversionSumRow({ conversion, tooMuch, ...field }: ConversionSumRowProps) {
  const { localized } = useI18n()
  const { amount, setAmount, need, limits, balance, isConverting } = conversion
  const least = formatUsd(limits.least)
  const most = formatUsd(limits.most)
  return (
    <SumFormRow
      label={localized('Conversion Amount (USD)', 'مبلغ التحويل (USD)')}
      value={amount}
      onValueChange={setAmount}
      disabled={isConverting}
      currency="USD"
      quickAmounts={[
        {
          value: need.amount,
          label: (
            <>
              {localized('Suggest', 'اقتراح')} <Money>{formatUsd(need.amount)}</Money>
            </>
          ),
        },
      ]}
      error={(numberIn(amount) ?? 0) > (balance ?? Infinity) ? tooMuch : undefined}
      hint={
        <>
          {localized('Min conversion:', 'الحد الأدنى للتحويل:')} <Money>{least}</Money> - {localized('Max:', 'الحد الأقصى:')} <Money>{most}</Money>
        </>
      }
      {...field}
    />
  )
}

/** What a press converts, for its button. */
export function ConvertedSum({ conversion: { amount, canConvert } }: Pick<ConversionSumRowProps, 'conversion'>) {
  return canConvert && <Money>{briefAmount(numberIn(amount) ?? 0, 'USD')}</Money>
}
