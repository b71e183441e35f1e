import { useState } from 'react'
import { useLocation } from 'wouter'
import { type Challenge, challengeSeats, formatChallengeAmount } from '@/challenges/challenge-records'
import { canWithdraw, withdrawalOf } from '@/challenges/withdrawal'
import { ChallengeWithdrawalDialog } from '@/challenges/lists/challenge-withdrawal-dialog'
import { StakeLine } from '@/challenges/stake-line'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { ListCard } from '@/kit/list'
import { Money } from '@/kit/money'
import { ListRow } from '@/kit/page'
import { Spinner } from '@/kit/spinner'
import { gameNameOf, unnamedSeat } from '@/matches/room/seat-names'

/** The match begins by itself when the last seat is taken. */
export function WaitingTable({ challenge }: { challenge: Challenge }) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const [isLeaving, setLeaving] = useState(false)
  const leave = () => navigate('/challenges')
  const seats = challengeSeats(challenge)
  const { id: challengeId, currentPlayers, requiredPlayers, betAmount, currencyType } = challenge
  const isCancellation = withdrawalOf(challenge, user?.id) === 'cancellation'
  return (
    <div className="mx-auto flex w-full max-w-md flex-col gap-5 px-4 py-8" data-testid="waiting-table">
      <header role="status" className="flex flex-col items-center gap-2 text-center">
        <Spinner className="size-8 text-primary-text" />
        <h1 className="text-xl font-semibold">{gameNameOf(challenge.gameType, i18n)}</h1>
        <p className="text-sm text-muted-foreground">{t('challenges.waitingForOpponent')}</p>
        <p className="text-sm text-muted-foreground">{t('challenges.mayBeginWithoutYou')}</p>
        <p className="tabular text-sm font-medium" dir="ltr">
          {currentPlayers} / {requiredPlayers}
        </p>
        <p className="text-sm">
          {t('challenges.stakeAmount')}: <Money className="font-semibold">{formatChallengeAmount(betAmount, currencyType)}</Money>
        </p>
        <StakeLine challenge={challenge} when="before" className="text-sm text-muted-foreground" />
      </header>
      <ListCard>
        {seats.slice(0, currentPlayers).map(({ id, seat, name, player }) => (
          <ListRow
            key={id}
            media={<Avatar src={player?.avatarUrl} name={name || '?'} />}
            title={<span dir="auto">{name || unnamedSeat(seat, localized)}</span>}
            description={localized(`Seat ${seat}`, `المقعد ${seat}`)}
          />
        ))}
      </ListCard>
      <div className="flex flex-col gap-2">
        <Button variant="secondary" onClick={leave}>
          {t('challenge.backToChallenges')}
        </Button>
        {canWithdraw(challenge, user?.id) && (
          <Button
            variant={isCancellation ? 'destructive' : 'outline'}
            onClick={() => setLeaving(true)}
            data-testid={`button-withdraw-${challengeId}`}
          >
            {t(isCancellation ? 'common.cancel' : 'challenges.withdraw')}
          </Button>
        )}
      </div>
      <ChallengeWithdrawalDialog challengeId={challengeId} open={isLeaving} onOpenChange={setLeaving} onWithdrawn={leave} />
    </div>
  )
}
