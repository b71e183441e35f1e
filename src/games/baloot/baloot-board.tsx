import { useRef, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { ActionRow } from '@/games/baloot/action-row'
import { BalootHand } from '@/games/baloot/baloot-hand'
import { seatName, shortName } from '@/games/baloot/baloot-names'
import { type BalootMove, choiceOfKey, refusalOf } from '@/games/baloot/baloot-rules'
import { BalootSeat } from '@/games/baloot/baloot-seat'
import { BalootStatus } from '@/games/baloot/baloot-status'
import { type BalootGameType, type BalootTable, readBalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import styles from '@/games/baloot/baloot.module.css'
import { CountdownBar } from '@/games/baloot/countdown-bar'
import { ScoreHeader } from '@/games/baloot/score-header'
import { TableCentre } from '@/games/baloot/table-centre'
import { useCardSound } from '@/games/baloot/use-baloot-sounds'
import { useCardChoice } from '@/games/baloot/use-card-choice'
import { useTableMoments } from '@/games/baloot/use-table-moments'
import { useTurnCountdown } from '@/games/baloot/use-turn-countdown'
import { CardTable } from '@/games/cards/card-table'
import { isRedSuit, type PlayingCard, type Suit } from '@/games/cards/cards'
import { Confetti } from '@/games/cards/confetti'
import { useTableKeys } from '@/games/cards/use-table-keys'
import { focusBoard } from '@/games/match/focus-board'
import type { GameView } from '@/games/match/match-records'
import type { Refusal } from '@/games/match/table-status'
import { cn } from '@/kit/cn'

interface BalootBoardProps {
  /** The view as the server sends it, or as the match screen completes it. */
  gameState: GameView | null
  /** An id without a seat makes a spectator. */
  playerId: string
  /** The seat that a spectator looks from. */
  playerPosition: number
  onPlayCard: (card: PlayingCard) => void
  onChooseTrump: (gameType: BalootGameType, trumpSuit?: Suit) => void
  onPass: () => void
  playerNames?: Readonly<Record<string, string>>
  turnTimeLimitSeconds?: number
  /** Milliseconds since the epoch, by the server's clock. */
  turnStartedAtMs?: number
}

export function BalootBoard(props: BalootBoardProps) {
  const { gameState, playerId, playerPosition, playerNames = {}, turnTimeLimitSeconds = 30, turnStartedAtMs } = props
  const { t } = useI18n()
  const board = useRef<HTMLDivElement>(null)
  const [refusal, setRefusal] = useState<Refusal | null>(null)
  const [openedIn, setOpenedIn] = useState<{ round?: number } | null>(null)

  const table = readBalootTable(gameState ?? {}, playerId, playerPosition)
  // Left open at the end of a round, it would open by itself with the first trick of the next one.
  const isLastTrickOpen = openedIn !== null && openedIn.round === table.round
  const cards = useCardChoice(table, props.onPlayCard)
  const moments = useTableMoments(table)
  useCardSound(table.trick.length)
  const limit = Math.max(1, turnTimeLimitSeconds)
  const secondsLeft = useTurnCountdown(table, limit, turnStartedAtMs)

  const choose = (move: BalootMove) => {
    focusBoard()
    if (move.type === 'pass') props.onPass()
    else if (move.type === 'choose') props.onChooseTrump(move.gameType, move.trumpSuit)
  }
  /** Answers whether anything lay over the table. */
  const clearTable = () => {
    cards.clear()
    setOpenedIn(null)
    moments.closeSummary()
    return isLastTrickOpen || moments.isSummaryOpen
  }
  useTableKeys(board, (key) => {
    const move = choiceOfKey(key, table)
    if (move) {
      choose(move)
      return !/\d/.test(key)
    }
    if (key === 'Escape') return clearTable()
    if (!cards.isOpen) return false
    if (key === 'Enter' || key === ' ') cards.playChosen()
    else if (key === 'ArrowRight') cards.moveFocus(1)
    else if (key === 'ArrowLeft') cards.moveFocus(-1)
    else return false
    return true
  })

  return (
    <CardTable
      ref={board}
      dir="ltr"
      role="region"
      aria-label={t('baloot.board')}
      data-testid="baloot-board"
      data-tint={modeOf(table)}
      className={cn(
        styles.table,
        'relative flex h-[clamp(32rem,var(--table-room),52rem)] touch-manipulation flex-col overflow-hidden rounded-lg',
        'max-sm:-mx-3 max-sm:rounded-none sm:h-[clamp(32rem,var(--table-room),48rem)]',
      )}
    >
      {secondsLeft !== null && <CountdownBar seconds={secondsLeft} limit={limit} />}
      <ScoreHeader
        table={table}
        nameOf={(id) => shortName(id, playerNames, t('common.bot'))}
        onToggleLastTrick={() => setOpenedIn(isLastTrickOpen ? null : { round: table.round })}
      />
      <TableCentre
        table={table}
        moments={moments}
        playerNames={playerNames}
        onChoose={choose}
        isLastTrickOpen={isLastTrickOpen}
        onCloseLastTrick={() => setOpenedIn(null)}
      />
      {table.isSeated ? (
        <ActionRow table={table} cards={cards} />
      ) : (
        <div className="flex h-13 items-center justify-center">
          <BalootSeat table={table} position="bottom" playerNames={playerNames} />
        </div>
      )}
      <BalootStatus
        table={table}
        nameOf={(id) => (id === playerId ? t('domino.you') : seatName(id, playerNames, t('common.bot')))}
        refusal={refusal}
        secondsLeft={secondsLeft}
      />
      <BalootHand
        table={table}
        cards={cards}
        onRefuse={(card) => setRefusal({ text: `${cardName(card, t)}: ${t(refusalOf(card, table, cards.playable))}` })}
      />
      {moments.isCelebrating && <Confetti count={60} colors={10} />}
    </CardTable>
  )
}

function modeOf({ gameType, trumpSuit }: BalootTable): 'sun' | 'red' | 'black' | undefined {
  if (gameType === 'sun') return 'sun'
  return trumpSuit ? (isRedSuit(trumpSuit) ? 'red' : 'black') : undefined
}
