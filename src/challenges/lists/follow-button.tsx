import { useQuery } from '@tanstack/react-query'
import { UserCheck, UserPlus } from 'lucide-react'
import { followChallenger, unfollowChallenger } from '@/challenges/challenge-changes'
import { FOLLOWED_CHALLENGERS, followedChallengersQuery } from '@/challenges/challenge-reads'
import { useSignInOffer } from '@/challenges/use-sign-in-offer'
import { useApiAction } from '@/core/actions/use-api-action'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface FollowButtonProps {
  playerId: string
  name: string
  'data-testid': string
}

/** Follows a challenger, or stops it. */
export function FollowButton({ playerId, name, ...props }: FollowButtonProps) {
  const { t } = useI18n()
  const { data: followed = [] } = useQuery(followedChallengersQuery)
  const isFollowed = followed.includes(playerId)
  const signInOffer = useSignInOffer()
  const toggle = useApiAction((follows: boolean) => (follows ? followChallenger : unfollowChallenger)(playerId), {
    done: (_answer, follows) => ({
      title: t('common.success'),
      description: t(follows ? 'challenges.followedChallenger' : 'challenges.unfollowedChallenger'),
    }),
    refreshes: [FOLLOWED_CHALLENGERS],
    failed: (error) => ({ action: signInOffer(error) }),
  })
  const Icon = isFollowed ? UserCheck : UserPlus
  return (
    <Button
      variant="ghost"
      size="icon-sm"
      aria-label={`${t('challenges.follow')}: ${name}`}
      aria-pressed={isFollowed}
      disabled={toggle.isBusy}
      onClick={() => toggle.run(!isFollowed)}
      className="text-muted-foreground aria-pressed:text-primary-text"
      {...props}
    >
      <Icon />
    </Button>
  )
}
