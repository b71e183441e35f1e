import { useQuery } from '@tanstack/react-query'
import { CalendarDays, MapPin, Settings, Star, UserX } from 'lucide-react'
import { useState } from 'react'
import { Link, useParams } from 'wouter'
import { isNotFound } from '@/core/api/request-failure'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { buttonVariants } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { Money } from '@/kit/money'
import { Page, StatTile } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { tints } from '@/kit/tints'
import { formatP2PRelativeTime } from '@/trading/profile/profile-figures'
import { ProfileMethods, RecentTrades } from '@/trading/profile/profile-lists'
import { ProfileOverview } from '@/trading/profile/profile-overview'
import { type TraderProfile, traderProfileQuery } from '@/trading/profile/trader-profile'
import { badgeColors, badgeIcon } from '@/trading/trader-badge'
import { useTradingTexts } from '@/trading/trading-texts'

/** The public card of a trader. */
export default function TraderProfilePage() {
  const { t, dir } = useI18n()
  const { user } = useAuth()
  const { userId = 'me' } = useParams<{ userId?: string }>()
  const { data: profile, error, isPending, refetch } = useQuery(traderProfileQuery(userId))
  const isOwn = userId === 'me' || userId === user?.id
  return (
    <Page dir={dir}>
      <BackButton fallbackPath="/p2p" className="-ms-2 self-start" />
      {profile ? (
        <Profile profile={profile} isOwn={isOwn} />
      ) : isPending ? (
        <>
          <Skeleton className="h-44 rounded-lg" />
          <Skeleton className="h-80 rounded-lg" />
        </>
      ) : (
        <Card>
          {isNotFound(error) ? (
            <EmptyState icon={UserX} title={t('p2p.profile.notFound')} />
          ) : (
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          )}
        </Card>
      )}
    </Page>
  )
}

function Profile({ profile, isOwn }: { profile: TraderProfile; isOwn: boolean }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const [tab, setTab] = useState('overview')
  const { metrics } = profile
  return (
    <>
      <ProfileHeader profile={profile} isOwn={isOwn} />
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <StatTile label={t('p2p.profile.totalTrades')} value={texts.count(metrics.totalTrades)} data-testid="card-trades-stat" />
        <StatTile
          label={t('p2p.profile.completionRate')}
          value={<bdi>{texts.number(metrics.completionRate, 2)}%</bdi>}
          tone="success"
          data-testid="card-completion-stat"
        />
        <StatTile
          label={t('p2p.profile.totalVolume')}
          value={<Money className="whitespace-normal wrap-anywhere">${texts.number(metrics.totalVolumeUsdt, 2)}</Money>}
          data-testid="card-volume-stat"
        />
        <StatTile
          label={t('p2p.profile.rating')}
          value={
            <span className="flex items-center gap-1.5">
              <Star className={`size-4 fill-current ${tints.amber.text}`} aria-hidden />
              {texts.number(metrics.overallRating, 2)}
            </span>
          }
          data-testid="card-rating-stat"
        />
      </div>
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList>
          <TabsTrigger value="overview">{t('p2p.profile.overview')}</TabsTrigger>
          <TabsTrigger value="trades">{t('p2p.profile.recentTrades')}</TabsTrigger>
          <TabsTrigger value="payment">{t('p2p.profile.paymentMethods')}</TabsTrigger>
        </TabsList>
        <TabsContent value="overview">
          <ProfileOverview profile={profile} isOwn={isOwn} />
        </TabsContent>
        <TabsContent value="trades">
          <RecentTrades trades={profile.recentTrades} />
        </TabsContent>
        <TabsContent value="payment">
          <ProfileMethods methods={profile.paymentMethods} />
        </TabsContent>
      </Tabs>
    </>
  )
}

function ProfileHeader({ profile, isOwn }: { profile: TraderProfile; isOwn: boolean }) {
  const { t, language } = useI18n()
  const { locale } = useTradingTexts()
  const [now] = useState(Date.now)
  const { displayName } = profile
  return (
    <Card>
      <CardContent className="flex flex-col gap-4">
        <div className="flex flex-wrap items-start gap-4">
          <Avatar name={displayName} letters={[...displayName].slice(0, 2).join('').toLocaleUpperCase()} size={64} />
          <div className="flex min-w-0 flex-1 basis-48 flex-col gap-1">
            <div className="flex flex-wrap items-center gap-2">
              <h1 className="text-xl font-semibold wrap-anywhere" data-testid="text-trader-name">
                <bdi>{displayName}</bdi>
              </h1>
              <Badge variant={profile.isOnline ? 'success' : 'secondary'}>
                {profile.isOnline ? t('p2p.profile.online') : t('p2p.profile.offline')}
              </Badge>
            </div>
            <p className="text-sm text-muted-foreground">
              <bdi>@{profile.p2pUsername || profile.username}</bdi>
            </p>
            <p className="flex flex-wrap gap-x-4 gap-y-1 text-sm text-muted-foreground [&_svg]:size-4 [&_svg]:shrink-0">
              {profile.region && (
                <span className="flex items-center gap-1.5">
                  <MapPin aria-hidden />
                  <bdi>{profile.region}</bdi>
                </span>
              )}
              <span className="flex items-center gap-1.5">
                <CalendarDays aria-hidden />
                {t('p2p.profile.memberSince')} {formatP2PRelativeTime(profile.memberSince, now, locale)}
              </span>
            </p>
          </div>
          {isOwn && (
            <Link href="/p2p/settings" className={buttonVariants({ variant: 'outline' })} data-testid="button-edit-profile">
              <Settings aria-hidden />
              {t('p2p.profile.settings')}
            </Link>
          )}
        </div>
        {profile.badges.length > 0 && (
          <div className="flex flex-wrap gap-2">
            {profile.badges.map((badge) => {
              const Icon = badgeIcon(badge.icon)
              const colors = badgeColors(badge)
              return (
                <Badge key={badge.slug} variant="secondary" style={{ ...colors.veil, ...colors.text }} data-testid={`badge-${badge.slug}`}>
                  <Icon style={colors.icon} aria-hidden />
                  {language === 'ar' ? badge.nameAr : badge.name}
                </Badge>
              )
            })}
          </div>
        )}
      </CardContent>
    </Card>
  )
}
