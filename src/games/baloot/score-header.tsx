import { useI18n } from '@/core/translation/i18n-provider'
import { History, Sun } from 'lucide-react'
import type { ReactNode } from 'react'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { projectName } from '@/games/baloot/baloot-texts'
import { bySide, otherTeam, teamNames } from '@/games/cards/seats'
import { SuitMark } from '@/games/cards/suit-mark'
import { isOnMyTeam, tricksPlayed } from '@/games/cards/trick-table'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

interface ScoreHeaderProps {
  table: BalootTable
  nameOf: (playerId: string) => string
  onToggleLastTrick: () => void
}

export function ScoreHeader({ table, nameOf, onToggleLastTrick }: ScoreHeaderProps) {
  const { t } = useI18n()
  const { myTeam, targetPoints, round, phase, chooser, lastTrick, projects, isSeated, playerOrder } = table
  const points = bySide(table.roundPoints, myTeam)
  const totals = bySide(table.totalPoints, myTeam)
  const tricks = bySide(table.tricksWon, myTeam)
  // Whoever only watches is in neither team.
  const [us, them] = isSeated
    ? [t('baloot.us'), t('baloot.them')]
    : [teamNames(playerOrder, myTeam, nameOf), teamNames(playerOrder, otherTeam(myTeam), nameOf)]
  const factor = table.gameType === 'sun' ? ' ×2' : ''
  const isPlaying = phase === 'playing'
  return (
    <header className="relative px-2 pt-5">
      <div className="grid grid-cols-[1fr_auto_1fr] items-start gap-x-2">
        <TeamScore
          className="items-start text-(--own-team)"
          points={<Figure label={us}>{`${points.own}${factor}`}</Figure>}
          total={<Figure label={isSeated && t('baloot.totalUs')}>{`${totals.own}/${targetPoints}`}</Figure>}
          isNearTarget={totals.own >= targetPoints * 0.8}
        />
        <div className="flex min-h-11 flex-col items-center gap-0.5">
          <GameTypeMark table={table} />
          {round !== undefined && (
            <span dir="auto" className="tabular text-xs text-muted-foreground">
              {t('baloot.round')} {round}
            </span>
          )}
        </div>
        <TeamScore
          className="items-end text-(--other-team)"
          points={<Figure label={them}>{`${points.other}${factor}`}</Figure>}
          total={<Figure label={isSeated && t('baloot.totalThem')}>{`${totals.other}/${targetPoints}`}</Figure>}
          isNearTarget={totals.other >= targetPoints * 0.8}
        />
      </div>
      <div className="flex min-h-9 flex-wrap items-center justify-center gap-1.5 text-xs text-muted-foreground">
        <Figure label={t('baloot.tricksWonCount')}>{`${tricks.own}-${tricks.other}`}</Figure>
        {isPlaying && <span className="tabular">⚔ {tricksPlayed(table)}/8</span>}
        {isPlaying && chooser && (
          <span dir="auto" className="max-w-40 truncate">
            {t('baloot.chooser')}: <bdi className={teamColor(table, chooser)}>{nameOf(chooser)}</bdi>
          </span>
        )}
        {lastTrick.length > 0 && (
          <Button
            variant="ghost"
            size="icon-sm"
            aria-label={t('baloot.showLastTrick')}
            onClick={onToggleLastTrick}
            data-testid="button-last-trick"
          >
            <History />
          </Button>
        )}
      </div>
      {projects.length > 0 && (
        <div className="flex flex-wrap justify-center gap-1.5 pb-1">
          {projects.map(({ playerId, project }, index) => (
            <Badge key={index} variant="outline" dir="auto" className={cn('border-current/50', teamColor(table, playerId))}>
              {projectName(project, t)}
            </Badge>
          ))}
        </div>
      )}
    </header>
  )
}

function teamColor(table: BalootTable, playerId: string): string {
  return isOnMyTeam(table, playerId) ? 'text-(--own-team)' : 'text-(--other-team)'
}

/** The figure keeps its order beside a label that is read from the right. */
function Figure({ label, children }: { label: string | false | undefined; children: string }) {
  return (
    <span dir="auto" className="tabular flex max-w-full whitespace-pre">
      <span className="truncate">{label}</span>
      {label && ': '}
      <bdi dir="ltr">{children}</bdi>
    </span>
  )
}

interface TeamScoreProps {
  points: ReactNode
  total: ReactNode
  isNearTarget: boolean
  className: string
}

function TeamScore({ points, total, isNearTarget, className }: TeamScoreProps) {
  return (
    <div className={cn('flex min-w-0 flex-col gap-0.5', className)}>
      <span className="max-w-full text-base font-semibold">{points}</span>
      <span className={cn('-mx-1 rounded-full px-1.5 text-[min(0.75rem,4vw)]/normal', isNearTarget && 'ring-1 ring-warning')}>{total}</span>
    </div>
  )
}

function GameTypeMark({ table: { gameType, trumpSuit } }: { table: BalootTable }) {
  const { t } = useI18n()
  if (gameType === null) return null
  return (
    <Badge variant="secondary" className="bg-black/35 text-sm">
      {gameType === 'sun' ? <Sun aria-hidden className="text-warning" /> : trumpSuit && <SuitMark suit={trumpSuit} />}
      {t(gameType === 'sun' ? 'baloot.sun' : 'baloot.hokm')}
    </Badge>
  )
}
