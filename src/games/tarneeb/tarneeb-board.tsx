import { useRef, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardTable } from '@/games/cards/card-table'
import { Confetti } from '@/games/cards/confetti'
import type { GameView } from '@/games/match/match-records'
import { BiddingPanel, TrumpPanel, TrumpWait } from '@/games/tarneeb/auction-panels'
import { BottomBar } from '@/games/tarneeb/bottom-bar'
import { type PerformanceTier, usePerformanceTier } from '@/games/tarneeb/performance-tier'
import { GameOverPanel } from '@/games/tarneeb/round-overlays'
import { ScoreStrip } from '@/games/tarneeb/score-strip'
import { TableArena } from '@/games/tarneeb/table-arena'
import { roundsOfMatch } from '@/games/tarneeb/table-memory'
import { filledOverlays, RedealBanner, type TableOverlay, TableOverlays } from '@/games/tarneeb/table-overlays'
import { TableTopBar } from '@/games/tarneeb/table-top-bar'
import { TarneebHand } from '@/games/tarneeb/tarneeb-hand'
import { namesTrump } from '@/games/tarneeb/tarneeb-rules'
import { TarneebStatus } from '@/games/tarneeb/tarneeb-status'
import { readTarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { TimeBar } from '@/games/tarneeb/time-bar'
import { type TableCallbacks, useTableActions } from '@/games/tarneeb/use-table-actions'
import { useEndings, useTableMemory } from '@/games/tarneeb/use-table-moments'
import { cn } from '@/kit/cn'

interface TarneebBoardProps extends TableCallbacks {
  /** The view as the server sends it. */
  gameState?: GameView | null
  /** An id without a seat makes a spectator. */
  playerId: string
  /** The seat that a spectator looks from. */
  playerPosition: number
  playerNames?: Readonly<Record<string, string>>
  /** Without it the board offers no resigning. */
  onResign?: () => void
  turnTimeLimitSeconds?: number
  /** Milliseconds since the epoch, by the server's clock. */
  turnStartedAtMs?: number
}

const CONFETTI: Readonly<Record<PerformanceTier, number>> = { lite: 20, standard: 40, ultra: 60 }

export function TarneebBoard(props: TarneebBoardProps) {
  const { gameState, playerId, playerPosition, playerNames = {}, turnTimeLimitSeconds = 30, turnStartedAtMs } = props
  const { t, localized } = useI18n()
  const board = useRef<HTMLDivElement>(null)
  const [openOverlay, setOpenOverlay] = useState<TableOverlay | null>(null)
  const tier = usePerformanceTier()

  const table = readTarneebTable(gameState ?? {}, playerId, playerPosition)
  const { phase, playerOrder, seat, trumpSuit, isMyTurn } = table
  const memory = useTableMemory(table)
  const hasJustWon = useEndings(table, memory.history.length)
  const limit = Math.max(1, turnTimeLimitSeconds)
  const time = { limit, startedAt: turnStartedAtMs }
  const { act, play, pressCard, selected, secondsLeft } = useTableActions(board, table, props, time)

  const nameOf = (id: string) => (id === playerId ? t('domino.you') : (playerNames[id] ?? `P${id.slice(-4)}`))
  const filled = filledOverlays(table, memory)
  // An overlay that has become empty would otherwise come back by itself later in the round.
  if (openOverlay && !filled[openOverlay]) setOpenOverlay(null)
  const toggle = (overlay: TableOverlay) => setOpenOverlay(openOverlay === overlay ? null : overlay)
  const auction = { table, nameOf, secondsLeft }
  return (
    <CardTable
      ref={board}
      dir="ltr"
      role="group"
      aria-label={localized('Tarneeb game board', 'طاولة لعبة الطرنيب')}
      data-testid="tarneeb-board"
      className={cn(
        styles.table,
        `tarneeb-tier-${tier}`,
        'relative flex touch-manipulation flex-col overflow-hidden rounded-lg max-sm:-mx-3 max-sm:rounded-none',
        'h-[clamp(28.5rem,var(--table-room),52rem)] sm:h-[clamp(30rem,var(--table-room),46rem)] sideways:h-[clamp(27.5rem,var(--table-room),46rem)]',
      )}
      data-live={isMyTurn}
    >
      {phase !== 'finished' && <TimeBar seconds={secondsLeft} limit={limit} />}
      <div className="relative flex min-h-0 flex-1 flex-col">
        <TableTopBar table={table} secondsLeft={secondsLeft} filled={filled} onToggle={toggle} onResign={props.onResign} />
        {/* Held sideways, a phone has room for it between the badges and the buttons. */}
        <ScoreStrip table={table} nameOf={nameOf} className="mt-1 sideways:pointer-events-none sideways:-mt-9" />
        <TableArena table={table} memory={memory} nameOf={nameOf} />
        {phase === 'bidding' && <BiddingPanel {...auction} onBid={(bid) => act({ type: 'bid', bid })} />}
        {namesTrump(table) && <TrumpPanel {...auction} onChoose={(suit) => act({ type: 'setTrump', suit })} />}
        {phase === 'playing' && trumpSuit === null && !isMyTurn && <TrumpWait {...auction} />}
      </div>
      <TarneebStatus table={table} ended={memory.history.at(-1)} redeals={memory.redeals} nameOf={nameOf} secondsLeft={secondsLeft} />
      <TarneebHand table={table} selected={selected} onPress={pressCard} />
      <BottomBar
        table={table}
        name={nameOf(playerOrder[seat] ?? playerId)}
        onPlay={selected && (() => play(selected))}
        onShowLastTrick={() => toggle('last-trick')}
      />
      <TableOverlays table={table} memory={memory} open={openOverlay} onClose={() => setOpenOverlay(null)} nameOf={nameOf} />
      <RedealBanner redeals={memory.redeals} />
      {phase === 'finished' && <GameOverPanel table={table} history={roundsOfMatch(memory, table)} nameOf={nameOf} />}
      {hasJustWon && <Confetti count={CONFETTI[tier]} colors={9} />}
    </CardTable>
  )
}
