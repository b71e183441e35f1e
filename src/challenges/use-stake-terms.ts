import { challengeSettingsQuery, zep9SoloConfigQuery } from '@/challenges/challenge-reads'
import type { ChallengeSettings, Zep9SoloConfig } from '@/challenges/challenge-records'
import type { Stake } from '@/challenges/use-stake-outcome'
import { type Withdrawal, withdrawalCost } from '@/challenges/withdrawal'
import { lossOf, payoutOf } from '@/challenges/payout'
import { type Terms, useTerms } from '@/core/actions/use-terms'
import { useI18n } from '@/core/translation/i18n-provider'

const fixedFee = (solo: Zep9SoloConfig | null | undefined) => solo?.mode === 'friendly_fixed_fee' && solo.fixedFee

/** The prize and loss that `StakeLine` promises, for the press that makes or joins a match. */
export function useStakeTerms(challenge: Stake): readonly Terms[] {
  const { t } = useI18n()
  const { gameType, opponentType, shares, betAmount } = challenge
  const isOpen = shares === undefined && gameType !== '' && betAmount > 0
  const outcomes = (settings: ChallengeSettings | undefined) =>
    [null, 'resignation'].map((winReason) => {
      const facts = { challenge, settings, solo: undefined, winReason }
      return [payoutOf(facts), lossOf(facts)]
    })
  return [
    useTerms({ ...challengeSettingsQuery(gameType), enabled: isOpen }, outcomes, t('challenges.termsChanged')),
    useTerms({ ...zep9SoloConfigQuery, enabled: opponentType === 'zep9' }, fixedFee, t('challenges.termsChanged')),
  ]
}

/** What it costs to leave a challenge. */
export function useWithdrawalTerms({ gameType, shares, betAmount }: Stake, kind: Withdrawal): Terms {
  const { t } = useI18n()
  const settings = { ...challengeSettingsQuery(gameType), enabled: shares === undefined }
  return useTerms(settings, (now) => withdrawalCost(kind, betAmount, now), t('challenges.changedMeanwhile'))
}
