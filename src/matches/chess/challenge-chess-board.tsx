import { type CSSProperties, useState } from 'react'
import { CHESS_MOVE_LIMIT } from '@/challenges/challenge-rules'
import { useI18n } from '@/core/translation/i18n-provider'
import { BoardFrame } from '@/games/chess/board-frame'
import { type PieceColor, placeOf } from '@/games/chess/board-squares'
import { storedBoardTheme } from '@/games/chess/board-theme-choice'
import { TakenPieces } from '@/games/chess/captured-material'
import { moveInWords } from '@/games/chess/chess-news'
import { pieceByLetter } from '@/games/chess/fen-placement'
import { PieceImage } from '@/games/chess/piece-image'
import { PIECE_SYMBOLS } from '@/games/chess/piece-names'
import { PromotionPicker } from '@/games/chess/promotion-picker'
import { playedForYou } from '@/games/match/played-for-you'
import { type Refusal, TableStatus } from '@/games/match/table-status'
import { useSecondsLeft } from '@/games/match/use-seconds-left'
import { cn } from '@/kit/cn'
import { TurnClock } from '@/kit/turn-clock'
import { pickAutoMove } from '@/matches/chess/auto-move'
import {
  type ChessCells,
  fenIn,
  missingPieces,
  otherSide,
  parseFen,
  pieceOn,
  type Side,
  sideOf,
} from '@/matches/chess/chess-position'
import type { ShownMove, TakenPiece } from '@/matches/chess/last-move'
import { checkedKing, legalTargetsFrom, localMoves } from '@/matches/chess/legal-targets'
import { type CandidateMove, readServerMoves } from '@/matches/chess/server-moves'
import { useAutoMove } from '@/matches/chess/use-auto-move'
import { SLIDE_TIME, useBoardMarks } from '@/matches/chess/use-board-marks'

/** A move as the room takes it. */
interface ChallengeChessMove {
  from: string
  to: string
  /** The moving piece's letter, upper case for both sides. */
  piece: string
  /** The letter that stood on the target: its case tells whose it was. */
  captured?: string
  promotion?: string
}

interface ChallengeChessBoardProps {
  /** A FEN text, also in JSON or as the `fen` of a JSON record. */
  gameState?: string
  /** The id of the player to move. */
  currentTurn?: string
  /** "black" turns the board round. */
  myColor: 'white' | 'black'
  isMyTurn: boolean
  isSpectator: boolean
  /** The server's legal moves; without any the board works them out. */
  authoritativeValidMoves?: unknown
  onMove: (move: ChallengeChessMove) => void
  /** "finished" ends the game on the board. */
  status?: string
  /** Seconds for each turn, after which the board moves by itself; 0 for a turn without end. */
  turnTimeLimit?: number
  /** When the turn began, by the server's clock; without it the time runs from when the board first shows the turn. */
  turnStartedAtMs?: number
  /** The countdown lies on the board's upper edge; otherwise it stands above the board. */
  compactTopArea?: boolean
  /** Seconds on the mover's clock, where it can end the match before the turn's time ends. */
  clockLeft?: number
  /** The move that led to the position shown. */
  lastMove?: ShownMove | null
  /** What the server played while the player was away, in notation. */
  playedMeanwhile?: readonly string[]
}

/** As wide as its column. */
const WIDTH = 'max-w-[min(44rem,100dvh)]'

const LOW_TIME = 10
const colorOf = (side: Side): PieceColor => (side === 'black' ? 'b' : 'w')

/** The chess board of wager matches. It draws the position that it is given, and never a move ahead. */
export function ChallengeChessBoard(props: ChallengeChessBoardProps) {
  const { gameState, currentTurn, isMyTurn, isSpectator, onMove, status } = props
  const { turnTimeLimit = CHESS_MOVE_LIMIT, compactTopArea = false, playedMeanwhile = [], clockLeft = Infinity } = props
  const i18n = useI18n()
  const { t, localized } = i18n
  const [theme] = useState(storedBoardTheme)
  const side: Side = props.myColor === 'black' ? 'black' : 'white'
  const viewer = colorOf(side)
  const fen = fenIn(gameState)
  const position = parseFen(fen)
  const { board } = position
  const serverMoves = readServerMoves(props.authoritativeValidMoves)
  const isFinished = status === 'finished'
  const mayMove = isMyTurn && !isSpectator && !isFinished

  const marks = useBoardMarks(gameState === undefined ? null : board, props.lastMove ?? null)
  const [pick, setPick] = useState<string | null>(null)
  const [refusal, setRefusal] = useState<Refusal | null>(null)
  const [promoting, setPromoting] = useState<(ShownMove & { fen: string }) | null>(null)

  /** The move that the board made at the end of the time, and the position before it: a new one shows that it was taken. */
  const [autoMove, setAutoMove] = useState<(ShownMove & { fen: string }) | null>(null)

  const isOwn = (square: string) => sideOf(pieceOn(board, square)) === side
  const picked = mayMove && pick !== null && isOwn(pick) ? pick : null
  const listed = serverMoves.filter(({ from }) => from === picked)
  const targets = picked === null ? [] : listed.length > 0 ? listed.map(({ to }) => to) : legalTargetsFrom(position, picked)

  // The time runs out while the player chooses a piece for a pawn: the choice would go out as a move of a later turn.
  if (promoting !== null && (!mayMove || promoting.fen !== fen)) setPromoting(null)

  const send = ({ from, to, promotion }: CandidateMove) => {
    setAutoMove(null)
    const captured = pieceOn(board, to) || undefined
    onMove({ from, to, piece: pieceOn(board, from).toUpperCase(), captured, promotion })
    marks.mark({ from, to }, captured ? { square: to, piece: captured } : null)
    setPick(null)
    setPromoting(null)
  }

  const promotes = (from: string, to: string) =>
    listed.length > 0
      ? listed.some((move) => move.to === to && move.promotion)
      : pieceOn(board, from).toLowerCase() === 'p' && /[18]$/.test(to)

  const press = (square: string) => {
    if (!mayMove) return
    const isAllowed = picked === null || targets.includes(square) || isOwn(square)
    setRefusal(isAllowed ? null : { text: `${square}: ${t('backgammon.invalidTo')}` })
    if (picked === null || !targets.includes(square)) return setPick(isOwn(square) ? square : null)
    if (!promotes(picked, square)) return send({ from: picked, to: square })
    setPromoting({ from: picked, to: square, fen })
    setPick(null)
  }

  const isCounting = !isFinished && Boolean(currentTurn)
  const turn = JSON.stringify([currentTurn, status, turnTimeLimit, fen])
  const secondsLeft = useSecondsLeft({
    turn: isCounting && turnTimeLimit > 0 ? turn : null,
    isPlayedAtEnd: mayMove,
    limit: turnTimeLimit,
    startedAt: props.turnStartedAtMs,
  })
  const isTimeOut = isCounting && turnTimeLimit > 0 && secondsLeft === 0
  useAutoMove(
    turn,
    isTimeOut && mayMove ? (serverMoves.length > 0 ? serverMoves : localMoves(position, side)) : null,
    (candidates) => {
      const move = pickAutoMove(board, candidates)
      if (!move) return
      send(move)
      setAutoMove({ from: move.from, to: move.to, fen })
    },
  )

  const willAutoMove = mayMove && turnTimeLimit > 0 && secondsLeft <= LOW_TIME && secondsLeft <= clockLeft
  const shownSeconds = Math.min(secondsLeft, clockLeft)
  const movedByBoard = autoMove?.fen === fen ? null : autoMove
  const notice = willAutoMove
    ? t('chess.boardWillMove')
    : playedForYou(movedByBoard ? [`${movedByBoard.from}–${movedByBoard.to}`] : playedMeanwhile, movedByBoard === null, t)
  const clock = isCounting && (
    // Without a height of its own it stands on the board's upper edge, where it covers no piece.
    <div className={cn('flex justify-center gap-1.5', compactTopArea && 'pointer-events-none z-10 -mb-1 h-0 items-end')}>
      <TurnClock
        state={shownSeconds <= LOW_TIME ? 'low' : isMyTurn ? 'running' : 'waiting'}
        className="h-6"
        data-testid="chess-turn-clock"
      >
        {shownSeconds}s
      </TurnClock>
      <p
        role="status"
        // `TableStatus` already tells screen readers how many seconds are left.
        aria-live={willAutoMove ? 'off' : undefined}
        className={cn(
          'min-w-0',
          // Two low lines fit between the opponent and the board; on a phone held sideways there is room in the corner beside it.
          notice && 'rounded-full border bg-card px-2.5 py-px text-xs leading-3.25 font-medium',
          'sideways:absolute sideways:end-0 sideways:bottom-0 sideways:max-w-1/2',
        )}
      >
        {notice}
      </p>
    </div>
  )
  const checked = checkedKing(board, side)
  const { move: lastMove, count } = marks.played
  const lastMoveText =
    lastMove &&
    moveInWords(lastMove, pieceByLetter(pieceOn(board, lastMove.to)), pieceByLetter(lastMove.taken?.piece ?? ''), i18n)
  const rowsFor = isSpectator ? 'white' : side
  const lookOf = (square: string) => {
    const piece = pieceByLetter(pieceOn(board, square))
    const isSelected = square === picked
    const isChecked = square === checked && !isSelected
    const isTarget = targets.includes(square)
    return {
      piece,
      isSelected,
      isChecked,
      isTarget,
      isLastMove: !isSelected && !isChecked && !isTarget && (square === marks.lastMove?.from || square === marks.lastMove?.to),
      slideFrom: marks.slide?.to === square ? wayOf(marks.slide, viewer) : undefined,
      children: (
        <>
          {isChecked && <span className="absolute inset-0 bg-(image:--check-glow) motion-safe:animate-pulse" />}
          {isTarget && <span className="absolute inset-0 bg-(--target) opacity-40" />}
          {(square === movedByBoard?.from || square === movedByBoard?.to) && (
            <span className="absolute inset-0 ring-3 ring-warning ring-inset" />
          )}
          {piece && <span className="sr-only">{PIECE_SYMBOLS[piece.color][piece.type]}</span>}
        </>
      ),
    }
  }

  return (
    <div className="flex flex-col gap-1" style={{ '--slide-time': `${SLIDE_TIME}ms` } as CSSProperties}>
      <MissingPieces board={board} side={rowsFor} />
      {clock}
      <BoardFrame
        viewer={viewer}
        theme={theme}
        testIds="chess-square-"
        isCovered={promoting !== null}
        lookOf={lookOf}
        onPress={press}
        className={cn('touch-manipulation', WIDTH)}
        gridProps={{ className: mayMove ? '[&>button]:hover:brightness-110' : undefined }}
      >
        {marks.flash && <TakenFlash taken={marks.flash} viewer={viewer} />}
        {promoting && (
          <PromotionPicker
            color={viewer}
            prompt={localized('Choose promotion:', 'اختر الترقية:')}
            testIdOf={(type) => `promotion-${type.toUpperCase()}`}
            onChoose={(promotion) => send({ ...promoting, promotion })}
          />
        )}
        {isFinished && (
          // On the board's edge, where it can't cover the last move.
          <div className="pointer-events-none absolute inset-0 flex items-start justify-end bg-black/10 pe-2">
            <p className="-mt-6 animate-enter rounded-full bg-popover px-4 py-0.5 text-sm font-semibold text-popover-foreground shadow-xl">
              {localized('Game Over', 'انتهت اللعبة')}
            </p>
          </div>
        )}
      </BoardFrame>
      <MissingPieces board={board} side={otherSide(rowsFor)} />
      <TableStatus
        event={count}
        news={[
          lastMoveText,
          (checked ?? checkedKing(board, otherSide(side))) && t('chess.check'),
          mayMove && t('chess.yourTurn'),
        ]}
        refusal={refusal}
        secondsLeft={isCounting && mayMove ? shownSeconds : null}
      />
    </div>
  )
}

/** The way that a piece slides, as a CSS translation in widths of a square. */
function wayOf({ from, to }: ShownMove, viewer: PieceColor): string {
  const [start, end] = [placeOf(from, viewer), placeOf(to, viewer)]
  return `${(start.column - end.column) * 100}%, ${(start.row - end.row) * 100}%`
}

function TakenFlash({ taken: { square, piece }, viewer }: { taken: TakenPiece; viewer: PieceColor }) {
  const { column, row } = placeOf(square, viewer)
  const shown = pieceByLetter(piece)
  return (
    <div
      className="chess-taken pointer-events-none absolute size-1/8 rounded-full ring-3 ring-destructive"
      style={{ left: `${column * 12.5}%`, top: `${row * 12.5}%` }}
    >
      {shown && <PieceImage piece={shown} />}
    </div>
  )
}

/** Its place is kept while nothing is missing, so that the board doesn't move. */
function MissingPieces({ board, side }: { board: ChessCells; side: Side }) {
  const letters = missingPieces(board, side)
  return (
    <div dir="ltr" className={cn('mx-auto flex h-4 w-full', WIDTH)}>
      <div className="flex max-w-[38%]">
        {letters.length > 0 && <TakenPieces compact letters={letters} color={colorOf(side)} />}
      </div>
    </div>
  )
}
