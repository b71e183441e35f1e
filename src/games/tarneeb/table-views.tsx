import { useI18n } from '@/core/translation/i18n-provider'
import { usePassing } from '@/games/cards/use-passing'
import { RoundHistoryView, RoundSummaryView } from '@/games/tarneeb/round-views'
import type { TableMemory } from '@/games/tarneeb/table-memory'
import { redealText } from '@/games/tarneeb/tarneeb-status'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { HighCardsView, LastTrickView, PlayedCardsView } from '@/games/tarneeb/trick-views'

export type TableView = 'last-trick' | 'history' | 'played' | 'high-cards'

/** The views that have something to show at this moment. */
export function availableViews({ phase, trumpSuit, lastTrick }: TarneebTable, memory: TableMemory): readonly TableView[] {
  const isPlaying = phase === 'playing'
  const views: Record<TableView, boolean> = {
    'high-cards': isPlaying && trumpSuit !== null,
    played: isPlaying && memory.played.length > 0,
    history: memory.history.length > 0,
    'last-trick': lastTrick.length > 0,
  }
  return (['high-cards', 'played', 'history', 'last-trick'] as const).filter((view) => views[view])
}

interface TableViewsProps {
  table: TarneebTable
  memory: TableMemory
  openView: TableView | null
  onClose: () => void
  nameOf: (playerId: string) => string
}

/** What is laid over the table: the view that the player opened, and each round's summary when it has ended. */
export function TableViews({ table, memory, openView, onClose, nameOf }: TableViewsProps) {
  const { history, played } = memory
  const [isSummaryOpen, closeSummary] = usePassing(history.length || null, 6000)
  const ended = history.at(-1)
  return (
    <>
      {openView === 'last-trick' && <LastTrickView table={table} nameOf={nameOf} onClose={onClose} />}
      {openView === 'played' && <PlayedCardsView table={table} played={played} onClose={onClose} />}
      {openView === 'high-cards' && <HighCardsView table={table} played={played} onClose={onClose} />}
      {openView === 'history' && <RoundHistoryView history={history} myTeam={table.myTeam} onClose={onClose} />}
      {isSummaryOpen && ended && <RoundSummaryView ended={ended} myTeam={table.myTeam} onClose={closeSummary} />}
    </>
  )
}

export function RedealBanner({ redeals }: { redeals: number }) {
  const i18n = useI18n()
  const [isRedealt] = usePassing(redeals || null, 2500)
  if (!isRedealt) return null
  return (
    <div className="pointer-events-none absolute inset-x-0 top-14 z-30 flex justify-center">
      <p dir={i18n.dir} className="animate-bounce rounded-full bg-warning px-4 py-2 text-sm font-semibold text-warning-foreground">
        🔄 {redealText(i18n)}
      </p>
    </div>
  )
}
