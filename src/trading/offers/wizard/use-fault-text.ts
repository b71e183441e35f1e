import { useI18n } from '@/core/translation/i18n-provider'
import type { Fault } from '@/trading/offers/wizard/offer-form'

export function useFaultText() {
  const { t } = useI18n()
  const texts: Record<Fault, string> = {
    missing: t('common.pleaseFillIn'),
    unreadable: t('common.unreadableNumber'),
    tooLong: t('common.textTooLong'),
    belowMinimum: t('wallet.belowMinimum'),
    aboveAmount: t('p2p.limitAboveAmount'),
  }
  return (fault: Fault | undefined) => fault && texts[fault]
}
