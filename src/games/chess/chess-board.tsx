import { type CSSProperties, type FocusEvent, type KeyboardEvent, type MouseEvent, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { type BoardMove, isPromotion, targetsOf, withMove } from '@/games/chess/board-moves'
import { BoardSquare } from '@/games/chess/board-square'
import {
  type BoardPosition,
  type ChessPiece,
  type PieceColor,
  type PromotionPiece,
  type SquarePair,
  squaresSeenBy,
} from '@/games/chess/board-squares'
import { type BoardTheme, defaultBoardTheme } from '@/games/chess/board-themes'
import { DragLayer } from '@/games/chess/drag-layer'
import { PromotionPicker } from '@/games/chess/promotion-picker'
import { usePieceDrag } from '@/games/chess/use-piece-drag'
import { useSlide } from '@/games/chess/use-slide'
import '@/games/chess/chess-board.css'

export interface ChessGameBoardProps {
  position: BoardPosition
  /** The side to move. */
  currentTurn: PieceColor
  /** The viewer's side; "b" turns the board round. */
  playerColor: PieceColor
  /** Legal moves as UCI texts: e2e4, e7e8q. */
  validMoves: readonly string[]
  lastMove?: SquarePair | null
  isCheck: boolean
  onMove: (from: string, to: string, promotion?: PromotionPiece) => void
  disabled?: boolean
  /** True until the server has answered a move: the board shows it as made meanwhile. */
  isMovePending?: boolean
  theme?: BoardTheme
}

const arrowSteps: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -8, ArrowDown: 8 }

function themeColors(theme: BoardTheme): CSSProperties & Record<`--${string}`, string> {
  return {
    '--light': theme.lightSquare,
    '--dark': theme.darkSquare,
    '--label-light': theme.labelLight,
    '--label-dark': theme.labelDark,
    '--selected': theme.selectedBg,
    '--last-move': theme.lastMoveBg,
    '--check-glow': theme.checkGlow,
    '--target': theme.legalMoveDot,
    '--capture': theme.captureRing,
    '--frame': theme.borderColor,
    '--piece-filter': theme.pieceFilter ?? 'none',
    background: theme.boardBg,
  }
}

/** Arrow keys go from square to square; only one of them is in the tab order. */
function followArrowKey(event: KeyboardEvent<HTMLElement>) {
  const step = arrowSteps[event.key]
  if (step === undefined || !(event.target instanceof HTMLElement)) return
  event.preventDefault()
  const squares = [...event.currentTarget.children]
  const index = squares.indexOf(event.target)
  const staysInRow = Math.floor((index + step) / 8) === Math.floor(index / 8)
  const next = Math.abs(step) === 8 || staysInRow ? squares[index + step] : undefined
  if (next instanceof HTMLElement) next.focus()
}

export function ChessGameBoard({
  position,
  currentTurn,
  playerColor,
  validMoves,
  lastMove,
  isCheck,
  onMove,
  disabled = false,
  isMovePending = false,
  theme = defaultBoardTheme(),
}: ChessGameBoardProps) {
  const { t } = useI18n()
  const [selected, select] = useState<string | null>(null)
  const [promoting, setPromoting] = useState<SquarePair | null>(null)
  const [sentMove, setSentMove] = useState<BoardMove | null>(null)
  const [tabStop, setTabStop] = useState<string | null>(null)
  const slide = useSlide(position, lastMove, playerColor)

  const squares = squaresSeenBy(playerColor)
  const isOnTurn = !disabled && currentTurn === playerColor
  const canPick = isOnTurn && !isMovePending
  const isOwn = (square: string) => position[square]?.color === playerColor
  const targets = selected === null ? [] : targetsOf(selected, validMoves)
  const { press, pieceRef, outlineRef, events } = usePieceDrag({
    viewer: playerColor,
    selected,
    targets,
    isAllowed: canPick,
    canLift: isOwn,
    onLift: select,
    onDrop: move,
  })
  const lifted = press?.target === null ? press.origin : null
  const inHand = lifted === null ? undefined : position[lifted]
  const placed = press?.target ? { from: press.origin, to: press.target } : null
  const ahead = placed ?? promoting ?? (isMovePending ? sentMove : null)
  const pieces = ahead === null ? position : withMove(position, ahead)
  const marked = ahead ?? lastMove
  const slideInto = (square: string, piece?: ChessPiece) =>
    slide?.to === square && piece?.color !== playerColor ? `${slide.columns * 100}%, ${slide.rows * 100}%` : undefined

  if (selected !== null && !canPick) select(null)

  function send(move: BoardMove) {
    setSentMove(move)
    if (move.promotion === undefined) onMove(move.from, move.to)
    else onMove(move.from, move.to, move.promotion)
  }

  function move(from: string, to: string) {
    select(null)
    if (isPromotion(position[from], to)) setPromoting({ from, to })
    else send({ from, to })
  }

  function choose(square: string) {
    if (selected !== null && targets.includes(square)) move(selected, square)
    else select(isOwn(square) && square !== selected ? square : null)
  }

  /** A press needs no tab stop, and no drawing for it. */
  function followFocus({ target }: FocusEvent) {
    if (target instanceof HTMLButtonElement && target.matches(':focus-visible')) setTabStop(target.value)
  }

  function onClick(event: MouseEvent) {
    const square = event.target instanceof Element ? event.target.closest('button') : null
    if (square !== null && canPick) choose(square.value)
  }

  return (
    <div
      dir="ltr"
      className="relative mx-auto aspect-square w-full max-w-[min(35rem,100dvh)] touch-none border-3 border-(--frame) select-none"
      style={themeColors(theme)}
    >
      <div
        role="group"
        aria-label={t('chess.title')}
        inert={promoting !== null}
        // Contained, so that a moved piece doesn't make the browser lay out the whole page.
        className="grid size-full grid-cols-8 grid-rows-8 contain-layout contain-size"
        onClick={onClick}
        onKeyDown={followArrowKey}
        onFocus={followFocus}
        {...events}
      >
        {squares.map((name, index) => {
          const piece = pieces[name]
          const column = index % 8
          const row = Math.floor(index / 8)
          return (
            <BoardSquare
              key={name}
              name={name}
              piece={piece}
              isLight={(row + column) % 2 === 0}
              isSelected={name === selected}
              isLastMove={name === marked?.from || name === marked?.to}
              isChecked={isCheck && ahead === null && piece?.type === 'k' && piece.color === currentTurn}
              isTarget={name !== placed?.to && targets.includes(name)}
              isDragged={name === lifted}
              canLift={isOnTurn && piece?.color === playerColor}
              isTabStop={name === (tabStop ?? squares[0])}
              rank={column === 0 && name.charAt(1)}
              file={row === 7 && name.charAt(0)}
              slideFrom={slideInto(name, piece)}
            />
          )
        })}
      </div>
      {press && inHand && <DragLayer piece={inHand} start={press} pieceRef={pieceRef} outlineRef={outlineRef} />}
      {promoting && (
        <PromotionPicker
          color={playerColor}
          onChoose={(promotion) => {
            setPromoting(null)
            send({ ...promoting, promotion })
          }}
        />
      )}
    </div>
  )
}
