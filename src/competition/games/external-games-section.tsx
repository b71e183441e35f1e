import { useQuery } from '@tanstack/react-query'
import { Gamepad2, Gift, Play, Star, Users } from 'lucide-react'
import { useState } from 'react'
import { type ExternalGame, externalGamesQuery } from '@/competition/games/external-games'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Section } from '@/kit/page'

interface ExternalGamesSectionProps {
  /** The game that was pressed and hasn't opened yet. */
  opening: string | null
  onPlay: (slug: string) => void
}

/** Hosted games; nothing while there are none. */
export function ExternalGamesSection({ opening, onPlay }: ExternalGamesSectionProps) {
  const { localized } = useI18n()
  const { data: games = [] } = useQuery(externalGamesQuery)
  if (games.length === 0) return null
  return (
    <Section
      title={localized('More Games', 'ألعاب إضافية')}
      description={localized('Exclusive games from independent developers', 'ألعاب حصرية من مطورين مستقلين')}
    >
      <div className="grid grid-fill-76 gap-4">
        {games.map((game) => (
          <ExternalGameCard key={game.id} game={game} isOpening={opening === game.slug} onPlay={() => onPlay(game.slug)} />
        ))}
      </div>
    </Section>
  )
}

function ExternalGameCard({ game, isOpening, onPlay }: { game: ExternalGame; isOpening: boolean; onPlay: () => void }) {
  const { t, localized } = useI18n()
  const { slug, accentColor, isFreeToPlay, players, playCount, rating } = game
  return (
    <article
      className="relative flex min-w-0 flex-col gap-3 rounded-lg border bg-card p-4"
      style={{ backgroundImage: `linear-gradient(135deg, ${accentColor}22, ${accentColor}11, transparent)` }}
      data-testid={`external-game-${slug}`}
    >
      {/* The whole card opens the game; keyboards and screen readers use the button below. */}
      <button type="button" tabIndex={-1} aria-hidden onClick={onPlay} className="absolute inset-0 rounded-lg" />
      <div className="pointer-events-none relative flex items-start gap-3">
        <GameIcon game={game} />
        <div className="flex min-w-0 flex-1 flex-col gap-0.5">
          <h3 dir="auto" className="truncate text-base font-semibold">
            {localized(game.nameEn, game.nameAr)}
          </h3>
          <p dir="auto" className="line-clamp-2 text-sm text-muted-foreground">
            {localized(game.descriptionEn, game.descriptionAr)}
          </p>
        </div>
        {isFreeToPlay && (
          <Badge variant="success">
            <Gift aria-hidden /> {t('nav.free')}
          </Badge>
        )}
      </div>
      <div className="tabular pointer-events-none relative flex flex-wrap gap-x-4 gap-y-1 text-xs text-muted-foreground">
        <span className="flex items-center gap-1.5">
          <Users className="size-3.5" aria-label={t('catalog.players')} /> <bdi>{players}</bdi>
        </span>
        <span>
          {playCount} {localized('plays', 'مرة')}
        </span>
        {rating !== null && (
          <span className="flex items-center gap-1.5">
            <Star className="size-3.5" aria-hidden /> {rating}
          </span>
        )}
      </div>
      <Button size="sm" variant="secondary" className="relative mt-auto w-full" loading={isOpening} onClick={onPlay}>
        <Play className="size-4" aria-hidden /> {t('catalog.playNow')}
      </Button>
    </article>
  )
}

function GameIcon({ game: { iconUrl, accentColor } }: { game: ExternalGame }) {
  const [isBroken, setBroken] = useState(false)
  if (iconUrl !== null && !isBroken) {
    return <img src={iconUrl} alt="" onError={() => setBroken(true)} className="size-11 shrink-0 rounded-lg object-cover" />
  }
  return (
    <span
      className="flex size-11 shrink-0 items-center justify-center rounded-lg"
      style={{ color: accentColor, backgroundColor: `${accentColor}22` }}
    >
      <Gamepad2 className="size-6" aria-hidden />
    </span>
  )
}
