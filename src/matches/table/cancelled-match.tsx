import { CircleSlash } from 'lucide-react'
import { useLocation } from 'wouter'
import { type Challenge, isChallengeParticipant } from '@/challenges/challenge-records'
import { useChallengeShares } from '@/challenges/stake-line'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/shared/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'

/** Stands in place of a match that ended without a result. */
export function CancelledMatch({ challenge }: { challenge: Challenge }) {
  const { localized } = useI18n()
  const [, navigate] = useLocation()
  return (
    <EmptyState
      icon={CircleSlash}
      title={localized('This match was cancelled', 'أُلغيت هذه المباراة')}
      description={useRefundText(challenge)}
      action={{ label: localized('Back to Challenges', 'العودة للتحديات'), onClick: () => navigate('/challenges') }}
    />
  )
}

function useRefundText(challenge: Challenge): string | undefined {
  const { localized } = useI18n()
  const { user } = useAuth()
  const { shares } = useChallengeShares(challenge)
  if (!isChallengeParticipant(challenge, user?.id)) {
    return localized('All stakes and bets have been returned.', 'أُعيدت كل مبالغ الدخول والرهانات.')
  }
  if (challenge.betAmount <= 0) return undefined
  // Where staff have set a fee, a creator who cancels pays it.
  const mayHavePaid = challenge.player1Id === String(user?.id) && Boolean(shares?.withdrawPenaltyPercent)
  return mayHavePaid
    ? localized(
        'Your stake came back to your balance. If you cancelled it yourself, the fee for that was taken off.',
        'عاد مبلغ دخولك إلى رصيدك. إذا ألغيتها بنفسك، فقد خُصمت رسوم الإلغاء.',
      )
    : localized('Your stake came back to your balance.', 'عاد مبلغ دخولك إلى رصيدك.')
}
