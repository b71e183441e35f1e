import { Check } from 'lucide-react'
import type { FreeRewardsStatus } from '@/competition/rewards/free-rewards'
import { RewardRow, RewardTab, UsedUp } from '@/competition/rewards/free/reward-tab'
import { useCoinWords } from '@/competition/rewards/free/use-coin-words'
import type { RewardClaim } from '@/competition/rewards/use-reward-claim'
import { coinText } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

export interface ClaimTabProps {
  status: FreeRewardsStatus
  claim: RewardClaim
}

export function DailyTab({ status, claim }: ClaimTabProps) {
  const { t, localized } = useI18n()
  const coins = useCoinWords()
  const { isOffered, claimed, amount, streak, nextDay } = status.dailyBonus
  return (
    <RewardTab
      title={localized('Daily Bonus', 'المكافأة اليومية')}
      description={
        isOffered
          ? localized('Log in daily for increasing rewards', 'سجل دخولك يومياً واحصل على مكافآت متزايدة')
          : t('dailyRewards.bonusOff')
      }
    >
      {isOffered && (
        <>
          <RewardRow amount={amount} note={localized(`Day ${nextDay} of 7`, `اليوم ${nextDay} من 7`)}>
            <Button loading={claim.isBusy} disabled={claimed} onClick={claim.run} data-testid="button-claim-bonus">
              {claimed ? localized(t('achievements.claimed'), 'تم المطالبة') : localized('Claim', 'اطلب المكافأة')}
            </Button>
          </RewardRow>
          <UsedUp
            label={localized('Streak Progress', 'تقدم الأيام المتتالية')}
            figure={
              <>
                <bdi>{streak}/7</bdi> {localized('days', 'أيام')}
              </>
            }
            share={((streak % 7) / 7) * 100}
          />
          <ol className="grid grid-cols-7 gap-1 sm:gap-2">
            {[1, 2, 3, 4, 5, 6, 7].map((day) => (
              <BonusDay key={day} day={day} today={nextDay} amount={amount} />
            ))}
          </ol>
        </>
      )}
      <p className="text-sm text-muted-foreground">
        {localized('Total daily earnings: ', 'إجمالي أرباح المكافأة اليومية: ')}
        <Money className="font-medium text-foreground">{coins(status.totalDailyEarnings)}</Money>
      </p>
    </RewardTab>
  )
}

/** With a sum for today alone: the server doesn't tell those of the other days. */
function BonusDay({ day, today, amount }: { day: number; today: number; amount: number }) {
  const { localized } = useI18n()
  return (
    <li
      className={cn(
        'flex min-h-14 flex-col items-center justify-center gap-1 rounded-md border text-xs',
        day === today && 'border-coin bg-coin/12 font-medium',
        day < today && 'text-muted-foreground',
        day > today && 'border-dashed text-muted-foreground',
      )}
      aria-current={day === today ? 'date' : undefined}
    >
      {localized(`D${day}`, `ي${day}`)}
      {day < today && <Check className="size-4 text-success" aria-hidden />}
      {day === today && <bdi className="tabular text-coin">{coinText(amount, 2)}</bdi>}
    </li>
  )
}
