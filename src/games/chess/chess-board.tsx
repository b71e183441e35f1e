import { useState } from 'react'
import { BoardFrame } from '@/games/chess/board-frame'
import { type BoardMove, isPromotion, targetsOf, withMove } from '@/games/chess/board-moves'
import type { BoardPosition, ChessPiece, PieceColor, PromotionPiece, SquarePair } from '@/games/chess/board-squares'
import { type BoardTheme, defaultBoardTheme } from '@/games/chess/board-themes'
import { DragLayer } from '@/games/chess/drag-layer'
import { PromotionPicker } from '@/games/chess/promotion-picker'
import { usePieceDrag } from '@/games/chess/use-piece-drag'
import { useSlide } from '@/games/chess/use-slide'

interface ChessGameBoardProps {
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
  /** Hears of each press, and of the square that the chosen piece couldn't go to. */
  onRefuse?: (square: string | null) => void
  disabled?: boolean
  /** True until the server has answered a move: the board shows it as made meanwhile. */
  isMovePending?: boolean
  theme?: BoardTheme
}

export function ChessGameBoard({
  position,
  currentTurn,
  playerColor,
  validMoves,
  lastMove,
  isCheck,
  onMove,
  onRefuse,
  disabled = false,
  isMovePending = false,
  theme = defaultBoardTheme(),
}: ChessGameBoardProps) {
  const [selected, select] = useState<string | null>(null)
  const [promoting, setPromoting] = useState<SquarePair | null>(null)
  const [sentMove, setSentMove] = useState<BoardMove | null>(null)
  const slide = useSlide(position, lastMove, playerColor)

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
  if (promoting !== null && !isOnTurn) setPromoting(null)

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
    const isAllowed = selected === null || targets.includes(square) || isOwn(square)
    onRefuse?.(isAllowed ? null : square)
    if (selected !== null && targets.includes(square)) move(selected, square)
    else select(isOwn(square) && square !== selected ? square : null)
  }

  const lookOf = (name: string) => {
    const piece = pieces[name]
    return {
      piece,
      isSelected: name === selected,
      isLastMove: name === marked?.from || name === marked?.to,
      isChecked: isCheck && ahead === null && piece?.type === 'k' && piece.color === currentTurn,
      isTarget: name !== placed?.to && targets.includes(name),
      isDragged: name === lifted,
      canLift: isOnTurn && piece?.color === playerColor,
      slideFrom: slideInto(name, piece),
    }
  }

  return (
    <BoardFrame
      viewer={playerColor}
      theme={theme}
      testIds="square-"
      isCovered={promoting !== null}
      lookOf={lookOf}
      onPress={(square) => canPick && choose(square)}
      className="touch-none sideways:col-start-1! sideways:row-span-6 sideways:row-start-1"
      gridProps={events}
    >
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
    </BoardFrame>
  )
}
