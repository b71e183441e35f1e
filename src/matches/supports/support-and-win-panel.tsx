import { Check } from 'lucide-react'
import type { Challenge } from '@/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { staysAsSent } from '@/kit/form'
import { BetForm } from '@/matches/supports/bet-form'
import { OddsBadge } from '@/matches/supports/odds-badge'
import type { BackedSeat } from '@/matches/supports/support-rules'
import type { SupportBet } from '@/matches/supports/use-support-bet'

interface PanelProps {
  challenge: Challenge
  bet: SupportBet
  isLive: boolean
}

/** Backs one of the first two players with money. */
export function SupportAndWinPanel(props: PanelProps) {
  const { localized } = useI18n()
  return (
    <Card data-testid="support-and-win">
      <CardHeader>
        <CardTitle>{localized('Support & Win', 'ادعم واربح')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-4" {...staysAsSent(props.bet.isSending)}>
        <div className="grid gap-3 min-[20rem]:grid-cols-2">
          <PlayerCard {...props} seat={1} />
          <PlayerCard {...props} seat={2} />
        </div>
        {props.bet.seat !== null && <BetForm {...props} />}
      </CardContent>
    </Card>
  )
}

const selectedLooks = { 1: 'border-success bg-success/10', 2: 'border-info bg-info/10' } as const

function PlayerCard({ challenge, bet, seat }: PanelProps & { seat: BackedSeat }) {
  const { localized } = useI18n()
  const player = challenge[`player${seat}`]
  const name = player?.username || challenge[`player${seat}Name`] || `Player ${seat}`
  const isSelected = bet.seat === seat
  return (
    <div
      className={cn(
        'relative flex min-w-0 flex-col items-center gap-2 rounded-md border p-3 text-center transition-colors duration-150 hover:border-input',
        isSelected && selectedLooks[seat],
      )}
      data-testid={`support-player${seat}-card`}
    >
      <Avatar src={player?.avatarUrl} name={name} />
      <span dir="auto" className="max-w-full truncate text-sm font-medium">
        {name}
      </span>
      <OddsBadge seat={seat} rate={bet.rateOf(seat)} mode={bet.mode} />
      {/* Its `after:` covers the card: a press anywhere on it counts. */}
      <Button
        variant={isSelected ? 'default' : 'secondary'}
        aria-pressed={isSelected}
        aria-label={localized(`Support ${name}`, `ادعم ${name}`)}
        onClick={() => bet.setSeat(seat)}
        className="static w-full after:absolute after:inset-0 active:scale-none"
        data-testid={`button-support-player${seat}`}
      >
        {isSelected && <Check aria-hidden />}
        {localized('Support', 'ادعم')}
      </Button>
    </div>
  )
}
