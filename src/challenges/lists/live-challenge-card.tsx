import { Eye } from 'lucide-react'
import { useLocation } from 'wouter'
import type { ChallengeGame } from '@/challenges/challenge-games'
import { type Challenge, formatChallengeAmount, takesSupports } from '@/challenges/challenge-records'
import { ChallengeTile, GameName, RatingBadge } from '@/challenges/lists/challenge-look'
import { FollowButton } from '@/challenges/lists/follow-button'
import { useStakeOutcome } from '@/challenges/use-stake-outcome'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardFooter } from '@/kit/card'
import { Money } from '@/kit/money'

interface ChallengeCardProps {
  challenge: Challenge
  games: readonly ChallengeGame[]
}

/** A match that anybody can watch. */
export function LiveChallengeCard({ challenge, games }: ChallengeCardProps) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const { id, spectatorCount, totalBets, currencyType } = challenge
  const outcome = useStakeOutcome(challenge)
  const money = (amount: number) => (
    <Money className="font-medium text-foreground">{formatChallengeAmount(amount, currencyType)}</Money>
  )
  return (
    <Card data-testid={`card-live-challenge-${id}`}>
      <CardContent className="flex flex-wrap items-center gap-x-3 gap-y-2">
        <ChallengeTile challenge={challenge} games={games} />
        <h3 className="flex min-w-min flex-1 text-base font-semibold">
          <span dir="auto" className="line-clamp-2">
            <GameName challenge={challenge} games={games} />
          </span>
        </h3>
        <span className="flex gap-3">
          <Badge variant="destructive">
            <span className="size-1.5 rounded-full bg-current motion-safe:animate-pulse" aria-hidden /> {t('challenges.live')}
          </Badge>
          <Badge variant="outline" className="tabular">
            <Eye aria-hidden /> {spectatorCount}
          </Badge>
        </span>
      </CardContent>
      <CardContent className="flex flex-1 flex-col gap-1">
        <div className="grid grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-2">
          <Name of={challenge.player1Name} />
          <span className="tabular flex items-center gap-1 text-lg font-semibold sm:gap-2 sm:text-xl">
            <span>{challenge.player1Score}</span>
            <span className="text-xs text-muted-foreground">VS</span>
            <span>{challenge.player2Score}</span>
          </span>
          <Name of={challenge.player2Name} />
        </div>
        <div className="flex flex-wrap gap-2 *:flex-1 *:basis-32">
          <Side challenge={challenge} seat={1} />
          <Side challenge={challenge} seat={2} />
        </div>
      </CardContent>
      <CardFooter className="flex-wrap justify-between gap-x-2">
        <div className="flex flex-col gap-0.5 text-xs text-muted-foreground">
          <span>
            {t('challenges.totalBets')}: {money(totalBets)}
          </span>
          <span>
            {t('challenges.prize')}: {outcome ? money(outcome.payout) : '…'} {outcome && outcome.payout > 0 && t('challenges.inclStake')}
          </span>
        </div>
        <Button
          variant="secondary"
          size="sm"
          // On narrow phones the button takes all the room beside the sums: its words fit on one line.
          className="grow px-1.5 sm:grow-0 sm:px-4"
          onClick={() => navigate(`/challenge/${id}/watch`)}
          data-testid={`button-spectate-${id}`}
        >
          <Eye aria-hidden /> {t(takesSupports(challenge.gameType) ? 'challenges.watchAndBet' : 'lobby.watch')}
        </Button>
      </CardFooter>
    </Card>
  )
}

const Name = ({ of: name }: { of: string }) => (
  <span dir="auto" title={name} className="truncate text-center text-sm font-medium">
    {name || '–'}
  </span>
)

function Side({ challenge, seat }: { challenge: Challenge; seat: 1 | 2 }) {
  const { user } = useAuth()
  const playerId = challenge[`player${seat}Id`]
  const name = challenge[`player${seat}Name`]
  return (
    <span className="flex min-h-9 min-w-0 items-center justify-center">
      <RatingBadge rating={challenge[`player${seat}Rating`]} />
      {playerId !== null && playerId !== user?.id && (
        <FollowButton playerId={playerId} name={name} data-testid={`button-follow-p${seat}-${challenge.id}`} />
      )}
    </span>
  )
}
