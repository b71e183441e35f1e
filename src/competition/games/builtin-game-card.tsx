import { Clock, Eye, Play, Users } from 'lucide-react'
import type { BuiltinGame } from '@/competition/games/builtin-games'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameArt } from '@/games/art/game-art'
import { GameMark } from '@/games/art/game-tile'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { tints } from '@/kit/tints'
import { useIsPhone } from '@/kit/use-is-phone'

interface BuiltinGameCardProps {
  game: BuiltinGame
  liveCount: number
  selected: boolean
  isOpening: boolean
  onSelect: () => void
  onPlay: () => void
  onWatch: () => void
}

/** On phones the picture stands beside the text, elsewhere above it. */
export function BuiltinGameCard({ game, liveCount, selected, isOpening, onSelect, onPlay, onWatch }: BuiltinGameCardProps) {
  const { t, localized } = useI18n()
  const { key, players, duration, icon, accent } = game
  const name = localized(...game.name)
  const isPhone = useIsPhone()
  return (
    <article
      className={cn(
        'relative isolate flex min-w-0 flex-col gap-3 overflow-hidden rounded-lg border bg-card p-4 transition-shadow duration-150',
        isPhone && 'ps-[92px] pe-3',
        selected && 'border-transparent ring-2 ring-primary',
      )}
      data-testid={`game-card-${key}`}
    >
      {isPhone ? (
        <GameArt game={key} shape="side" className="absolute inset-y-0 start-0 w-[80px]" />
      ) : (
        <GameArt game={key} className="-mx-4 -mt-4 h-26" />
      )}
      <span
        className={cn(
          'absolute end-0 -z-1 h-20 bg-linear-to-br mask-b-from-0%',
          isPhone ? 'start-[80px] top-0' : 'start-0 top-26',
          tints[accent].gradient,
        )}
        aria-hidden
      />
      <button
        type="button"
        aria-label={name}
        aria-pressed={selected}
        onClick={onSelect}
        className="absolute inset-0 rounded-lg focus-visible:-outline-offset-2"
      />
      <GameMark icon={icon} color={tints[accent].soft} className="pointer-events-none absolute start-2 top-2 size-7" />
      <div className="pointer-events-none flex flex-col gap-0.5">
        <div className="flex items-start justify-between gap-2 max-[20rem]:flex-wrap">
          <h2 className="text-base font-semibold">{name}</h2>
          {liveCount > 0 && (
            <Badge className={cn('tabular bg-destructive text-destructive-foreground', !isPhone && 'absolute end-2 top-2')}>
              <span className="size-1.5 rounded-full bg-current motion-safe:animate-pulse" aria-hidden />
              {liveCount} {t('common.live')}
            </Badge>
          )}
        </div>
        <p className="line-clamp-2 text-sm text-muted-foreground">{localized(...game.description)}</p>
      </div>
      <div className="tabular pointer-events-none flex gap-4 text-xs text-muted-foreground">
        <span className="flex items-center gap-1.5">
          <Users className="size-3.5" aria-label={t('catalog.players')} /> <bdi>{players}</bdi>
        </span>
        <span className="flex items-center gap-1.5">
          <Clock className="size-3.5" aria-label={t('catalog.duration')} /> <bdi>{duration}</bdi>
        </span>
      </div>
      <div className="relative mt-auto flex flex-wrap gap-2">
        <Button size="sm" variant="secondary" className="grow" loading={isOpening} onClick={onPlay} data-testid={`play-${key}`}>
          <Play className="size-4" aria-hidden /> {t('catalog.playNow')}
        </Button>
        <Button size="sm" variant="outline" onClick={onWatch} data-testid={`watch-${key}`}>
          <Eye className="size-4" aria-hidden /> {t('catalog.watch')}
        </Button>
      </div>
    </article>
  )
}
