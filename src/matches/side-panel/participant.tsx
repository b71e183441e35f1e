import { useQuery } from '@tanstack/react-query'
import { Gift, Sparkles, UserCheck, UserPlus } from 'lucide-react'
import { followChallenger, unfollowChallenger } from '@/challenges/challenge-changes'
import { FOLLOWED_CHALLENGERS, followedChallengersQuery } from '@/challenges/challenge-reads'
import type { ChallengePlayer } from '@/challenges/challenge-records'
import { rankStyle } from '@/challenges/rank-style'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'

interface ParticipantProps {
  player: ChallengePlayer
  /** 1 for the first participant. */
  place: number
  /** Absent for the user's own seat. */
  onGift?: () => void
  onPoints: () => void
}

export function Participant({ player, place, onGift, onPoints }: ParticipantProps) {
  const { localized } = useI18n()
  const { id, username, avatarUrl, rating } = player
  return (
    <li className="flex flex-col gap-2 py-3 last:pb-0">
      <div className="flex min-w-0 items-center gap-3">
        <Avatar name={username} letters={([...username][0] ?? '').toLocaleUpperCase()} src={avatarUrl} aria-hidden />
        <div className="flex min-w-0 flex-1 flex-col items-start">
          <span dir="auto" className="max-w-full truncate text-sm font-medium">
            {username}
          </span>
          <span className="text-xs text-muted-foreground">{localized(`Player ${place}`, `لاعب ${place}`)}</span>
        </div>
        {rating && (
          <Badge variant="secondary" className={rankStyle(rating.rank, '')}>
            {rating.winRate}%
          </Badge>
        )}
      </div>
      <div role="group" aria-label={username} className="flex gap-2">
        {onGift && (
          <Button variant="secondary" size="sm" className="flex-1" onClick={onGift} data-testid={`button-gift-${id}`}>
            <Gift aria-hidden />
            {localized('Gift', 'هدية')}
          </Button>
        )}
        <Button variant="secondary" size="sm" className="flex-1" onClick={onPoints} data-testid={`button-points-${id}`}>
          <Sparkles aria-hidden />
          {localized('Points', 'نقاط')}
        </Button>
        <FollowButton player={player} />
      </div>
    </li>
  )
}

function FollowButton({ player: { id, username } }: { player: ChallengePlayer }) {
  const { localized } = useI18n()
  const { data: followed = [] } = useQuery(followedChallengersQuery)
  const isFollowed = followed.includes(id)
  const refreshes = [FOLLOWED_CHALLENGERS]
  const follow = useApiAction(followChallenger, { done: localized('Following!', 'تمت المتابعة!'), refreshes })
  const unfollow = useApiAction(unfollowChallenger, { done: localized('Unfollowed', 'تم إلغاء المتابعة'), refreshes })
  return (
    <Button
      variant={isFollowed ? 'default' : 'outline'}
      size="icon-sm"
      aria-label={localized(`Follow ${username}`, `متابعة ${username}`)}
      aria-pressed={isFollowed}
      loading={follow.isBusy || unfollow.isBusy}
      onClick={() => (isFollowed ? unfollow : follow).run(id)}
      data-testid={`button-follow-${id}`}
    >
      {isFollowed ? <UserCheck /> : <UserPlus />}
    </Button>
  )
}
