import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'

/** Stands wherever a page names the reward for bringing friends. */
export function ReferralsOff({ className }: { className?: string }) {
  const { localized } = useI18n()
  return (
    <p className={cn('text-sm text-warning', className)}>
      {localized('Referral rewards are currently disabled by admin settings.', 'مكافآت الإحالة معطلة حالياً من الإدارة.')}
    </p>
  )
}
