import { CirclePlay } from 'lucide-react'
import { usedShare } from '@/competition/rewards/free-rewards'
import type { ClaimTabProps } from '@/competition/rewards/free/daily-tab'
import { RewardRow, RewardTab, UsedUp } from '@/competition/rewards/free/reward-tab'
import { useCoinWords } from '@/competition/rewards/free/use-coin-words'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'

export function AdsTab({ status, claim }: ClaimTabProps) {
  const { localized } = useI18n()
  const coins = useCoinWords()
  const { adsWatched, maxAdsPerDay, adReward, totalAdEarnings } = status
  const isLimitReached = adsWatched >= maxAdsPerDay
  return (
    <RewardTab
      title={localized('Watch Ads', 'مشاهدة الإعلانات')}
      description={localized('Watch ads to earn balance', 'شاهد إعلانات واكسب رصيد')}
    >
      <RewardRow amount={adReward} note={localized('per ad', 'لكل إعلان')}>
        <Button
          variant="outline"
          loading={claim.isBusy}
          disabled={isLimitReached}
          onClick={claim.run}
          data-testid="button-watch-ad"
        >
          <CirclePlay aria-hidden />
          {isLimitReached ? localized('Daily Limit', 'الحد اليومي') : localized('Watch Ad', 'شاهد إعلان')}
        </Button>
      </RewardRow>
      <UsedUp
        label={localized('Ads watched today', 'الإعلانات المشاهدة اليوم')}
        figure={
          <bdi>
            {adsWatched}/{maxAdsPerDay}
          </bdi>
        }
        share={usedShare(adsWatched, maxAdsPerDay)}
      />
      <DetailList>
        <Detail label={localized("Today's potential: ", 'الربح المحتمل اليوم: ')}>
          <Money>{coins(maxAdsPerDay * adReward)}</Money>
        </Detail>
        <Detail label={localized('Total ad earnings: ', 'إجمالي أرباح الإعلانات: ')}>
          <Money>{coins(totalAdEarnings)}</Money>
        </Detail>
      </DetailList>
    </RewardTab>
  )
}
