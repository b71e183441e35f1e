import { useRef, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { BalootHand } from '@/games/baloot/baloot-hand'
import { seatName, shortName } from '@/games/baloot/baloot-names'
import { type BalootMove, choiceOfKey, playableCards } from '@/games/baloot/baloot-rules'
import { BalootSeat } from '@/games/baloot/baloot-seat'
import { type BalootGameType, readBalootTable } from '@/games/baloot/baloot-table'
import { BalootTrickView } from '@/games/baloot/baloot-trick-view'
import styles from '@/games/baloot/baloot.module.css'
import { ChoosingPanel } from '@/games/baloot/choosing-panel'
import { CountdownBar } from '@/games/baloot/countdown-bar'
import { EndPanel } from '@/games/baloot/end-panel'
import { LastTrickOverlay } from '@/games/baloot/last-trick-overlay'
import { RoundSummary } from '@/games/baloot/round-summary'
import { ScoreHeader } from '@/games/baloot/score-header'
import { ChoiceBanner, KabootBanner, TrickBadge } from '@/games/baloot/table-banners'
import { useCardSound, useTableMoments } from '@/games/baloot/use-table-moments'
import { useTurnCountdown } from '@/games/baloot/use-turn-countdown'
import { CardTable } from '@/games/cards/card-table'
import { cardKey, isRedSuit, type PlayingCard, type Suit } from '@/games/cards/cards'
import { SEAT_POSITIONS } from '@/games/cards/seats'
import type { GameView } from '@/games/match/match-records'
import { Confetti } from '@/games/tarneeb/confetti'
import { usePassing } from '@/games/tarneeb/use-passing'
import { useTableKeys } from '@/games/tarneeb/use-table-keys'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'

export interface BalootBoardProps {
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

const SEAT_PLACES = {
  left: 'absolute top-1/2 left-1 -translate-y-1/2 sm:left-8',
  top: 'absolute inset-x-20 top-0 flex justify-center',
  right: 'absolute top-1/2 right-1 -translate-y-1/2 sm:right-8',
}

export function BalootBoard(props: BalootBoardProps) {
  const { gameState, playerId, playerPosition, playerNames = {}, turnTimeLimitSeconds = 30, turnStartedAtMs } = props
  const { t, textOr, localized, dir } = useI18n()
  const board = useRef<HTMLDivElement>(null)
  const handElement = useRef<HTMLDivElement>(null)
  const [selection, setSelection] = useState({ key: '', turn: '' })
  const [isLastTrickOpen, setIsLastTrickOpen] = useState(false)

  const table = readBalootTable(gameState ?? {}, playerId, playerPosition)
  const { phase, isMyTurn, hand, playerOrder, seat, gameType, trumpSuit, lastChoice, endedRound, winningTeam } = table
  const isInteractive = isMyTurn && phase === 'playing'
  const playable = playableCards(table)
  // A selection is over with its turn.
  const turn = isInteractive ? `${table.round}-${hand.length}` : ''
  const selected = selection.turn === turn ? playable.find((card) => cardKey(card) === selection.key) : undefined
  const select = (card: PlayingCard) => setSelection({ key: cardKey(card), turn })

  const moments = useTableMoments(table)
  const [isSweeping] = usePassing(moments.taken?.key ?? null, 600)
  const [isTrickNamed] = usePassing(moments.taken?.key ?? null, 2500)
  const endedRoundKey = moments.round > 1 && endedRound ? moments.round : null
  const [isSummaryOpen, closeSummary] = usePassing(endedRoundKey, 12_000)
  const [isKabootNamed] = usePassing(endedRound?.isKaboot ? endedRoundKey : null, 3000)
  // While the next game type is being chosen, the view still tells the last one.
  const choice = phase === 'playing' ? lastChoice : null
  const [isChoiceNamed] = usePassing(choice && [moments.round, choice.playerId, choice.gameType].join('-'), 3000)
  const [isCelebrating] = usePassing(phase === 'finished' && winningTeam === table.myTeam && table.isSeated ? 'won' : null, 5000)
  useCardSound(table.trick.length)
  const limit = Math.max(1, turnTimeLimitSeconds)
  const secondsLeft = useTurnCountdown(table, limit, Number.isFinite(turnStartedAtMs) ? turnStartedAtMs : undefined)

  const play = (card: PlayingCard) => {
    setSelection({ key: '', turn: '' })
    props.onPlayCard(card)
  }
  const choose = (move: BalootMove) => {
    if (move.type === 'pass') props.onPass()
    else if (move.type === 'choose') props.onChooseTrump(move.gameType, move.trumpSuit)
  }
  const cardButtons = () => [...(handElement.current?.querySelectorAll('button') ?? [])]
  const focusedPlace = () => cardButtons().findIndex((button) => button === document.activeElement)

  const playChosen = () => {
    const focused = hand[focusedPlace()]
    const card = selected ?? playable.find((playableCard) => playableCard === focused)
    if (card) play(card)
  }
  const moveFocus = (step: 1 | -1) => {
    const buttons = cardButtons()
    const place = focusedPlace()
    const next = place < 0 && step < 0 ? buttons.length - 1 : (place + step + buttons.length) % buttons.length
    buttons[next]?.focus()
  }
  const leave = () => {
    const isCovered = isLastTrickOpen || isSummaryOpen
    setSelection({ key: '', turn: '' })
    cardButtons()[focusedPlace()]?.blur()
    setIsLastTrickOpen(false)
    closeSummary()
    return isCovered
  }
  useTableKeys(board, (key) => {
    const move = choiceOfKey(key, table)
    if (move) choose(move)
    if (move) return true
    if (key === 'Escape') return leave()
    if (!isInteractive) return false
    if (key === 'Enter' || key === ' ') playChosen()
    else if (key === 'ArrowRight') moveFocus(1)
    else if (key === 'ArrowLeft') moveFocus(-1)
    else return false
    return true
  })

  const botName = textOr('common.bot', 'Bot')
  const nameOf = (id: string) => shortName(id, playerNames, botName)
  const tint = gameType === 'sun' ? 'sun' : trumpSuit && (isRedSuit(trumpSuit) ? 'red' : 'black')
  return (
    <CardTable
      ref={board}
      dir="ltr"
      role="region"
      aria-label={t('baloot.board')}
      data-testid="baloot-board"
      className={`${styles.table} relative flex h-[clamp(33rem,100dvh-15rem,46rem)] touch-manipulation flex-col overflow-hidden rounded-lg max-sm:-mx-3 max-sm:rounded-none`}
    >
      <div className={styles.tint} data-tint={tint ?? undefined} />
      {secondsLeft !== null && <CountdownBar seconds={secondsLeft} limit={limit} />}
      <ScoreHeader table={table} nameOf={nameOf} onToggleLastTrick={() => setIsLastTrickOpen(!isLastTrickOpen)} />

      <div className="relative min-h-0 flex-1">
        {SEAT_POSITIONS.map((position, place) => {
          const id = playerOrder[(seat + place) % 4]
          const name = seatName(id ?? '', playerNames, localized('Bot', 'بوت'))
          return (
            position !== 'bottom' && (
              <div key={position} className={SEAT_PLACES[position]}>
                <BalootSeat table={table} playerId={id} position={position} name={name} />
              </div>
            )
          )
        })}
        {phase === 'playing' && <BalootTrickView table={table} isSweeping={isSweeping} />}
        {isTrickNamed && moments.taken && <TrickBadge table={table} taken={moments.taken} nameOf={nameOf} />}
        {isChoiceNamed && choice && <ChoiceBanner choice={choice} name={nameOf(choice.playerId)} />}
        {phase === 'choosing' && (
          <ChoosingPanel table={table} nameOf={(id) => seatName(id, playerNames, botName)} onChoose={choose} />
        )}
        {phase === 'finished' && winningTeam !== undefined && <EndPanel table={table} />}
        {isSummaryOpen && endedRound && (
          <RoundSummary
            ended={endedRound}
            choice={moments.endedChoice}
            myTeam={table.myTeam}
            nameOf={nameOf}
            onClose={closeSummary}
          />
        )}
        {isLastTrickOpen && table.lastTrick.length > 0 && (
          <LastTrickOverlay table={table} nameOf={nameOf} onClose={() => setIsLastTrickOpen(false)} />
        )}
        {isKabootNamed && <KabootBanner />}
      </div>

      <div dir={dir} className="relative grid h-11 grid-cols-[1fr_auto_1fr] items-center gap-2 px-2">
        <span>{table.dealerId === playerId && <Badge variant="secondary">D — {t('baloot.dealer')}</Badge>}</span>
        {selected ? (
          <Button onClick={() => play(selected)} aria-label={`${t('baloot.playCard')} - Enter`} data-testid="button-baloot-play">
            {t('baloot.play')} <span aria-hidden>↵</span>
          </Button>
        ) : (
          isMyTurn && (
            <Badge variant="success" className="animate-pulse text-sm">
              {t('baloot.yourTurn')}!
            </Badge>
          )
        )}
      </div>
      <BalootHand
        ref={handElement}
        table={table}
        isInteractive={isInteractive}
        playable={playable}
        selected={selected}
        onSelect={select}
        onPlay={play}
        onEnter={playChosen}
      />
      {isCelebrating && <Confetti count={60} />}
    </CardTable>
  )
}
