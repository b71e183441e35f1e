import { useI18n } from '@/core/translation/i18n-provider'
import { seatName, shortName } from '@/games/baloot/baloot-names'
import type { BalootMove } from '@/games/baloot/baloot-rules'
import { BalootSeat } from '@/games/baloot/baloot-seat'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { BalootTrickView } from '@/games/baloot/baloot-trick-view'
import { ChoosingPanel } from '@/games/baloot/choosing-panel'
import { GameOverPanel } from '@/games/baloot/game-over-panel'
import { LastTrickOverlay } from '@/games/baloot/last-trick-overlay'
import { RoundSummary } from '@/games/baloot/round-summary'
import { ChoiceBanner, KabootBanner, TrickBadge } from '@/games/baloot/table-banners'
import type { TableMoments } from '@/games/baloot/use-table-moments'
import { cn } from '@/kit/cn'

interface TableCentreProps {
  table: BalootTable
  moments: TableMoments
  playerNames: Readonly<Record<string, string>>
  onChoose: (move: BalootMove) => void
  isLastTrickOpen: boolean
  onCloseLastTrick: () => void
}

const SEATS = [
  {
    position: 'left',
    className: 'absolute top-1/2 left-1 -translate-y-1/2 sm:left-[max(2rem,50%-22rem)]',
    whileChoosing: '@max-3xl:top-0 @max-3xl:left-1 @max-3xl:w-[31%] @max-3xl:translate-y-0',
  },
  { position: 'top', className: 'absolute inset-x-0 top-0 flex justify-center', whileChoosing: '@max-3xl:inset-x-[33%]' },
  {
    position: 'right',
    className: 'absolute top-1/2 right-1 -translate-y-1/2 sm:right-[max(2rem,50%-22rem)]',
    whileChoosing: '@max-3xl:top-0 @max-3xl:right-1 @max-3xl:w-[31%] @max-3xl:translate-y-0',
  },
] as const

/** The other players around the trick, and what lies over them for a while. */
export function TableCentre(props: TableCentreProps) {
  const { table, moments, playerNames, onChoose, isLastTrickOpen, onCloseLastTrick } = props
  const { t } = useI18n()
  const { phase, lastTrick, endedRound, winningTeam, myTeam } = table
  const botName = t('common.bot')
  const nameOf = (id: string) => shortName(id, playerNames, botName)
  return (
    <div className="relative min-h-0 flex-1">
      {SEATS.map(({ position, className, whileChoosing }) => (
        // At the end of a match the last trick names the players; on phones it takes the room of the seats.
        <div
          key={position}
          className={cn(
            className,
            // Beside the panel a narrow table has no room for the seats: they stand above it.
            phase === 'choosing' && whileChoosing,
            phase === 'finished' && 'max-sm:invisible sideways:invisible',
          )}
        >
          <BalootSeat table={table} position={position} playerNames={playerNames} />
        </div>
      ))}
      {phase === 'playing' && <BalootTrickView table={table} isSweeping={moments.isSweeping} />}
      {moments.takenTrick && <TrickBadge table={table} taken={moments.takenTrick} nameOf={nameOf} />}
      {moments.newChoice && <ChoiceBanner choice={moments.newChoice} name={nameOf(moments.newChoice.playerId)} />}
      {phase === 'choosing' && (
        <ChoosingPanel table={table} nameOf={(id) => seatName(id, playerNames, botName)} onChoose={onChoose} />
      )}
      {phase === 'finished' && winningTeam !== undefined && <GameOverPanel table={table} nameOf={nameOf} />}
      {moments.isSummaryOpen && endedRound && (
        <RoundSummary ended={endedRound} choice={moments.endedChoice} myTeam={myTeam} nameOf={nameOf} onClose={moments.closeSummary} />
      )}
      {isLastTrickOpen && lastTrick.length > 0 && (
        <LastTrickOverlay table={table} nameOf={nameOf} onClose={onCloseLastTrick} />
      )}
      {moments.isKabootNamed && <KabootBanner />}
    </div>
  )
}
