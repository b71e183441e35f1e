import { useQuery } from '@tanstack/react-query'
import { ownRatingQuery } from '@/challenges/challenge-reads'
import { rankStyle } from '@/challenges/rank-style'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { Skeleton } from '@/kit/skeleton'

/** How the player stands; nothing where that isn't known. */
export function RatingSummary() {
  const { t } = useI18n()
  const { user } = useAuth()
  const { data: rating, isLoading } = useQuery({ ...ownRatingQuery, enabled: user !== null })
  if (isLoading) return <Skeleton className="h-30.5 rounded-lg" />
  if (!rating) return null
  const figures = [
    [t('challenges.wins'), rating.wins],
    [t('challenges.losses'), rating.losses],
    [t('challenges.winRate'), `${rating.winRate}%`],
    [t('challenges.streak'), rating.currentStreak],
  ] as const
  return (
    <Card data-testid="card-own-rating">
      <CardHeader className="flex-row items-center justify-between gap-2">
        <CardTitle>{t('challenges.yourRating')}</CardTitle>
        <Badge className={rankStyle(rating.rank)}>{rating.rank.toUpperCase()}</Badge>
      </CardHeader>
      <CardContent>
        <dl className="flex flex-wrap gap-x-2 gap-y-3 sm:grid sm:grid-cols-4">
          {figures.map(([label, figure]) => (
            <div key={label} className="flex grow flex-col-reverse justify-end gap-0.5 max-sm:w-min">
              <dt className="text-xs text-muted-foreground">{label}</dt>
              <dd className="tabular text-lg font-semibold">
                <bdi>{figure}</bdi>
              </dd>
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  )
}
