/*
 * Draws a running match as one large button with its game, the two players, the spectators and the
 * stake. The match's game type is the key into two tables, and what neither of them knows falls
 * back to neutral values. The card keeps no state: a press anywhere calls onWatch, and the parent
 * decides what watching means.
 */
import { Eye, Gamepad2 } from 'lucide-react'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { gameEntry } from '@/games/match/multiplayer-games'
import { BUILTIN_GAMES } from '@/competition/games/builtin-games'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { GAME_TYPE_CATALOG } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Money } from '@/kit/money'
import { tints } from '@/kit/tints'

export function LiveMatchCard({ challenge, onWatch }: { challenge: Challenge; onWatch: () => void }) {
  const { t, localized } = useI18n()
  const { id, gameType, player1Name, player2Name, spectatorCount, betAmount, currencyType } = challenge
  const game = BUILTIN_GAMES.find(({ key }) => key === gameType)
  const listed = gameEntry(GAME_TYPE_CATALOG, gameType)
  // Both names come from the same source: the built-in game, else the catalog, else the bare game
  // type in both languages, so an unknown game still gets a heading.
  const [name, nameAr] = game?.name ?? [listed?.name ?? gameType, listed?.nameAr ?? gameType]
  // The layout is made of spans because a button may hold only phrasing content, which rules out
  // div.
  return (
    <button
      type="button"
      onClick={onWatch}
      className="flex min-w-0 flex-col gap-3 rounded-lg border bg-card p-4 text-start transition-colors duration-150 hover:bg-muted active:bg-accent"
      data-testid={`live-match-${id}`}
    >
      <span className="flex w-full items-center gap-3">
        <GameTile game={gameType} icon={game?.icon ?? Gamepad2} color={tints[game?.accent ?? 'gray'].soft} />
        <span className="min-w-0 flex-1 truncate text-sm font-semibold">{localized(name, nameAr)}</span>
        <Badge variant="destructive">
          <span className="size-1.5 rounded-full bg-current motion-safe:animate-pulse" aria-hidden /> {t('common.live')}
        </Badge>
      </span>
      <span className="grid w-full grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-2">
        <Player name={player1Name} />
        <Badge variant="outline">VS</Badge>
        <Player name={player2Name} />
      </span>
      <span className="flex w-full flex-wrap justify-between gap-2 text-xs text-muted-foreground">
        <span className="tabular flex items-center gap-1.5">
          <Eye className="size-3.5" aria-label={t('catalog.spectators')} /> {spectatorCount}
        </span>
        <span>
          {t('catalog.bet')}: <Money className="font-semibold text-foreground">{formatChallengeAmount(betAmount, currencyType)}</Money>
        </span>
      </span>
    </button>
  )
}

/**
 * Spreading the name splits it by code points, so a leading emoji is not cut into half a surrogate
 * pair. An empty name has no first element and shows a dash in both places. The initial is hidden
 * from screen readers, which would otherwise read it before the full name, and dir="auto" lets an
 * Arabic name run its own way on an English page.
 */
function Player({ name }: { name: string }) {
  return (
    <span className="flex min-w-0 flex-col items-center gap-1">
      <span className="flex size-8 shrink-0 items-center justify-center rounded-full bg-accent text-xs font-semibold" aria-hidden>
        {[...name][0]?.toLocaleUpperCase() ?? '–'}
      </span>
      <span dir="auto" title={name} className="max-w-full truncate text-sm font-medium">
        {name || '–'}
      </span>
    </span>
  )
}
