/*
 * Renders the row of chips that tells how a round stands. The board state and the match facts are
 * first reduced to a few flags, and these decide which chips appear: a finished match keeps only
 * the status and the scores, and a finished round replaces the turn and its clock with a notice.
 * The seconds left are worked out once and shared by the status and the clock, so both show the
 * same number.
 */
import type { ReactNode } from 'react'
import { shownText } from '@/core/records/read-values'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { isRoundOver, partnerAt } from '@/games/domino/domino-rules'
import { DominoStatus } from '@/games/domino/domino-status'
import { seatLabel } from '@/games/domino/seat-label'
import { useSecondsLeft } from '@/games/match/use-seconds-left'
import { cn } from '@/kit/cn'
import { TurnClock } from '@/kit/turn-clock'

/**
 * Seconds; from here down the viewer's own clock changes its look and pulses.
 */
const HURRY = 5

interface TurnChipsProps {
  state: DominoBoardState
  /** The viewer may act now. */
  isLive: boolean
  isFinished: boolean
  isSpectator: boolean
  /** Seconds. */
  limit: number
  startedAt: number | undefined
  currentTurn: unknown
  /** What was played for the viewer, in words. */
  playedByTime: string | null
  /** What the held tile asks for. */
  question: string | null
}

/** Whose turn it is, its time, the passes in a row and the points. */
export function TurnChips(props: TurnChipsProps) {
  // `told` keeps `playedByTime` and `question`, which go on to `DominoStatus` untouched.
  const { state, isLive, isFinished, isSpectator, limit, startedAt, currentTurn, ...told } = props
  const { t, localized } = useI18n()
  // The pass chip warns from one pass below the number of players: at 1 of 2, or at 3 of 4.
  const { passCount = 0, playerCount = 2, scores = {} } = state
  const isOver = isRoundOver(state, isSpectator)
  // The check for undefined keeps an unknown turn from counting as the partner's, should
  // `partnerAt` give undefined as well.
  const isPartnersTurn = !isLive && currentTurn !== undefined && currentTurn === partnerAt(state)
  // Without a start time it counts from the last move, for everybody at the table; a drawn tile is one too.
  const turn = isFinished ? null : `${shownText(currentTurn)} ${state.boardTiles.length} ${state.boneyard} ${startedAt ?? ''}`
  const secondsLeft = useSecondsLeft({ turn, limit, startedAt })
  // Just for the viewer who may act: at 5 seconds their clock is `last`, while the others still
  // see `waiting`.
  const isHurried = isLive && secondsLeft <= HURRY
  return (
    <div className="flex flex-wrap items-center gap-1.5">
      <DominoStatus
        state={state}
        isLive={isLive && !isOver}
        isSpectator={isSpectator}
        secondsLeft={isLive && !isOver && limit > 0 ? secondsLeft : null}
        {...told}
      />
      {!isFinished && isOver && <Chip>{localized('Round over', 'انتهت الجولة')}</Chip>}
      {!isFinished && !isOver && !isSpectator && (
        <Chip className={cn(isLive && 'border-primary bg-primary font-semibold text-primary-foreground')}>
          {t(isPartnersTurn ? 'domino.partnersTurn' : isLive ? 'domino.yourTurn' : 'domino.opponentTurn')}
        </Chip>
      )}
      {!isFinished && !isOver && limit > 0 && (
        <TurnClock
          state={isHurried ? 'last' : isLive ? 'running' : 'waiting'}
          pulses={isHurried}
          className="h-7 text-xs"
        >
          {`${secondsLeft}s`}
        </TurnClock>
      )}
      {!isFinished && passCount > 0 && (
        <Chip className={cn(passCount >= playerCount - 1 && 'border-warning/60 bg-warning/15 text-warning')}>
          {`${t('domino.pass')}: ${passCount}/${playerCount}`}
        </Chip>
      )}
      {Object.entries(scores).map(([playerId, score]) => (
        <Chip key={playerId}>
          {seatLabel(playerId, state, t)}
          <b className="font-semibold">{score}</b>
        </Chip>
      ))}
    </div>
  )
}

/**
 * The caller's classes come after the basic ones, as for the highlighted turn.
 */
function Chip({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <span
      className={cn(
        'tabular flex h-7 items-center gap-1 rounded-full border border-white/12 bg-black/25 px-2.5 text-xs',
        className,
      )}
    >
      {children}
    </span>
  )
}
