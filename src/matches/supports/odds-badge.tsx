import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import type { BackedSeat, SupportMode } from '@/matches/supports/support-rules'

interface OddsBadgeProps {
  seat: BackedSeat
  rate: number
  mode: SupportMode
}

/** What a bet on a player pays, as a factor, and in which of the two ways to bet. */
export function OddsBadge({ seat, rate, mode }: OddsBadgeProps) {
  const { localized } = useI18n()
  return (
    <Badge variant={seat === 1 ? 'success' : 'info'} className="tabular">
      {mode === 'instant' ? localized('Instant', 'فوري') : localized('Match end', 'نهاية المباراة')}
      <bdi dir="ltr">x{rate.toFixed(2)}</bdi>
    </Badge>
  )
}
