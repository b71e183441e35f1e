import { ArrowDownLeft, ArrowUpRight, CircleCheck, CircleX, ThumbsDown, ThumbsUp } from 'lucide-react'
import type { ReactNode } from 'react'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { Progress } from '@/kit/progress'
import { formatP2PDuration, positiveShare, timeLeftShare } from '@/trading/profile/profile-figures'
import type { TraderMetrics, TraderProfile } from '@/trading/profile/trader-profile'
import { useTradingTexts } from '@/trading/trading-texts'

export function ProfileOverview({ profile, isOwn }: { profile: TraderProfile; isOwn: boolean }) {
  return (
    <div className="flex flex-col gap-4">
      {isOwn && <OwnSummary profile={profile} />}
      <div className="grid gap-4 lg:grid-cols-2">
        <TradingStatistics metrics={profile.metrics} />
        <Performance metrics={profile.metrics} />
      </div>
      <Ratings metrics={profile.metrics} />
    </div>
  )
}

/** Where the identity check stands. */
const identityTexts: Readonly<Record<string, TranslationKey>> = {
  pending: 'p2p.settings.verificationPending',
  approved: 'p2p.settings.verificationApproved',
  rejected: 'p2p.settings.verificationRejected',
}

function OwnSummary({ profile: { account, settings } }: { profile: TraderProfile }) {
  const { t } = useI18n()
  if (account === undefined || settings === undefined) return null
  const identityText = identityTexts[account.idVerificationStatus]
  const yesOrNo = (holds: boolean) => (holds ? t('common.yes') : t('common.no'))
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.settings.title')}</CardTitle>
        <CardDescription>{t('p2p.settings.description')}</CardDescription>
      </CardHeader>
      <CardContent>
        <DetailList className="grid gap-x-8 divide-y-0 sm:grid-cols-2">
          <Detail label={t('auth.accountId')}>
            <bdi>{account.accountId || t('common.none')}</bdi>
          </Detail>
          <Detail label={t('p2p.settings.idVerification')}>{identityText ? t(identityText) : account.idVerificationStatus || t('common.none')}</Detail>
          <Detail label={t('auth.email')}>{yesOrNo(account.emailVerified)}</Detail>
          <Detail label={t('auth.phone')}>{yesOrNo(account.phoneVerified)}</Detail>
          <Detail label={t('p2p.trade')}>{yesOrNo(settings.canTradeP2P)}</Detail>
          <Detail label={t('p2p.createOffer')}>{yesOrNo(settings.canCreateOffers)}</Detail>
          <Detail label={t('p2p.settings.tradeLimits')}>
            {settings.monthlyTradeLimit ? <Money>${settings.monthlyTradeLimit}</Money> : t('p2p.profile.noLimit')}
          </Detail>
          <Detail label={t('p2p.settings.autoReply')}>{yesOrNo(settings.autoReplyEnabled)}</Detail>
          <Detail label={t('p2p.settings.tradeNotifications')}>{yesOrNo(settings.notifyOnTrade)}</Detail>
          <Detail label={t('p2p.settings.disputeNotifications')}>{yesOrNo(settings.notifyOnDispute)}</Detail>
          <Detail label={t('p2p.settings.messageNotifications')} className="sm:col-span-2">
            {yesOrNo(settings.notifyOnMessage)}
          </Detail>
        </DetailList>
      </CardContent>
    </Card>
  )
}

const withIcon = 'flex items-center gap-2 [&_svg]:size-4 [&_svg]:shrink-0'

function TradingStatistics({ metrics }: { metrics: TraderMetrics }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const rows: { label: string; icon?: ReactNode; value: number }[] = [
    { label: t('p2p.profile.completedTrades'), icon: <CircleCheck className="text-success" aria-hidden />, value: metrics.completedTrades },
    { label: t('p2p.profile.cancelledTrades'), icon: <CircleX className="text-destructive-text" aria-hidden />, value: metrics.cancelledTrades },
    { label: t('p2p.profile.buyTrades'), icon: <ArrowDownLeft className="text-success" aria-hidden />, value: metrics.totalBuyTrades },
    { label: t('p2p.profile.sellTrades'), icon: <ArrowUpRight aria-hidden />, value: metrics.totalSellTrades },
    { label: t('p2p.profile.trades30d'), value: metrics.trades30d },
  ]
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.profile.tradingStats')}</CardTitle>
      </CardHeader>
      <CardContent>
        <DetailList>
          {rows.map(({ label, icon, value }) => (
            <Detail
              key={label}
              label={
                <span className={withIcon}>
                  {icon}
                  {label}
                </span>
              }
            >
              {texts.count(value)}
            </Detail>
          ))}
          <Detail label={t('p2p.profile.volume30d')}>
            <Money>${texts.number(metrics.volume30d, 2)}</Money>
          </Detail>
        </DetailList>
      </CardContent>
    </Card>
  )
}

function Performance({ metrics }: { metrics: TraderMetrics }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const rows = [
    { label: t('p2p.profile.avgReleaseTime'), seconds: metrics.avgReleaseTimeSeconds, reference: 300 },
    { label: t('p2p.profile.avgPaymentTime'), seconds: metrics.avgPaymentTimeSeconds, reference: 600 },
    { label: t('p2p.profile.avgResponseTime'), seconds: metrics.avgResponseTimeSeconds, reference: 120 },
  ]
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.profile.performance')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        {rows.map(({ label, seconds, reference }) => (
          <div key={label} className="flex flex-col gap-2 text-sm">
            <div className="flex justify-between gap-4">
              <span className="text-muted-foreground">{label}</span>
              <span className="tabular font-medium">{formatP2PDuration(seconds, texts.locale)}</span>
            </div>
            <Progress value={timeLeftShare(seconds, reference)} label={label} />
          </div>
        ))}
        <DetailList className="border-t">
          <Detail label={t('p2p.profile.disputes')}>{texts.count(metrics.totalDisputes)}</Detail>
          <Detail label={t('p2p.profile.disputeRate')}>
            <bdi className={metrics.disputeRate >= 2 ? 'text-destructive-text' : 'text-success'}>{texts.number(metrics.disputeRate, 2)}%</bdi>
          </Detail>
        </DetailList>
      </CardContent>
    </Card>
  )
}

function Ratings({ metrics: { positiveRatings, negativeRatings } }: { metrics: TraderMetrics }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const share = positiveShare(positiveRatings, negativeRatings)
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.profile.ratings')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-wrap items-center gap-x-6 gap-y-4 text-sm">
        <RatingCount icon={<ThumbsUp className="text-success" aria-hidden />} count={texts.count(positiveRatings)} label={t('p2p.profile.positive')} />
        <RatingCount
          icon={<ThumbsDown className="text-destructive-text" aria-hidden />}
          count={texts.count(negativeRatings)}
          label={t('p2p.profile.negative')}
        />
        <div className="flex min-w-0 flex-1 basis-48 flex-col gap-2">
          <Progress value={share} label={t('p2p.profile.ratings')} />
          <span className="text-muted-foreground">
            <bdi>{texts.number(share, 1, 1)}%</bdi> {t('p2p.profile.positiveRate')}
          </span>
        </div>
      </CardContent>
    </Card>
  )
}

function RatingCount({ icon, count, label }: { icon: ReactNode; count: string; label: string }) {
  return (
    <div className="flex flex-col gap-0.5">
      <span className={`${withIcon} tabular text-base font-semibold`}>
        {icon}
        {count}
      </span>
      <span className="text-xs text-muted-foreground">{label}</span>
    </div>
  )
}
