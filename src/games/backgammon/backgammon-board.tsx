/*
 * Shows a backgammon match and turns presses into moves. The position, the dice and the legal
 * moves come in as props and are never changed here: a move goes out through onMove, and the board
 * looks different only once new props arrive. The component itself keeps the chosen point, the
 * last refusal and the last move played when the time ran out. At each render the legal moves give
 * the ways, these and the chosen point give the targets, and press decides between choosing,
 * moving and refusing.
 */
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { BackgammonStatus } from '@/games/backgammon/backgammon-status'
import styles from '@/games/backgammon/backgammon.module.css'
import { BearOffTray } from '@/games/backgammon/bear-off-tray'
import { Dice } from '@/games/backgammon/dice'
import { DoubleOffer } from '@/games/backgammon/double-offer'
import { DoublingCube } from '@/games/backgammon/doubling-cube'
import { type LegalMove, pickTimeoutAction, pressPoint, targetsOf, waysOf } from '@/games/backgammon/legal-moves'
import { PlayingArea } from '@/games/backgammon/playing-area'
import { checkersAt, EXIT, otherSide, type PerSide, type Side } from '@/games/backgammon/sides'
import { pointLabel } from '@/games/backgammon/table-places'
import { TurnActions } from '@/games/backgammon/turn-actions'
import { LAST_SECONDS, TurnCountdown } from '@/games/backgammon/turn-countdown'
import { TurnLine } from '@/games/backgammon/turn-line'
import { useTurnCountdown } from '@/games/backgammon/use-turn-countdown'
import { focusBoard } from '@/games/match/focus-board'
import type { Refusal } from '@/games/match/table-status'
import { cn } from '@/kit/cn'

interface BackgammonBoardProps {
  /** Checkers by point: white ones positive, black ones negative. */
  board: readonly number[]
  bar: PerSide
  borneOff: PerSide
  dice: readonly number[]
  diceUsed: readonly boolean[]
  currentTurn: Side
  playerColor: Side | 'spectator'
  validMoves: readonly LegalMove[]
  /**
   * While this is true no checker can be moved; the player whose turn it is can roll, or double if
   * the cube allows it.
   */
  mustRoll: boolean
  onMove: (from: number, to: number) => void
  onRoll: () => void
  onDouble?: () => void
  onAcceptDouble?: () => void
  onDeclineDouble?: () => void
  doublingCube?: number
  /**
   * Null while the cube belongs to nobody, and either player may double.
   */
  cubeOwner?: Side | null
  cubeOffered?: boolean
  cubeOfferedBy?: Side | null
  /** What the match was entered with, as text. */
  stake?: string
  /** What was played for somebody who was away, in notation. */
  playedMeanwhile?: readonly string[]
  /**
   * Blocks moves by hand as well as the play at the end of the time.
   */
  disabled?: boolean
  /** Seconds; 0 or less for a turn without end. */
  turnTimeLimit?: number
  /** False where a clock stands beside the players' names. */
  showsTime?: boolean
}

/** A new list comes with a new view of the server's; only empty ones are also made anew at every redraw. */
const viewMark = (list: readonly unknown[]) => (list.length > 0 ? list : null)

export function BackgammonBoard(props: BackgammonBoardProps) {
  const { board, bar, borneOff, dice, diceUsed, currentTurn, playerColor, validMoves, mustRoll } = props
  const { onMove, onRoll, onDouble, onAcceptDouble, onDeclineDouble } = props
  const { doublingCube = 1, cubeOwner = null, cubeOffered = false, cubeOfferedBy = null } = props
  const { stake, playedMeanwhile = [], disabled = false, turnTimeLimit = 30, showsTime = true } = props
  const { t } = useI18n()
  const [chosen, setChosen] = useState<number | null>(null)
  const [refusal, setRefusal] = useState<Refusal | null>(null)
  /** What the board played when the time ran out, and the position before: once that has changed, the move has arrived. */
  const [autoMove, setAutoMove] = useState<{ from: number; to: number; before: string } | null>(null)

  const position = { board, bar, borneOff }
  const player = playerColor === 'spectator' ? null : playerColor
  // Players have their own side at the lower edge; spectators see the board as white does.
  const viewer = player ?? 'white'
  const isMyTurn = player === currentTurn
  // The one condition for moving by hand. When it fails, ways is empty, and with it the selection,
  // the targets and the movable points.
  const canMove = isMyTurn && !mustRoll && !cubeOffered && !disabled
  // Does not look at whose turn it is: a player who did not make the offer is asked, a spectator
  // never.
  const isAskedToDouble = cubeOffered && player !== null && cubeOfferedBy !== player
  const owns = (point: number) => player !== null && checkersAt(position, player, point) > 0

  const ways = canMove ? waysOf(validMoves) : []
  // The stored choice is not reset when the turn or the position changes, so it is tested at each
  // render. Once the last checker has left the chosen point, or the turn is over, the choice no
  // longer counts.
  const selected = canMove && chosen !== null && owns(chosen) ? chosen : null
  const targets = targetsOf(ways, selected)
  // The dice have to be there: without them an empty list of ways does not mean that the player is
  // stuck.
  const isStuck = canMove && dice.length > 0 && ways.length === 0

  // Serves the points and the trays alike, since a tray is pressed by its EXIT number.
  const press = (point: number) => {
    if (!canMove) return
    const { selected: next, move } = pressPoint(point, selected, owns(point), ways)
    setChosen(next)
    // Nothing is selected after a move, after a second press on the chosen point, or after a press
    // that leads nowhere. Only the last is a refusal; the others clear an older one.
    const isRefused = !move && next === null && point !== selected
    // With nothing chosen before, the press was meant as a start, otherwise as a destination.
    const reason = selected === null ? 'backgammon.invalidFrom' : 'backgammon.invalidTo'
    setRefusal(isRefused ? { text: `${pointLabel(viewer, point)}: ${t(reason)}` } : null)
    if (!move) return
    // A move by hand ends the note on what was played when the time ran out.
    setAutoMove(null)
    onMove(move.from, move.to)
  }
  const roll = () => {
    setAutoMove(null)
    onRoll()
  }

  // Called by the countdown when the time is up. If pickTimeoutAction finds nothing, nothing is
  // sent. It uses onRoll and not roll, which would clear the note on an automatic move.
  const playForTheUser = () => {
    if (player === null || !isMyTurn || disabled) return
    const action = pickTimeoutAction({ board, bar, side: player, validMoves, mustRoll, isAskedToDouble })
    if (action?.type === 'accept_double') onAcceptDouble?.()
    else if (action?.type === 'roll') onRoll()
    else if (action?.type === 'move') {
      // The board is kept as text, because a new array may hold the same position. While both
      // texts are equal, TurnLine gets null in place of the move.
      setAutoMove({ from: action.from, to: action.to, before: board.join() })
      onMove(action.from, action.to)
    }
  }
  // By these values the countdown tells one turn from the next. An empty dice list goes in as
  // null, as a fresh empty array at each redraw would look like a new turn.
  const turn = [currentTurn, mustRoll, board, viewMark(dice), viewMark(diceUsed)]
  const secondsLeft = useTurnCountdown(turnTimeLimit, turn, isMyTurn, playForTheUser)

  // Both sides have a tray, but only the player's own can be a target, and only when a way leads
  // to its exit.
  const tray = (side: Side) => (
    <BearOffTray
      side={side}
      position={position}
      isTarget={side === player && targets.includes(EXIT[side])}
      onPress={() => {
        press(EXIT[side])
        // The tray is disabled now, and would leave the focus to the top of the page.
        queueMicrotask(focusBoard)
      }}
    />
  )
  // Doubling comes before the roll, with the cube in the middle or in the player's own hands. If
  // black owns it, white cannot double, and black can at the start of a turn.
  const mayDouble = isMyTurn && mustRoll && !cubeOffered && (cubeOwner === null || cubeOwner === player)
  // Left to right in every language, so that an Arabic interface does not mirror the board. The
  // cube still shows its old value during an offer, which is why the offer is written as twice
  // that: 2 becomes 4.
  return (
    <div dir="ltr" className={cn(styles.board, 'flex flex-col gap-2')} data-testid="backgammon-board">
      <div className={styles.upperRow} data-time={showsTime}>
        {tray(otherSide(viewer))}
        <div className="flex min-h-11 items-center gap-2 [grid-area:dice]">
          <DoublingCube value={doublingCube} owner={cubeOwner} isOwn={player !== null && cubeOwner === player} />
          <Dice dice={dice} diceUsed={diceUsed} side={currentTurn} />
          {cubeOffered && (
            <p className="text-sm font-semibold">
              {t('backgammon.double')}: {doublingCube * 2}
              {cubeOfferedBy !== null && cubeOfferedBy === player && (
                <span dir="auto" className="block text-left font-normal text-muted-foreground">{t('challenge.waitingResponse')}</span>
              )}
            </p>
          )}
        </div>
        {showsTime && turnTimeLimit > 0 && <TurnCountdown seconds={secondsLeft} isMyTurn={isMyTurn} />}
        <TurnActions
          disabled={disabled}
          onDouble={mayDouble ? onDouble : undefined}
          onRoll={isMyTurn && mustRoll ? roll : undefined}
        />
      </div>
      <PlayingArea
        position={position}
        viewer={viewer}
        player={player}
        selected={selected}
        targets={targets}
        movable={ways.map(({ from }) => from)}
        canUseBar={canMove && player !== null && bar[player] > 0}
        onPress={press}
      />
      {isAskedToDouble && (
        <DoubleOffer
          value={doublingCube * 2}
          stake={stake}
          disabled={disabled}
          onAccept={onAcceptDouble}
          onDecline={onDeclineDouble}
        />
      )}
      <div className="flex items-center justify-between gap-3">
        {tray(viewer)}
        {(player === null || !disabled) && (
          <TurnLine
            currentTurn={currentTurn}
            player={player}
            isStuck={isStuck}
            willAutoMove={ways.length > 0 && turnTimeLimit > 0 && secondsLeft <= LAST_SECONDS}
            autoMove={autoMove?.before === board.join() ? null : autoMove}
            playedMeanwhile={playedMeanwhile}
          />
        )}
      </div>
      <BackgammonStatus
        facts={{ position, dice, currentTurn, cube: doublingCube, doubledBy: cubeOffered ? cubeOfferedBy : null }}
        viewer={viewer}
        player={player}
        refusal={refusal}
        secondsLeft={isMyTurn && !disabled && turnTimeLimit > 0 ? secondsLeft : null}
      />
    </div>
  )
}
