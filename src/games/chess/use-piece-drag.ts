import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react'
import { type PieceColor, placeOf, squareAt } from '@/games/chess/board-squares'

interface Drag {
  origin: string
  pointerId: number
  holder: HTMLButtonElement
  /** Where the piece was taken up, in pixels from the board's top left corner. */
  x: number
  y: number
}

interface DragRules {
  viewer: PieceColor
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

/** Drags a piece by pointer. While it moves, only the two elements behind the refs change, never React's tree. */
export function usePieceDrag({ viewer, targets, isAllowed, canLift, onLift, onDrop }: DragRules) {
  const [drag, setDrag] = useState<Drag | null>(null)
  const pieceRef = useRef<HTMLDivElement>(null)
  const outlineRef = useRef<HTMLDivElement>(null)
  const pressLifted = useRef(false)

  if (drag !== null && !isAllowed) setDrag(null)

  useEffect(() => {
    if (drag === null) return
    const end = () => setDrag(null)
    window.addEventListener('blur', end)
    return () => {
      window.removeEventListener('blur', end)
      if (drag.holder.hasPointerCapture(drag.pointerId)) drag.holder.releasePointerCapture(drag.pointerId)
    }
  }, [drag])

  function onPointerDown(event: PointerEvent<HTMLElement>) {
    if (drag !== null) return
    const holder = event.target instanceof Element ? event.target.closest('button') : null
    pressLifted.current = holder !== null && event.button === 0 && isAllowed && canLift(holder.value)
    if (holder === null || !pressLifted.current) return
    event.preventDefault()
    holder.setPointerCapture(event.pointerId)
    const { x, y } = pointOnBoard(event)
    setDrag({ origin: holder.value, pointerId: event.pointerId, holder, x, y })
    onLift(holder.value)
  }

  function onPointerMove(event: PointerEvent<HTMLElement>) {
    if (event.pointerId !== drag?.pointerId || !pieceRef.current || !outlineRef.current) return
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
    if (event.pointerId !== drag?.pointerId) return
    const { x, y, width } = pointOnBoard(event)
    const square = squareAt(x, y, width, viewer)
    setDrag(null)
    if (square !== null && targets.includes(square)) onDrop(drag.origin, square)
  }

  function onPointerCancel(event: PointerEvent<HTMLElement>) {
    if (event.pointerId === drag?.pointerId) setDrag(null)
  }

  // After a drop the browser clicks the square that held the pointer, which would select the piece again.
  function onClickCapture(event: MouseEvent<HTMLElement>) {
    const isByPointer = event.detail > 0
    if (isByPointer && pressLifted.current) event.stopPropagation()
  }

  const events = { onPointerDown, onPointerMove, onPointerUp, onPointerCancel, onClickCapture }
  return { drag, pieceRef, outlineRef, events }
}
