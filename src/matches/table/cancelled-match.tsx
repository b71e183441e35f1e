import { CircleSlash } from 'lucide-react'
import { useLocation } from 'wouter'
import { type Challenge, isChallengeParticipant } from '@/challenges/challenge-records'
import { useChallengeShares } from '@/challenges/use-stake-outcome'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'

/** Stands in place of a match that ended without a result. */
export function CancelledMatch({ challenge }: { challenge: Challenge }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  return (
    <EmptyState
      icon={CircleSlash}
      title={t('challenge.wasCancelled')}
      description={useRefundText(challenge)}
      action={{ label: localized('Back to Challenges', 'العودة للتحديات'), onClick: () => navigate('/challenges') }}
    />
  )
}

function useRefundText(challenge: Challenge): string | undefined {
  const { t } = useI18n()
  const { user } = useAuth()
  const { shares } = useChallengeShares(challenge)
  if (!isChallengeParticipant(challenge, user?.id)) {
    return t('challenge.allReturned')
  }
  if (challenge.betAmount <= 0) return undefined
  // The creator may have cancelled it, and paid the fee that staff have set for that.
  const mayHavePaid = challenge.player1Id === String(user?.id) && Boolean(shares?.withdrawPenaltyPercent)
  return t(mayHavePaid ? 'challenge.stakeReturnedLessFee' : 'challenge.stakeReturned')
}
