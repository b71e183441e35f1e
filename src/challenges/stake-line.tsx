import { useQuery } from '@tanstack/react-query'
import { challengeSettingsQuery, zep9SoloConfigQuery } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { isFeeOnly, lossOf, payoutOf } from '@/challenges/payout'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

export type Stake = Pick<Challenge, 'gameType' | 'betAmount' | 'currencyType' | 'opponentType'>

/** What a match costs and pays; null until it is known: a sum that is corrected a moment later would be read as a promise. */
export function useStakeOutcome(challenge: Stake, winReason: string | null = null) {
  const isSolo = challenge.opponentType === 'zep9'
  const settings = useQuery(challengeSettingsQuery(challenge.gameType))
  const solo = useQuery({ ...zep9SoloConfigQuery, enabled: isSolo })
  if (settings.isPending || (isSolo && solo.isPending)) return null
  const facts = { challenge, settings: settings.data, solo: solo.data, winReason }
  return { isFee: isFeeOnly(facts), payout: payoutOf(facts) ?? 0, ...lossOf(facts) }
}

type Moment = 'before' | 'resigning' | 'lost' | 'drawn'

/** "#" is the next sum. */
const say = (english: string, arabic: string, ...sums: number[]) => ({ words: [english, arabic] as const, sums })

function sentenceOf(when: Moment, { isFee, payout, lost, back }: NonNullable<ReturnType<typeof useStakeOutcome>>) {
  if (isFee && when === 'before') return say('A fee of #, without a prize', 'رسوم # دون جائزة', lost)
  if (isFee) return say('The fee of # is not returned', 'رسوم # لا تُسترد', lost)
  if (when === 'before') return say('Win # incl. stake or lose #', 'تربح # (يشمل رهانك) أو تخسر #', payout, lost)
  if (when === 'drawn') return say('Your stake of # came back', 'عاد إليك رهانك #', lost)
  if (when === 'resigning') {
    return back > 0
      ? say('Of your #, # comes back', 'من أصل #، يعود إليك #', lost + back, back)
      : say('You lose #', 'ستخسر #', lost)
  }
  return back > 0 ? say('Lost #, # came back', 'خسرت #، وعاد إليك #', lost, back) : say('Lost #', 'خسرت #', lost)
}

interface StakeLineProps {
  challenge: Stake
  when: Moment
  /** How the match ended. */
  winReason?: string | null
  className?: string
}

/** What a match means for the player's own money, in one line. */
export function StakeLine({ challenge, when, winReason = null, className }: StakeLineProps) {
  const { localized } = useI18n()
  const outcome = useStakeOutcome(challenge, when === 'resigning' ? 'resignation' : winReason)
  if (!(challenge.betAmount > 0)) return null
  const { words, sums } = outcome ? sentenceOf(when, outcome) : say('', '')
  return (
    // Its place is kept, so that nothing moves when the sums are there.
    <span className={cn('block min-h-lh shrink-0', className)} data-testid="stake-line">
      {localized(...words)
        .split('#')
        .map((part, index) => (
          <span key={index}>
            {index > 0 && <Money className="font-medium">{formatChallengeAmount(sums[index - 1], challenge.currencyType)}</Money>}
            {part}
          </span>
        ))}
    </span>
  )
}
