import { Play } from 'lucide-react'
import { useLocation } from 'wouter'
import type { ChallengeGame } from '@/challenges/challenge-games'
import {
  type Challenge,
  challengeSeats,
  formatChallengeAmount,
  isChallengeParticipant,
} from '@/challenges/challenge-records'
import { challengeResult } from '@/challenges/challenge-result'
import { ChallengeTile, GameName } from '@/challenges/lists/challenge-look'
import { canWithdraw, withdrawalOf } from '@/challenges/withdrawal'
import { LostSum, PaidSum } from '@/challenges/paid-sum'
import { useAuth } from '@/core/session/auth-provider'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Money } from '@/kit/money'

interface MyChallengeCardProps {
  challenge: Challenge
  games: readonly ChallengeGame[]
  onLeave: () => void
}

const results = { win: 'success', loss: 'destructive', draw: 'secondary' } as const

const statuses: StatusLooks = {
  waiting: { label: 'challenges.statusWaiting', variant: 'outline' },
  active: { label: 'gameHistory.inProgress', variant: 'default' },
  cancelled: { label: 'gameHistory.cancelled', variant: 'destructive' },
}

export function MyChallengeCard({ challenge, games, onLeave }: MyChallengeCardProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const { id, status, betAmount, currencyType } = challenge
  const isPlaying = status === 'active' && isChallengeParticipant(challenge, user?.id)
  const isCancellation = withdrawalOf(challenge, user?.id) === 'cancellation'
  const mayLeave = canWithdraw(challenge, user?.id)
  const result = status === 'completed' ? challengeResult(challenge, String(user?.id)) : 'cancelled'
  const isOver = result !== 'cancelled'
  return (
    <div
      role="group"
      aria-labelledby={`mine-${id}`}
      className="flex flex-wrap items-center gap-x-4 gap-y-2 px-4 py-3"
      data-testid={`card-my-challenge-${id}`}
    >
      <ChallengeTile challenge={challenge} games={games} />
      <div id={`mine-${id}`} className="flex min-w-0 flex-1 basis-28 flex-col gap-0.5">
        <span dir="auto" className="max-w-full self-start truncate text-sm font-medium">
          <GameName challenge={challenge} games={games} />
        </span>
        <span className="truncate text-xs text-muted-foreground">
          <ChallengeLine challenge={challenge} />
        </span>
        {status === 'waiting' && <span className="text-xs text-muted-foreground">{t('challenges.mayBeginWithoutYou')}</span>}
      </div>
      <div className="ms-auto flex flex-col items-end gap-1 @2xl:order-1">
        {result === 'win' && betAmount > 0 ? (
          <PaidSum challenge={challenge} />
        ) : result === 'loss' ? (
          <LostSum challenge={challenge} />
        ) : (
          <Money className="text-sm font-semibold">{formatChallengeAmount(betAmount, currencyType)}</Money>
        )}
        {isOver ? (
          <Badge variant={results[result]}>{t(`gameHistory.${result}`)}</Badge>
        ) : (
          <StatusBadge of={statuses} status={status} variant="outline" />
        )}
      </div>
      {(isPlaying || mayLeave) && (
        <div className="flex flex-wrap items-center justify-end gap-2 @max-2xl:w-full">
          {mayLeave && (
            <Button
              size="sm"
              variant={isCancellation ? 'destructive' : 'outline'}
              onClick={onLeave}
              data-testid={`button-withdraw-${id}`}
            >
              {t(isCancellation ? 'common.cancel' : 'challenges.withdraw')}
            </Button>
          )}
          {isPlaying && (
            <Button size="sm" onClick={() => navigate(`/challenge/${id}/play`)} data-testid={`button-play-${id}`}>
              <Play aria-hidden /> {t('challenges.play')}
            </Button>
          )}
        </div>
      )}
    </div>
  )
}

function ChallengeLine({ challenge }: { challenge: Challenge }) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const { status, requiredPlayers, currentPlayers } = challenge
  if (status === 'waiting') {
    if (requiredPlayers <= 2) return t('challenges.waitingForOpponent')
    return (
      <>
        <bdi>
          {currentPlayers}/{requiredPlayers}
        </bdi>{' '}
        {localized(t('challenges.players'), 'لاعبين')}
      </>
    )
  }
  const opponent = challengeSeats(challenge).find(({ id }) => id !== user?.id)
  return (
    <>
      vs <bdi>{opponent?.name || localized('Opponent', 'خصم')}</bdi>
    </>
  )
}
