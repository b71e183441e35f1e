import type { UseQueryResult } from '@tanstack/react-query'
import { Award } from 'lucide-react'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'
import { badgeColors, type P2PBadge } from '@/trading/trader-badge'

export function BadgesTab({ badges }: { badges: UseQueryResult<P2PBadge[]> }) {
  const { t, language } = useI18n()
  const isArabic = language === 'ar'
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('p2p.settings.availableBadges')}</CardTitle>
        <CardDescription>{t('p2p.settings.badgesDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="grid gap-x-6 gap-y-4 sm:grid-cols-2">
        {badges.isError && !badges.data && <QueryErrorState error={badges.error} onRetry={() => void badges.refetch()} />}
        {badges.data?.map((badge) => {
          const colors = badgeColors(badge)
          return (
            <div key={badge.slug} className="flex items-center gap-3" data-testid={`badge-info-${badge.slug}`}>
              <IconTile className="rounded-full" style={colors.veil}>
                <Award className="size-5" style={colors.icon} aria-hidden />
              </IconTile>
              <span className="flex min-w-0 flex-col gap-0.5">
                <span className="text-sm font-medium" style={colors.text}>
                  {isArabic ? badge.nameAr : badge.name}
                </span>
                <span className="text-xs text-muted-foreground">{isArabic ? badge.descriptionAr : badge.description}</span>
              </span>
            </div>
          )
        })}
      </CardContent>
    </Card>
  )
}
