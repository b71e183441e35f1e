import { Flame, Zap } from 'lucide-react'
import type { gameCounts } from '@/competition/lobby/lobby-lists'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameArt, hasArt } from '@/games/art/game-art'
import { GameMark, GameTile } from '@/games/art/game-tile'
import type { GameTypeEntry } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

interface LobbyGameCardProps {
  gameKey: string
  game: GameTypeEntry
  counts: ReturnType<typeof gameCounts>
  selected: boolean
  onSelect: () => void
  canPlay: boolean
  onQuickMatch: () => void
}

/** A press on the card filters the lists by its game. */
export function LobbyGameCard({ gameKey, game, counts, selected, onSelect, canPlay, onQuickMatch }: LobbyGameCardProps) {
  const { t, localized } = useI18n()
  const { icon, color, gradient } = game
  const name = localized(game.name, game.nameAr)
  const { waiting, live, isTrending } = counts
  const isPictured = hasArt(gameKey)
  const onPicture = isPictured && 'border-transparent bg-black/75 text-white'
  return (
    <div
      className={cn(
        'relative flex min-w-0 flex-col gap-3 overflow-hidden rounded-lg border bg-card p-3 transition-shadow duration-150 sm:p-4',
        selected && 'border-transparent ring-2 ring-primary',
      )}
      data-testid={`card-game-${gameKey}`}
    >
      {isPictured && <GameArt game={gameKey} className="-mx-3 -mt-3 h-26 sm:-mx-4 sm:-mt-4" />}
      <span
        className={cn('absolute inset-x-0 h-16 bg-linear-to-br mask-b-from-0%', isPictured ? 'top-26' : 'top-0', gradient)}
        aria-hidden
      />
      <button
        type="button"
        aria-label={name}
        aria-pressed={selected}
        onClick={onSelect}
        className="absolute inset-0 rounded-lg transition-colors duration-150 hover:bg-foreground/5 focus-visible:-outline-offset-2"
      />
      <span
        className={cn(
          'pointer-events-none flex items-start justify-between gap-2',
          isPictured ? 'absolute inset-x-2 top-2' : 'relative',
        )}
      >
        {isPictured ? (
          <GameMark icon={icon} color={color} className="size-6" />
        ) : (
          <GameTile game={gameKey} icon={icon} color={color} />
        )}
        <span className="flex flex-wrap justify-end gap-1">
          {isTrending && (
            <Badge variant="warning" className={cn('max-sm:px-1.5', onPicture)} data-testid={`badge-trending-${gameKey}`}>
              <Flame aria-hidden /> <span className="max-sm:sr-only">{t('lobby.trending')}</span>
            </Badge>
          )}
          {live > 0 && (
            <Badge variant="destructive" className={cn('tabular max-sm:gap-1 max-sm:px-1.5', onPicture)}>
              <span className="size-1.5 rounded-full bg-current max-sm:hidden motion-safe:animate-pulse" aria-hidden />
              {live} {t('lobby.live')}
            </Badge>
          )}
        </span>
      </span>
      <span className="pointer-events-none relative flex items-center justify-between gap-1">
        <span dir="auto" className="line-clamp-2 text-sm font-semibold">
          {name}
        </span>
        <Badge variant="secondary" className="tabular max-sm:px-2" title={t('lobby.waiting')}>
          {waiting}
          <span className="sr-only">{t('lobby.waiting')}</span>
        </Badge>
      </span>
      {canPlay && (
        <Button
          variant="secondary"
          size="sm"
          className="relative mt-auto h-auto min-h-9 w-full py-0.5 leading-[1rem] whitespace-normal max-sm:gap-1 max-sm:px-1.5"
          onClick={onQuickMatch}
          data-testid={`button-quickmatch-${gameKey}`}
        >
          <Zap className="size-4" aria-hidden /> {t('lobby.quickMatch')}
        </Button>
      )}
    </div>
  )
}
