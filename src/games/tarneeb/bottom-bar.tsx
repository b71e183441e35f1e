import { useI18n } from '@/core/translation/i18n-provider'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

interface BottomBarProps {
  table: TarneebTable
  name: string
  /** Plays the selected card; absent without one. */
  onPlay?: () => void
  onShowLastTrick: () => void
}

export function BottomBar({ table, name, onPlay, onShowLastTrick }: BottomBarProps) {
  const { t, localized, dir } = useI18n()
  const { phase, isMyTurn, turnPlayer, playerOrder, seat, dealerId, playerId, lastTrick } = table
  const isToPlay = turnPlayer !== '' && turnPlayer === playerOrder[seat]
  return (
    <div dir={dir} className="relative z-20 flex min-h-13 flex-wrap items-center gap-1.5 px-2 py-1">
      <Badge variant="secondary" className={cn(isToPlay && 'text-warning')}>
        <bdi className="max-w-24 truncate">{name}</bdi>
        {isToPlay && (
          <span aria-hidden className="rtl:-scale-x-100">
            ←
          </span>
        )}
      </Badge>
      {dealerId === playerId && <Badge variant="outline">{localized(`D — ${t('baloot.dealer')}`, 'الموزع')}</Badge>}
      {isMyTurn && phase === 'playing' && (
        <Badge className="animate-beat bg-success text-success-foreground">{t('tarneeb.yourTurn')}!</Badge>
      )}
      <span className="flex-1" />
      {phase === 'playing' && lastTrick.length > 0 && (
        <Button variant="ghost" className="px-2 text-xs" onClick={onShowLastTrick} data-testid="button-last-trick">
          {t('baloot.lastTrick')}
        </Button>
      )}
      {onPlay && (
        <Button ref={leavesFocusToBoard} onClick={onPlay} data-testid="button-play-card">
          {t('baloot.play')} {dir === 'rtl' ? '◀' : '▶'}
        </Button>
      )}
    </div>
  )
}
