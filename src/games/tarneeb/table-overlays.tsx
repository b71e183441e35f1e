import { useI18n } from '@/core/translation/i18n-provider'
import { useBriefly } from '@/games/cards/use-briefly'
import { HighCardsOverlay, LastTrickOverlay, PlayedCardsOverlay } from '@/games/tarneeb/card-overlays'
import { RoundHistory, RoundSummary } from '@/games/tarneeb/round-overlays'
import type { TableMemory } from '@/games/tarneeb/table-memory'
import { redealText } from '@/games/tarneeb/tarneeb-status'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'

export type TableOverlay = 'last-trick' | 'history' | 'played' | 'high-cards'

/** Which overlays have something to show at this moment. */
export type FilledOverlays = Readonly<Record<TableOverlay, boolean>>

export const filledOverlays = ({ phase, trumpSuit, lastTrick }: TarneebTable, memory: TableMemory): FilledOverlays => ({
  'last-trick': lastTrick.length > 0,
  history: memory.history.length > 0,
  played: phase === 'playing' && memory.played.length > 0,
  'high-cards': phase === 'playing' && trumpSuit !== null,
})

interface TableOverlaysProps {
  table: TarneebTable
  memory: TableMemory
  open: TableOverlay | null
  onClose: () => void
  nameOf: (playerId: string) => string
}

/** What lies over the table: the overlay that the player has opened, and each round's summary when it has ended. */
export function TableOverlays({ table, memory, open, onClose, nameOf }: TableOverlaysProps) {
  const { history, played } = memory
  const [isSummaryOpen, closeSummary] = useBriefly(history.length || null, 6000)
  const ended = history.at(-1)
  return (
    <>
      {open === 'last-trick' && <LastTrickOverlay table={table} nameOf={nameOf} onClose={onClose} />}
      {open === 'played' && <PlayedCardsOverlay table={table} played={played} onClose={onClose} />}
      {open === 'high-cards' && <HighCardsOverlay table={table} played={played} onClose={onClose} />}
      {open === 'history' && <RoundHistory history={history} myTeam={table.myTeam} onClose={onClose} />}
      {isSummaryOpen && ended && <RoundSummary ended={ended} myTeam={table.myTeam} onClose={closeSummary} />}
    </>
  )
}

export function RedealBanner({ redeals }: { redeals: number }) {
  const i18n = useI18n()
  const [isRedealt] = useBriefly(redeals || null, 2500)
  if (!isRedealt) return null
  return (
    <div className="pointer-events-none absolute inset-x-0 top-14 z-30 flex justify-center">
      <p dir={i18n.dir} className="animate-bounce rounded-full bg-warning px-4 py-2 text-sm font-semibold text-warning-foreground">
        🔄 {redealText(i18n)}
      </p>
    </div>
  )
}
