import { Clock, Eye, Play, Users } from 'lucide-react'
import type { BuiltinGame } from '@/competition/games/builtin-games'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'

interface BuiltinGameCardProps {
  game: BuiltinGame
  liveCount: number
  selected: boolean
  onSelect: () => void
  onPlay: () => void
  onWatch: () => void
}

export function BuiltinGameCard({ game, liveCount, selected, onSelect, onPlay, onWatch }: BuiltinGameCardProps) {
  const { t, localized } = useI18n()
  const { key, players, duration, icon: Icon, accent } = game
  const name = localized(...game.name)
  return (
    <article
      className={cn(
        'relative flex min-w-0 flex-col gap-3 overflow-hidden rounded-lg border bg-card p-4 transition-shadow duration-150',
        selected && 'border-transparent ring-2 ring-primary',
      )}
      data-testid={`game-card-${key}`}
    >
      <span className={cn('absolute inset-x-0 top-0 h-20 bg-linear-to-br mask-b-from-0%', tints[accent].gradient)} aria-hidden />
      <button
        type="button"
        aria-label={name}
        aria-pressed={selected}
        onClick={onSelect}
        className="absolute inset-0 rounded-lg focus-visible:-outline-offset-2"
      />
      <div className="pointer-events-none relative flex items-start gap-3">
        <span className={cn('flex size-11 shrink-0 items-center justify-center rounded-lg', tints[accent].soft)}>
          <Icon className="size-6" aria-hidden />
        </span>
        <div className="flex min-w-0 flex-1 flex-col gap-0.5">
          <h2 className="text-base font-semibold">{name}</h2>
          <p className="line-clamp-2 text-sm text-muted-foreground">{localized(...game.description)}</p>
        </div>
        {liveCount > 0 && (
          <Badge variant="destructive" className="tabular motion-safe:animate-pulse">
            {liveCount} {t('common.live')}
          </Badge>
        )}
      </div>
      <div className="tabular pointer-events-none relative flex gap-4 text-xs text-muted-foreground">
        <span className="flex items-center gap-1.5">
          <Users className="size-3.5" aria-label={t('catalog.players')} /> <bdi>{players}</bdi>
        </span>
        <span className="flex items-center gap-1.5">
          <Clock className="size-3.5" aria-label={t('catalog.duration')} /> <bdi>{duration}</bdi>
        </span>
      </div>
      <div className="relative mt-auto flex gap-2">
        <Button size="sm" variant="secondary" className="flex-1" onClick={onPlay} data-testid={`play-${key}`}>
          <Play className="size-4" aria-hidden /> {t('catalog.playNow')}
        </Button>
        <Button size="sm" variant="outline" onClick={onWatch} data-testid={`watch-${key}`}>
          <Eye className="size-4" aria-hidden /> {t('catalog.watch')}
        </Button>
      </div>
    </article>
  )
}
