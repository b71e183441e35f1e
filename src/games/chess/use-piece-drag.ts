import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react'
import { type PieceColor, placeOf, squareAt } from '@/games/chess/board-squares'

interface Press {
  /** The square of the piece that the press moves. */
  origin: string
  /** Set when the press is on one of the chosen piece's targets: the piece stands there until the release decides. */
  target: string | null
  pointerId: number
  holder: HTMLButtonElement
  /** In pixels from the board's top left corner. */
  x: number
  y: number
}

interface PressRules {
  viewer: PieceColor
  selected: string | null
  targets: readonly string[]
  isAllowed: boolean
  canLift: (square: string) => boolean
  onLift: (square: string) => void
  onDrop: (origin: string, square: string) => void
}

function pointOnBoard(event: PointerEvent<HTMLElement>) {
  const board = event.currentTarget.getBoundingClientRect()
  const x = event.clientX - board.left
  const y = event.clientY - board.top
  return { x, y, width: board.width }
}

export function centredAt(x: number, y: number): string {
  return `translate(${x}px, ${y}px) translate(-50%, -50%)`
}

/** Moves a piece by pointer. While it is dragged, only the two elements behind the refs change, never React's tree. */
export function usePieceDrag({ viewer, selected, targets, isAllowed, canLift, onLift, onDrop }: PressRules) {
  const [press, setPress] = useState<Press | null>(null)
  const pieceRef = useRef<HTMLDivElement>(null)
  const outlineRef = useRef<HTMLDivElement>(null)
  const isAnswered = useRef(false)

  if (press !== null && !isAllowed) setPress(null)

  useEffect(() => {
    if (press === null) return
    const end = () => setPress(null)
    window.addEventListener('blur', end)
    return () => {
      window.removeEventListener('blur', end)
      if (press.holder.hasPointerCapture(press.pointerId)) press.holder.releasePointerCapture(press.pointerId)
    }
  }, [press])

  function onPointerDown(event: PointerEvent<HTMLElement>) {
    if (press !== null) return
    isAnswered.current = false
    const holder = event.target instanceof Element ? event.target.closest('button') : null
    if (holder === null || event.button !== 0 || !isAllowed) return
    const square = holder.value
    const isTarget = selected !== null && targets.includes(square)
    if (!isTarget && !canLift(square)) return
    isAnswered.current = true
    event.preventDefault()
    // The prevented default would also have closed a phone's keyboard, which lies over the board.
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur()
    holder.setPointerCapture(event.pointerId)
    const pointer = { pointerId: event.pointerId, holder }
    // The piece jumps to its target: measuring the board, which takes time, is only needed for dragging.
    if (isTarget) return setPress({ ...pointer, origin: selected, target: square, x: 0, y: 0 })
    const { x, y } = pointOnBoard(event)
    setPress({ ...pointer, origin: square, target: null, x, y })
    onLift(square)
  }

  function onPointerMove(event: PointerEvent<HTMLElement>) {
    if (event.pointerId !== press?.pointerId || !pieceRef.current || !outlineRef.current) return
    const { x, y, width } = pointOnBoard(event)
    pieceRef.current.style.transform = centredAt(x, y)
    const square = squareAt(x, y, width, viewer)
    const isTarget = square !== null && targets.includes(square)
    outlineRef.current.style.visibility = isTarget ? 'visible' : 'hidden'
    if (!isTarget) return
    const { column, row } = placeOf(square, viewer)
    outlineRef.current.style.transform = `translate(${column * 100}%, ${row * 100}%)`
  }

  function onPointerUp(event: PointerEvent<HTMLElement>) {
    if (event.pointerId !== press?.pointerId) return
    const { x, y, width } = pointOnBoard(event)
    const square = squareAt(x, y, width, viewer)
    setPress(null)
    const isMeant = press.target === null || press.target === square
    if (square !== null && isMeant && targets.includes(square)) onDrop(press.origin, square)
  }

  function onPointerCancel(event: PointerEvent<HTMLElement>) {
    if (event.pointerId === press?.pointerId) setPress(null)
  }

  // The browser still clicks the square that held the pointer, which would choose the piece again.
  function onClickCapture(event: MouseEvent<HTMLElement>) {
    const isByPointer = event.detail > 0
    if (isByPointer && isAnswered.current) event.stopPropagation()
  }

  const events = { onPointerDown, onPointerMove, onPointerUp, onPointerCancel, onClickCapture }
  return { press, pieceRef, outlineRef, events }
}
