import { Eye } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { rankStyle } from '@/challenges/rank-style'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { useGameLook } from '@/games/match/use-game-look'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

interface LobbyChallengeRowProps extends ComponentProps<'div'> {
  challenge: Challenge
  isNew?: boolean
  /** Names the second player and counts the audience. */
  isLive?: boolean
  action: ReactNode
}

export function LobbyChallengeRow({ challenge, isNew = false, isLive = false, action, ...props }: LobbyChallengeRowProps) {
  const { t } = useI18n()
  const { id, gameType, player1Name, player2Name, player1Rating, betAmount, currencyType, spectatorCount } = challenge
  const game = useGameLook()(gameType)
  return (
    <div
      className={cn('relative flex min-w-0 items-center gap-3 px-4 py-3 max-sm:px-3 max-[20rem]:flex-wrap max-[20rem]:justify-end', isNew && 'bg-primary/8 ring-1 ring-primary ring-inset')}
      data-testid={`row-challenge-${id}`}
      {...props}
    >
      <GameTile game={gameType} icon={game.icon} color={game.color} />
      <div id={`lobby-${id}`} className="flex min-w-0 flex-1 flex-col gap-1 max-[20rem]:basis-48">
        <div className="flex min-w-0 flex-wrap items-center gap-x-2 gap-y-1 text-sm font-medium">
          <span dir="auto" title={player1Name} className="max-w-full truncate">
            {player1Name || '–'}
          </span>
          {isLive && player2Name !== '' && (
            <>
              <span className="text-muted-foreground">{t('lobby.versus')}</span>
              <span dir="auto" title={player2Name} className="max-w-full truncate">
                {player2Name}
              </span>
            </>
          )}
          {player1Rating && player1Rating.rank !== '' && (
            <Badge className={cn('h-5 px-2', rankStyle(player1Rating.rank, 'bg-muted text-foreground'))}>{player1Rating.rank}</Badge>
          )}
          {isNew && <Badge className="h-5 bg-primary px-2 text-primary-foreground">{t('lobby.new')}</Badge>}
        </div>
        <div className="flex flex-wrap items-center gap-x-2 gap-y-1 text-xs text-muted-foreground">
          <Badge variant="secondary" className="h-5 px-2 max-sm:px-1.5">
            {game.name}
          </Badge>
          <Money className="font-semibold text-foreground sm:text-sm">{formatChallengeAmount(betAmount, currencyType)}</Money>
          {player1Rating && <bdi className="tabular" title={t('challenges.winRate')}>{player1Rating.winRate}%</bdi>}
          {isLive && spectatorCount > 0 && (
            <span className="tabular flex items-center gap-1">
              <Eye className="size-3.5" aria-hidden /> {spectatorCount}
            </span>
          )}
        </div>
      </div>
      {action}
    </div>
  )
}
