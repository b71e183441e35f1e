import { type ComponentProps, type CSSProperties, type FocusEvent, type KeyboardEvent, type MouseEvent, type ReactNode, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { BoardSquare, type SquareLook } from '@/games/chess/board-square'
import { type PieceColor, squaresSeenBy } from '@/games/chess/board-squares'
import type { BoardTheme } from '@/games/chess/board-themes'
import { readableLabel } from '@/games/chess/readable-label'
import { cn } from '@/kit/cn'
import '@/games/chess/chess-board.css'

const arrowSteps: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -8, ArrowDown: 8 }

function themeColors(theme: BoardTheme): CSSProperties & Record<`--${string}`, string> {
  return {
    '--light': theme.lightSquare,
    '--dark': theme.darkSquare,
    '--label-light': readableLabel(theme.labelLight, theme.lightSquare),
    '--label-dark': readableLabel(theme.labelDark, theme.darkSquare),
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

/** Arrow keys go from square to square; with the focus on the board itself they begin at the one in the tab order. */
function followArrowKey(event: KeyboardEvent<HTMLElement>) {
  const step = arrowSteps[event.key]
  if (step === undefined || !(event.target instanceof HTMLElement)) return
  event.preventDefault()
  const squares = [...event.currentTarget.children]
  const index = squares.indexOf(event.target)
  const staysInRow = Math.floor((index + step) / 8) === Math.floor(index / 8)
  const reached = Math.abs(step) === 8 || staysInRow ? squares[index + step] : undefined
  const next = index < 0 ? squares.find((square) => square.matches('[tabindex="0"]')) : reached
  if (next instanceof HTMLElement) next.focus()
}

interface BoardFrameProps {
  /** "b" turns the board round. */
  viewer: PieceColor
  theme: BoardTheme
  /** What the squares' test ids begin with. */
  testIds: string
  /** A question lies over the squares, which take no presses until it is answered. */
  isCovered: boolean
  lookOf: (square: string) => SquareLook
  onPress: (square: string) => void
  className?: string
  /** For the squares together. */
  gridProps?: ComponentProps<'div'>
  /** Lies over the squares. */
  children?: ReactNode
}

/** A chess board's squares in their frame, for pointers and keys. */
export function BoardFrame(props: BoardFrameProps) {
  const { viewer, theme, testIds, isCovered, lookOf, onPress, className, gridProps, children } = props
  const { t } = useI18n()
  const [tabStop, setTabStop] = useState<string | null>(null)
  const squares = squaresSeenBy(viewer)

  /** Only for the keyboard: after a pointer's press the board would be drawn once more for nothing. */
  function followFocus({ target }: FocusEvent) {
    if (target instanceof HTMLButtonElement && target.matches(':focus-visible')) setTabStop(target.value)
  }

  function onClick({ target }: MouseEvent) {
    const square = target instanceof Element ? target.closest('button') : null
    if (square !== null) onPress(square.value)
  }

  return (
    <div
      dir="ltr"
      className={cn(
        'relative mx-auto aspect-square w-full max-w-[min(35rem,100dvh)] border-3 border-(--frame) select-none forced-color-adjust-none',
        className,
      )}
      style={themeColors(theme)}
    >
      <div
        role="group"
        data-board
        aria-label={t('chess.title')}
        inert={isCovered}
        onClick={onClick}
        onKeyDown={followArrowKey}
        onFocus={followFocus}
        {...gridProps}
        // Contained, so that a moved piece doesn't make the browser lay out the whole page.
        className={cn('grid size-full grid-cols-8 grid-rows-8 contain-layout contain-size', gridProps?.className)}
      >
        {squares.map((name, index) => {
          const column = index % 8
          const row = Math.floor(index / 8)
          return (
            <BoardSquare
              key={name}
              name={name}
              testId={testIds + name}
              isLight={(row + column) % 2 === 0}
              isTabStop={name === (tabStop ?? squares[0])}
              rank={column === 0 && name.charAt(1)}
              file={row === 7 && name.charAt(0)}
              {...lookOf(name)}
            />
          )
        })}
      </div>
      {children}
    </div>
  )
}
