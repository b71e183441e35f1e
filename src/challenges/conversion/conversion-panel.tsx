import { ConvertedSum, ConversionSumRow } from '@/challenges/conversion/conversion-sum-row'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { WhileCoinsAreSold } from '@/challenges/conversion/while-coins-are-sold'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'

/** Stands beside a stake that costs more coins than the player has. */
export function ConversionPanel({ conversion }: { conversion: QuickConversion }) {
  const { t, localized } = useI18n()
  const { need, isConverting, canConvert, convert } = conversion
  return (
    <Notice tone="warning" title={localized('Insufficient project currency balance', 'الرصيد غير كافٍ بعملة المشروع')}>
      <div className="flex flex-col gap-3">
        <p>
          {localized('You need', 'المطلوب:')} <ProjectCurrencyAmount amount={need.coins} className="font-medium" />{' '}
          {localized('more.', 'إضافية.')}
        </p>
        <WhileCoinsAreSold conversion={conversion}>
          <ConversionSumRow
            id="panel-conversion-amount"
            conversion={conversion}
            tooMuch={localized('Insufficient USD balance for conversion.', 'الرصيد بالدولار غير كافٍ للتحويل.')}
          />
          <Button variant="secondary" loading={isConverting} disabled={!canConvert} onClick={convert}>
            {isConverting ? t('common.loading') : localized('Quick Convert', 'تحويل سريع')} <ConvertedSum conversion={conversion} />
          </Button>
        </WhileCoinsAreSold>
      </div>
    </Notice>
  )
}
