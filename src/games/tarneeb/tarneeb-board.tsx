import { useRef, useState } from 'react'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardTable } from '@/games/cards/card-table'
import { isSameCard, type PlayingCard, type Suit } from '@/games/cards/cards'
import { SEAT_POSITIONS } from '@/games/cards/seats'
import { vibrate } from '@/games/cards/vibrate'
import { cardGameSounds, isGameSoundEnabled, toggleGameSound } from '@/games/match/game-sounds'
import type { GameView } from '@/games/match/match-records'
import { BiddingPanel, TrumpPanel, TrumpWait } from '@/games/tarneeb/auction-panels'
import { BottomBar } from '@/games/tarneeb/bottom-bar'
import { Confetti } from '@/games/tarneeb/confetti'
import type { PerformanceTier } from '@/games/tarneeb/performance-tier'
import { GameOverPanel, RoundHistoryView, RoundSummaryView } from '@/games/tarneeb/round-views'
import { ScoreStrip } from '@/games/tarneeb/score-strip'
import { GameBadges, TableTools, type TableView } from '@/games/tarneeb/table-top-bar'
import { keyAction } from '@/games/tarneeb/tarneeb-keys'
import { TarneebHand } from '@/games/tarneeb/tarneeb-hand'
import { forcedCard, namesTrump, playableCards, type TarneebMove, timeOutMove } from '@/games/tarneeb/tarneeb-rules'
import { TarneebSeat } from '@/games/tarneeb/tarneeb-seat'
import { readTarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { TimeBar } from '@/games/tarneeb/time-bar'
import { TrickArea } from '@/games/tarneeb/trick-area'
import { HighCardsView, LastTrickView, PlayedCardsView } from '@/games/tarneeb/trick-views'
import { useForcedCard } from '@/games/tarneeb/use-forced-card'
import { usePassing } from '@/games/tarneeb/use-passing'
import { usePerformanceTier } from '@/games/tarneeb/use-performance-tier'
import { useTableKeys } from '@/games/tarneeb/use-table-keys'
import { useEndings, useTableMemory, useTakenTrick } from '@/games/tarneeb/use-table-moments'
import { turnKey, useTurnCountdown } from '@/games/tarneeb/use-turn-countdown'
import { cn } from '@/kit/cn'

export interface TarneebBoardProps {
  /** The view as the server sends it. */
  gameState?: GameView | null
  /** An id without a seat makes a spectator. */
  playerId: string
  /** The seat that a spectator looks from. */
  playerPosition: number
  playerNames?: Readonly<Record<string, string>>
  onPlayCard: (card: PlayingCard) => void
  onBid: (bid: number) => void
  onPass: () => void
  onSetTrump?: (suit: Suit) => void
  /** Without it the board offers no resigning. */
  onResign?: () => void
  turnTimeLimitSeconds?: number
  /** Milliseconds since the epoch, by the server's clock. */
  turnStartedAtMs?: number
}

const CONFETTI: Readonly<Record<PerformanceTier, number>> = { lite: 20, standard: 40, ultra: 60 }

export function TarneebBoard(props: TarneebBoardProps) {
  const { gameState, playerId, playerPosition, playerNames = {}, onResign, turnTimeLimitSeconds = 30, turnStartedAtMs } = props
  const { localized, dir } = useI18n()
  const board = useRef<HTMLDivElement>(null)
  const [selection, setSelection] = useState<{ card: PlayingCard; turn: string } | null>(null)
  const [openView, setOpenView] = useState<TableView | null>(null)
  const [isResigning, setIsResigning] = useState(false)
  const [isSoundOn, setIsSoundOn] = useState(isGameSoundEnabled)

  const table = readTarneebTable(gameState ?? {}, playerId, playerPosition)
  const { phase, playerOrder, seat, trumpSuit, lastTrickWinner, trick, lastTrick, isMyTurn, myTeam } = table
  const turn = turnKey(table)
  // A selection is over with its turn.
  const selected =
    selection?.turn === turn ? playableCards(table).find((card) => isSameCard(card, selection.card)) : undefined
  const select = (card: PlayingCard | null) => setSelection(card && { card, turn })

  const act = (move: TarneebMove) => {
    if (move.type === 'playCard') {
      cardGameSounds.playCard()
      props.onPlayCard(move.card)
      setSelection(null)
    } else if (move.type === 'setTrump') {
      cardGameSounds.trumpSelected()
      props.onSetTrump?.(move.suit)
    } else if (move.bid === null) {
      cardGameSounds.bidPass()
      props.onPass()
    } else {
      cardGameSounds.bid()
      props.onBid(move.bid)
    }
  }
  const play = (card: PlayingCard) => {
    vibrate(15)
    act({ type: 'playCard', card })
  }
  const pressCard = (card: PlayingCard) => {
    if (selected && isSameCard(card, selected)) return play(card)
    vibrate(5)
    select(card)
  }

  const tier = usePerformanceTier()
  const memory = useTableMemory(table)
  const takenTrick = useTakenTrick(table)
  const isCelebrating = useEndings(table, memory.history.length)
  const [isSummaryOpen, closeSummary] = usePassing(memory.history.length || null, 6000)
  const [isRedealt] = usePassing(memory.redeals || null, 2500)
  useForcedCard(forcedCard(table), turn, (card) => act({ type: 'playCard', card }))
  const secondsLeft = useTurnCountdown(table, {
    limit: Math.max(1, turnTimeLimitSeconds),
    startedAt: Number.isFinite(turnStartedAtMs) ? turnStartedAtMs : undefined,
    onTimeOut: () => {
      const move = timeOutMove(table)
      if (move && (move.type !== 'setTrump' || props.onSetTrump)) act(move)
    },
  })
  useTableKeys(board, (key) => {
    const action = keyAction(key, table, selected)
    if (action?.type === 'select') select(action.card)
    else if (action) act(action)
    return action !== null
  })

  const nameOf = (id: string) =>
    id === playerId ? localized('You', 'أنت') : (playerNames[id] ?? `P${id.slice(-4)}`)
  const toggleView = (view: TableView) => setOpenView(openView === view ? null : view)
  const closeView = () => setOpenView(null)
  const isTrumpNamed = phase === 'playing' && trumpSuit !== null
  const views = {
    'high-cards': isTrumpNamed,
    played: phase === 'playing' && memory.played.length > 0,
    history: memory.history.length > 0,
  }
  const isAnimated = tier !== 'lite'
  const lastRound = memory.history.at(-1)
  const auction = { table, nameOf, secondsLeft }
  return (
    <CardTable
      ref={board}
      dir="ltr"
      role="application"
      aria-label={localized('Tarneeb game board', 'طاولة لعبة الطرنيب')}
      aria-live="polite"
      data-testid="tarneeb-board"
      className={cn(
        styles.table,
        `tarneeb-tier-${tier}`,
        'relative flex h-[clamp(30rem,100dvh-18rem,46rem)] sm:h-[clamp(32rem,100dvh-14.5rem,46rem)] touch-manipulation flex-col overflow-hidden rounded-lg max-sm:-mx-3 max-sm:rounded-none',
        isMyTurn && isAnimated && 'ring-1 ring-success/60',
      )}
      style={{ perspective: isAnimated ? 1200 : 860 }}
    >
      {phase !== 'finished' && <TimeBar seconds={secondsLeft} limit={Math.max(1, turnTimeLimitSeconds)} />}
      <div className="relative flex min-h-0 flex-1 flex-col">
        <div className="flex flex-wrap items-center gap-x-3 px-2 pt-2">
          <GameBadges table={table} />
          <TableTools
            phase={phase}
            secondsLeft={secondsLeft}
            views={views}
            onToggle={toggleView}
            isSoundOn={isSoundOn}
            onToggleSound={() => setIsSoundOn(toggleGameSound())}
            onResign={onResign && (() => setIsResigning(true))}
          />
        </div>
        <ScoreStrip table={table} className="mt-1" />
        <div className="relative mt-3 min-h-0 flex-1">
          {playerOrder.length >= 4 &&
            SEAT_POSITIONS.map((position, place) => {
              const id = playerOrder[(seat + place) % 4]
              return (
                position !== 'bottom' &&
                id !== undefined && (
                  <div key={position} className={SEAT_PLACES[position]}>
                    <TarneebSeat table={table} playerId={id} position={position} name={nameOf(id)} />
                  </div>
                )
              )
            })}
          {phase === 'playing' && (
            <div className={cn(styles.trick, 'absolute inset-x-0 top-10 -bottom-6 mx-auto max-w-md')}>
              <TrickArea
                table={table}
                leaving={takenTrick.isLeaving && trick.length === 0 && memory.fullTrick.length > 0 ? memory.fullTrick : null}
                winnerName={takenTrick.isWinnerNamed && lastTrickWinner ? nameOf(lastTrickWinner) : null}
                isAnimated={isAnimated}
              />
            </div>
          )}
        </div>
        {phase === 'bidding' && <BiddingPanel {...auction} onBid={(bid) => act({ type: 'bid', bid })} />}
        {namesTrump(table) && <TrumpPanel {...auction} onChoose={(suit) => act({ type: 'setTrump', suit })} />}
        {phase === 'playing' && trumpSuit === null && !isMyTurn && <TrumpWait {...auction} />}
      </div>
      <TarneebHand table={table} selected={selected} onPress={pressCard} spread={isAnimated ? 24 : 20} isAnimated={isAnimated} />
      <BottomBar
        table={table}
        name={nameOf(playerOrder[seat] ?? playerId)}
        onPlay={selected && (() => play(selected))}
        onShowLastTrick={() => toggleView('last-trick')}
      />

      {openView === 'last-trick' && lastTrick.length > 0 && (
        <LastTrickView table={table} nameOf={nameOf} onClose={closeView} />
      )}
      {openView === 'played' && views.played && <PlayedCardsView table={table} played={memory.played} onClose={closeView} />}
      {openView === 'high-cards' && isTrumpNamed && (
        <HighCardsView table={table} played={memory.played} onClose={closeView} />
      )}
      {openView === 'history' && views.history && (
        <RoundHistoryView history={memory.history} myTeam={myTeam} onClose={closeView} />
      )}
      {isSummaryOpen && lastRound && <RoundSummaryView ended={lastRound} myTeam={myTeam} onClose={closeSummary} />}
      {isRedealt && (
        <p
          dir={dir}
          className="absolute top-1/2 left-1/2 z-30 w-max animate-bounce rounded-full bg-warning px-4 py-2 text-sm font-semibold text-warning-foreground [translate:-50%_-50%]"
        >
          {localized('🔄 All passed — Redealing!', '🔄 الكل مرّر — إعادة التوزيع!')}
        </p>
      )}
      {phase === 'finished' && <GameOverPanel table={table} history={memory.history} />}
      {isCelebrating && <Confetti count={CONFETTI[tier]} />}
      <ConfirmDialog
        open={isResigning}
        title={localized('Resign? Your team will lose.', 'انسحاب؟ سيخسر فريقك.')}
        cancelLabel={localized('Cancel', 'إلغاء')}
        confirmLabel={localized('Resign', 'انسحاب')}
        variant="destructive"
        onCancel={() => setIsResigning(false)}
        onConfirm={() => {
          setIsResigning(false)
          onResign?.()
        }}
      />
    </CardTable>
  )
}

const SEAT_PLACES = {
  top: 'absolute inset-x-20 top-0 flex justify-center',
  left: 'absolute top-1/2 left-1 w-22 -translate-y-1/2 sm:left-6',
  right: 'absolute top-1/2 right-1 w-22 -translate-y-1/2 sm:right-6',
}
