import { useI18n } from '@/core/translation/i18n-provider'
import type { Fault } from '@/trading/offers/wizard/offer-form'

export function useFaultText() {
  const { localized } = useI18n()
  const texts: Record<Fault, string> = {
    missing: localized('Please fill this in.', 'يرجى ملء هذا الحقل.'),
    unreadable: localized(
      'Write the number as 1250.50, without spaces or commas.',
      'اكتب الرقم هكذا: 1250.50، دون فواصل أو مسافات.',
    ),
    tooLong: localized('This text is too long.', 'هذا النص طويل جدًا.'),
  }
  return (fault: Fault | undefined) => fault && texts[fault]
}
