import { Clock, Globe, Lock } from 'lucide-react'
import type { ChallengeGame } from '@/challenges/challenge-games'
import { type Challenge, formatChallengeAmount, isInvitationTo } from '@/challenges/challenge-records'
import { challengeRules, secondsPerMove } from '@/challenges/challenge-rules'
import { ChallengeTile, GameName, RatingBadge } from '@/challenges/lists/challenge-look'
import { FollowButton } from '@/challenges/lists/follow-button'
import { StakeLine } from '@/challenges/stake-line'
import { useStakeTerms } from '@/challenges/use-stake-terms'
import type { Terms } from '@/core/actions/use-terms'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Money } from '@/kit/money'

interface AvailableChallengeCardProps {
  challenge: Challenge
  /** Its index in the list. */
  place: number
  games: readonly ChallengeGame[]
  onJoin: (terms: readonly Terms[]) => void
  isJoining: boolean
  /** Another challenge is being joined. */
  isBlocked: boolean
}

/** A challenge with a seat to take. */
export function AvailableChallengeCard({ challenge, place, games, onJoin, isJoining, isBlocked }: AvailableChallengeCardProps) {
  const i18n = useI18n()
  const { t } = i18n
  const { user } = useAuth()
  const { id, gameType, player1Id, player1Name, player1Rating, betAmount, currencyType, timeLimit } = challenge
  const isOwn = player1Id !== null && player1Id === user?.id
  const isInvited = isInvitationTo(challenge, user?.id)
  // Between two friends nobody else can join.
  const publicText = isInvited && challenge.requiredPlayers <= 2 ? 'challenges.anyoneWatches' : 'challenges.publicDesc'
  const rules = challengeRules(challenge, i18n)
  const terms = useStakeTerms(challenge)
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-2 px-4 py-3" data-testid={`card-challenge-${id}`}>
      <ChallengeTile challenge={challenge} games={games} />
      <div id={`challenge-${id}`} className="flex min-w-0 flex-1 basis-24 flex-col gap-0.5">
        <span className="flex min-w-0 items-center gap-1.5 text-sm font-medium">
          <span dir="auto" className="truncate">
            <GameName challenge={challenge} games={games} />
          </span>
          {challenge.visibility === 'public' ? (
            <Globe className="size-4 shrink-0 text-success" aria-label={t(publicText)} />
          ) : (
            <Lock className="size-4 shrink-0 text-warning" aria-label={t('challenges.privateDesc')} />
          )}
        </span>
        <span className="flex flex-wrap items-center gap-x-2 gap-y-1 text-xs text-muted-foreground">
          <span className="flex min-w-0">
            {t('challenges.by')}&nbsp;
            <span dir="auto" title={player1Name} className="truncate">
              {player1Name}
            </span>
          </span>
          {isInvited && <Badge variant="warning">{t('multiplayer.gameInvite')}</Badge>}
        </span>
      </div>
      <div className="ms-auto flex flex-col items-end gap-0.5 @2xl:order-1">
        <Money className="text-sm font-semibold">{formatChallengeAmount(betAmount, currencyType)}</Money>
        <span className="tabular flex items-center gap-1 text-xs text-muted-foreground">
          <Clock className="size-3.5" aria-hidden /> {secondsPerMove(gameType, timeLimit)}s
        </span>
      </div>
      <div id={`terms-${id}`} className="flex w-full flex-wrap gap-x-3 text-xs text-muted-foreground @2xl:order-3 @2xl:ps-14">
        <StakeLine challenge={challenge} when="before" className="text-foreground" />
        {rules.length > 0 && (
          <span data-testid={`challenge-terms-${id}`}>
            {rules.map((rule, index) => (
              <span key={rule}>
                {index > 0 && ' · '}
                <bdi>{rule}</bdi>
              </span>
            ))}
          </span>
        )}
      </div>
      <div className="flex flex-wrap items-center gap-1 @max-2xl:w-full @2xl:contents">
        <RatingBadge rating={player1Rating} />
        {player1Id !== null && !isOwn && (
          <FollowButton playerId={player1Id} name={player1Name} data-testid={`button-follow-${player1Id}`} />
        )}
        {!isOwn && (
          <Button
            // A player taps 'Join' and the list moves: as a new button, it takes no tap that was meant for another match.
            key={place}
            size="sm"
            loading={isJoining}
            disabled={isBlocked}
            onClick={() => onJoin(terms)}
            aria-describedby={`challenge-${id} terms-${id}`}
            className="ms-auto min-w-20 max-sm:px-2.5 @2xl:min-w-36 disabled:not-aria-busy:opacity-100 @2xl:order-2"
            data-testid={`button-join-${id}`}
          >
            {t('challenges.join')} {betAmount > 0 && <Money>{formatChallengeAmount(betAmount, currencyType)}</Money>}
          </Button>
        )}
      </div>
    </div>
  )
}
