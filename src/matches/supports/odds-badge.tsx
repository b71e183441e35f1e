import { Badge } from '@/kit/badge'
import type { BackedSeat } from '@/matches/supports/support-rules'

/** What a bet on a player pays, as a factor. */
export function OddsBadge({ seat, rate }: { seat: BackedSeat; rate: number }) {
  return (
    <Badge variant={seat === 1 ? 'success' : 'info'} className="tabular" dir="ltr">
      x{rate.toFixed(2)}
    </Badge>
  )
}
