/*
 * Draws the head of a profile: cover, avatar, name, badges and joining date, with room for action
 * buttons handed in as children. Nearly everything comes from the statistics it is given; the rank
 * is the one figure it reads itself, and only for the own profile. The cover is a gradient chosen
 * by VIP level with the player's picture laid over it, so the gradient remains when there is no
 * picture or it fails to load.
 */
import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { ownRankQuery } from '@/competition/player-reads'
import type { PlayerStats } from '@/competition/player-records'
import { TrustBadgeTag } from '@/competition/profile/trust-badge-tag'
import { shortDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'

/** By the player's VIP level; the last one for all levels above. */
const covers = [
  'from-gray-500 to-gray-600',
  'from-green-500 to-green-600',
  'from-blue-500 to-blue-600',
  'from-purple-500 to-purple-600',
  'from-amber-500 to-amber-600',
  'from-rose-500 to-rose-600',
]

interface ProfileCardProps {
  stats: PlayerStats
  isOwn: boolean
  /** What one can do with the player. */
  children?: ReactNode
}

export function ProfileCard({ stats, isOwn, children }: ProfileCardProps) {
  const { t, language } = useI18n()
  // The request goes out only on the own profile. A disabled query can still return a cached rank,
  // which is why the badge tests `isOwn` again. The default 0 stands for "not read or no rank" and
  // hides the badge.
  const { data: rank = 0 } = useQuery({ ...ownRankQuery(), enabled: isOwn })
  const { nickname, username, profilePicture, vipLevel, trustBadge, createdAt } = stats
  // `||` also passes over an empty nickname. When the two names differ, the username is shown
  // again below the heading.
  const name = nickname || username
  return (
    <Card className="overflow-hidden pt-0 sm:pt-0">
      <Cover picture={stats.coverPhoto} vipLevel={vipLevel} />
      <CardContent className="flex flex-col gap-x-4 gap-y-3 lg:flex-row sideways:flex-row">
        <span className="relative -ms-1 -mt-15 self-start rounded-full bg-card p-1">
          <Avatar src={profilePicture} name={name} letters={[...name][0]?.toLocaleUpperCase()} size={80} />
        </span>
        <div className="flex min-w-0 flex-1 flex-col gap-2">
          <h2 dir="auto" className="max-w-full self-start text-lg font-semibold wrap-anywhere" data-testid="text-player-name">
            {name}
          </h2>
          <div className="flex flex-wrap items-center gap-2 empty:hidden">
            {trustBadge && <TrustBadgeTag badge={trustBadge} />}
            {vipLevel > 0 && <Badge className={tints.amber.soft}>VIP {vipLevel}</Badge>}
            {isOwn && rank > 0 && (
              <Badge variant="outline" dir="ltr" data-testid="badge-own-rank">
                #{rank}
              </Badge>
            )}
          </div>
          <p className="flex flex-wrap gap-x-2 text-sm text-muted-foreground">
            {/* The name that the menu and the friends' pages show. */}
            {name !== username && <bdi dir="ltr">@{username}</bdi>}
            <span>
              {t('profile.memberSince')} <bdi>{shortDate(createdAt, language)}</bdi>
            </span>
          </p>
        </div>
        {children}
      </CardContent>
    </Card>
  )
}

/**
 * The level is clamped to the list before it picks a gradient: 3 gives purple, 9 becomes 5 and
 * gives rose, and -1 becomes 0 and gives gray.
 */
function Cover({ picture, vipLevel }: { picture: string | null; vipLevel: number }) {
  // Holds the address that failed instead of a flag, so a different picture arriving later is
  // tried afresh.
  const [brokenPicture, setBrokenPicture] = useState<string>()
  return (
    <div
      className={cn('h-28 bg-linear-to-r sm:h-36', covers[Math.min(Math.max(vipLevel, 0), covers.length - 1)])}
      data-testid="cover"
    >
      {picture !== null && picture !== brokenPicture && (
        <img src={picture} alt="" onError={() => setBrokenPicture(picture)} className="size-full object-cover" />
      )}
    </div>
  )
}
