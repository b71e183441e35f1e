/*
 * Lays out the whole domino table and turns presses into moves. On every render the raw state is
 * normalized, the playable tiles are computed from it, and both are handed down to the hand, the
 * board and the controls. A first press on a tile selects it; a second press, or a choice of end
 * on the board, plays it. Plays, draws and passes all leave through `send`, which lets one move
 * out at a time and reports it to `onMove`.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import { CardTable } from '@/games/cards/card-table'
import { normalizeDominoState } from '@/games/domino/domino-board-state'
import { DominoBoard } from '@/games/domino/domino-board'
import { DominoControls } from '@/games/domino/domino-controls'
import { DominoHand } from '@/games/domino/domino-hand'
import { computePlayableTiles } from '@/games/domino/domino-rules'
import { type ChainEnd, pipsText } from '@/games/domino/domino-tile'
import { OpponentTiles } from '@/games/domino/opponent-tiles'
import { TurnChips } from '@/games/domino/turn-chips'
import { type MoveKind, usePendingMove } from '@/games/domino/use-pending-move'
import { usePlayedByTime } from '@/games/domino/use-played-by-time'
import { useTileSelection } from '@/games/domino/use-tile-selection'
import { playedForYou } from '@/games/match/played-for-you'
import { cn } from '@/kit/cn'
import { useIsPhone } from '@/kit/use-is-phone'

/** A play names the tile as it lies in the hand; both values are -1 for a draw. */
export interface DominoTableMove {
  tileLeft: number
  tileRight: number
  placedEnd: ChainEnd
  isPassed: boolean
}

export interface DominoTableProps {
  /** A `DominoBoardState`, also as a looser record or as JSON text. */
  gameState: unknown
  currentTurn: unknown
  isMyTurn: boolean
  isSpectator: boolean
  /** "finished" ends the game on the table. */
  status?: string
  /** Seconds. */
  turnTimeLimit?: number
  turnStartedAtMs?: number
  /** What happened last. */
  news?: string
  isResyncing: boolean
  moveError: string | null
  /** Answers whether the move went out. */
  onMove: (move: DominoTableMove) => boolean
}

const DRAW: DominoTableMove = { tileLeft: -1, tileRight: -1, placedEnd: 'left', isPassed: false }
/**
 * The flag makes this a pass, not the values: 0-0 is also a real tile.
 */
const PASS: DominoTableMove = { tileLeft: 0, tileRight: 0, placedEnd: 'left', isPassed: true }

export function DominoTable(props: DominoTableProps) {
  const { gameState, currentTurn, isMyTurn, isSpectator, status, turnTimeLimit = 30, turnStartedAtMs } = props
  const { news, isResyncing, moveError, onMove } = props
  const { t } = useI18n()
  const compact = useIsPhone()
  const state = normalizeDominoState(gameState)
  const { myHand, boneyard } = state
  const playable = computePlayableTiles(state)
  const isFinished = status === 'finished'
  // The controls below appear on `isMyTurn` alone, so `send` has to check this stricter condition
  // itself.
  const isLive = isMyTurn && !isSpectator && !isFinished

  // A text that changes when a move takes effect: seven tiles in hand with 14 in the boneyard on
  // one's own turn give "7,14,true", and a draw makes it "8,13,true".
  const situation = [myHand.length, boneyard, isMyTurn].join()
  const [pending, setPending] = usePendingMove({ situation, moveError, isResyncing })
  // When the player can't act, the hook gets an empty list. Its second argument changes with the
  // turn and with the size of the hand.
  const { selected, select, drop } = useTileSelection(isLive ? playable : [], [currentTurn, myHand.length].join())
  // Undefined without a selection, and also for an index past the end of the hand, so the users
  // below check it.
  const heldUp = selected && myHand[selected.handIndex]
  const [played, noteSent] = usePlayedByTime(state, isResyncing)
  const playedByTime = played && playedForYou(played.tiles.map(pipsText), played.wasAway, t)

  // The pending mark is set before `onMove` runs and taken back if the move didn't go out; in that
  // case nothing is noted as sent.
  const send = (kind: MoveKind, move: DominoTableMove) => {
    if (!isLive || pending !== null) return
    drop()
    setPending(kind)
    if (!onMove(move)) return setPending(null)
    // `heldUp` belongs to this render, so it still names the played tile although `drop` has run.
    noteSent(kind === 'play' ? heldUp : undefined)
  }
  // The values go out as the tile lies in the hand, even if it must be turned to touch the chain;
  // the end is named separately.
  const place = (end: ChainEnd) => {
    if (heldUp) send('play', { tileLeft: heldUp.left, tileRight: heldUp.right, placedEnd: end, isPassed: false })
  }
  // A second press plays the tile if exactly one end fits. With both ends open to it the tile
  // stays selected, the question about the end is shown, and the board's `onPlace` completes the
  // play.
  const press = (handIndex: number) => {
    if (selected?.handIndex !== handIndex) return select(handIndex)
    const [end, otherEnd] = selected.ends
    if (end !== undefined && otherEnd === undefined) place(end)
  }

  // A notice about a move played by time takes the place of the news, which otherwise waits until
  // a tile lies on the board.
  return (
    <CardTable className="flex flex-col gap-2 rounded-lg p-2 sm:gap-3 sm:p-3">
      <div className="flex flex-wrap items-center justify-between gap-2">
        <OpponentTiles state={state} compact={compact} currentTurn={currentTurn} />
        <TurnChips
          state={state}
          isLive={isLive}
          isFinished={isFinished}
          isSpectator={isSpectator}
          limit={turnTimeLimit}
          startedAt={turnStartedAtMs}
          currentTurn={currentTurn}
          playedByTime={playedByTime}
          question={selected && selected.ends.length > 1 ? t('domino.selectEnd') : null}
        />
      </div>
      <div className="relative">
        <DominoBoard
          state={state}
          compact={compact}
          isSpectator={isSpectator}
          isLive={isLive}
          isFinished={isFinished}
          offered={selected && heldUp ? { tile: heldUp, ends: selected.ends } : null}
          onPlace={place}
        />
        {(playedByTime || (news && state.boardTiles.length > 0)) && (
          <p
            className={cn(
              'pointer-events-none absolute inset-x-3 top-1.5 text-xs',
              playedByTime ? 'font-semibold text-warning' : 'truncate text-muted-foreground',
            )}
          >
            {playedByTime ?? news}
          </p>
        )}
        {isFinished && (
          // On the edge, so that it never covers the last tile.
          <div className="pointer-events-none absolute inset-x-0 -bottom-3 flex justify-center">
            <p className="animate-enter rounded-full border bg-popover px-4 py-1 text-sm font-semibold">{t('domino.gameOver')}</p>
          </div>
        )}
      </div>
      {!isSpectator && (
        <DominoHand hand={myHand} playable={playable} isLive={isLive} selectedIndex={selected?.handIndex} onPress={press}>
          {isMyTurn && (
            <DominoControls
              state={state}
              playable={playable}
              pending={pending}
              onDraw={() => send('draw', DRAW)}
              onPass={() => send('pass', PASS)}
            />
          )}
        </DominoHand>
      )}
    </CardTable>
  )
}
