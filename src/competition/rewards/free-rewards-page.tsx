import { useQuery } from '@tanstack/react-query'
import { CalendarCheck, Gamepad2, Gift, type LucideIcon, MonitorPlay, UserPlus } from 'lucide-react'
import { useState } from 'react'
import { FigureTile } from '@/competition/figure-tile'
import { ReferenceCard } from '@/competition/rewards/copy-parts'
import { AdsTab } from '@/competition/rewards/free/ads-tab'
import { DailyTab } from '@/competition/rewards/free/daily-tab'
import { GamesTab } from '@/competition/rewards/free/games-tab'
import { ReferralTab } from '@/competition/rewards/free/referral-tab'
import { useFreeClaims } from '@/competition/rewards/free/use-free-claims'
import { freeRewardsQuery, type FreeRewardsStatus } from '@/competition/rewards/free-rewards'
import { useCopy } from '@/competition/rewards/use-copy'
import { coinText } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsHeading, TabsList, TabsTrigger } from '@/kit/tabs'

const tabs: { value: string; english: string; arabic: string; icon: LucideIcon }[] = [
  { value: 'daily', english: 'Daily', arabic: 'يومي', icon: CalendarCheck },
  { value: 'ads', english: 'Ads', arabic: 'إعلانات', icon: MonitorPlay },
  { value: 'referral', english: 'Referral', arabic: 'إحالة', icon: UserPlus },
  { value: 'games', english: 'Games', arabic: 'ألعاب', icon: Gamepad2 },
]

export default function FreeRewardsPage() {
  const { t, localized } = useI18n()
  const { data, error, refetch } = useQuery(freeRewardsQuery)
  const [tab, setTab] = useState('daily')
  const { bonus, advertisement, reference } = useFreeClaims()
  const { copied, copy } = useCopy<'reference'>()

  return (
    <Page>
      <PageHeader
        icon={Gift}
        title={localized('Free Rewards', 'المكافآت المجانية')}
        description={localized('Earn project coins daily', 'اكسب عملة المشروع يومياً')}
      />
      {error && <QueryErrorState error={error} onRetry={() => void refetch()} compact={data !== undefined} />}
      {data === undefined && error === null && <FreeRewardsSkeleton />}
      {data !== undefined && (
        <>
          <Totals status={data} />
          {reference !== '' && (
            <ReferenceCard
              label={localized('Latest reward operation reference', 'مرجع آخر عملية مكافأة')}
              reference={reference}
              isCopied={copied !== null}
              copyLabel={t('dailyRewards.copyReference')}
              onCopy={() =>
                copy('reference', reference, {
                  title: localized(t('dailyRewards.copiedTitle'), 'تم النسخ'),
                  description: t('dailyRewards.referenceCopied'),
                })
              }
            />
          )}
          <Tabs value={tab} onValueChange={setTab}>
            <TabsList>
              {tabs.map(({ value, english, arabic, icon: Icon }) => (
                <TabsTrigger key={value} value={value} data-testid={`tab-${value}`}>
                  <Icon aria-hidden />
                  <span className="max-sm:sr-only">{localized(english, arabic)}</span>
                </TabsTrigger>
              ))}
            </TabsList>
            {tabs.map(
              ({ value, english, arabic }) =>
                value === tab && <TabsHeading key={value}>{localized(english, arabic)}</TabsHeading>,
            )}
            <TabsContent value="daily">
              <DailyTab status={data} claim={bonus} />
            </TabsContent>
            <TabsContent value="ads">
              <AdsTab status={data} claim={advertisement} />
            </TabsContent>
            <TabsContent value="referral">
              <ReferralTab status={data} />
            </TabsContent>
            <TabsContent value="games">
              <GamesTab status={data} />
            </TabsContent>
          </Tabs>
        </>
      )}
    </Page>
  )
}

function Totals({ status }: { status: FreeRewardsStatus }) {
  const { localized } = useI18n()
  const { totalDailyEarnings, totalAdEarnings, totalReferralEarnings, dailyBonus, adsWatched, maxAdsPerDay, referrals } = status
  const figures = [
    [localized('Total Earned', 'إجمالي الأرباح'), coinText(totalDailyEarnings + totalAdEarnings + totalReferralEarnings, 2)],
    [localized('Day Streak', 'أيام متتالية'), dailyBonus.streak],
    [localized('Ads Today', 'إعلانات اليوم'), `${adsWatched}/${maxAdsPerDay}`],
    [localized('Referrals', 'الإحالات'), referrals],
  ] as const
  return (
    <dl className="grid grid-cols-2 gap-3 md:grid-cols-4">
      {figures.map(([label, figure]) => (
        <FigureTile key={label} label={label}>
          {figure}
        </FigureTile>
      ))}
    </dl>
  )
}

function FreeRewardsSkeleton() {
  return (
    <>
      <div className="grid grid-cols-2 gap-3 md:grid-cols-4">
        {Array.from({ length: 4 }, (_, figure) => (
          <Skeleton key={figure} className="h-18 rounded-lg" />
        ))}
      </div>
      <Skeleton className="h-11 rounded-lg" />
      <Skeleton className="h-72 rounded-lg" />
    </>
  )
}
