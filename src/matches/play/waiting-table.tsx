import { useLocation } from 'wouter'
import { type Challenge, challengeSeats } from '@/competition/challenges/challenge-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { ListCard } from '@/kit/list'
import { ListRow } from '@/kit/page'
import { Spinner } from '@/kit/spinner'
import { gameNameOf, unnamedSeat } from '@/matches/room/seat-names'

/** The match begins by itself when the last seat is taken. */
export function WaitingTable({ challenge }: { challenge: Challenge }) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const [, navigate] = useLocation()
  const seats = challengeSeats(challenge)
  const { currentPlayers, requiredPlayers } = challenge
  return (
    <div className="mx-auto flex w-full max-w-md flex-col gap-5 px-4 py-8" data-testid="waiting-table">
      <header role="status" className="flex flex-col items-center gap-2 text-center">
        <Spinner className="size-8 text-primary-text" />
        <h1 className="text-xl font-semibold">{gameNameOf(challenge.gameType, i18n)}</h1>
        <p className="text-sm text-muted-foreground">{t('challenges.waitingForOpponent')}</p>
        <p className="tabular text-sm font-medium" dir="ltr">
          {currentPlayers} / {requiredPlayers}
        </p>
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
      <Button variant="secondary" onClick={() => navigate('/challenges')}>
        {t('challenge.backToChallenges')}
      </Button>
    </div>
  )
}
