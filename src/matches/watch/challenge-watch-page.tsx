import { useQuery } from '@tanstack/react-query'
import { SearchX } from 'lucide-react'
import { Redirect, useLocation, useParams } from 'wouter'
import { challengeQuery } from '@/challenges/challenge-reads'
import { isChallengeParticipant } from '@/challenges/challenge-records'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { LoadingPanel } from '@/kit/states'
import { CancelledMatch } from '@/matches/table/cancelled-match'
import { ChallengeFailure } from '@/matches/table/challenge-failure'
import { useChallengeWatch } from '@/matches/watch/use-challenge-watch'
import { WatchLayout } from '@/matches/watch/watch-layout'
import { watchFailureTexts } from '@/matches/watch/watch-texts'

export default function ChallengeWatchPage() {
  const { id = '' } = useParams()
  const { user } = useAuth()
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const { data: challenge, isPending, isLoadingError, error, refetch } = useQuery(challengeQuery(id))
  const watch = useChallengeWatch(id, isLoadingError)

  if (isPending) return <LoadingPanel label={t('common.loading')} className="min-h-[60dvh]" />
  if (challenge === undefined) return <ChallengeFailure error={error} onRetry={() => void refetch()} known={watchFailureTexts} />
  if (challenge?.status === 'cancelled') return <CancelledMatch challenge={challenge} />
  if (challenge === null) {
    return (
      <EmptyState
        icon={SearchX}
        title={localized('Challenge not found', 'التحدي غير موجود')}
        action={{ label: localized('Back to Challenges', 'العودة للتحديات'), onClick: () => navigate('/challenges') }}
      />
    )
  }
  if (user && isChallengeParticipant(challenge, String(user.id))) return <Redirect to={`/challenge/${id}/play`} replace />
  return <WatchLayout challenge={challenge} watch={watch} />
}
